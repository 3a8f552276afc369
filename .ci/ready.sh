# Read by ./play, ./test, ./look and ./bench: gets the machine ready, builds what has changed, finds a display.

set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

export PATH="$PATH:${HOME:-}/.dotnet:/usr/share/dotnet:/usr/lib/dotnet"
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en
# The SDK itself then needs no libicu.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

die() { echo "$*" >&2; exit 1; }

has_display() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# Installs the Debian packages that are missing, or says how to.
install_missing() {
    command -v dotnet >/dev/null || die "Install the .NET SDK 10 first: https://dotnet.microsoft.com/download"
    # Built programs don't look for it in the user's folder.
    export DOTNET_ROOT=${DOTNET_ROOT:-$(dirname "$(readlink -f "$(command -v dotnet)")")}
    [ "$(uname)" = Linux ] || return 0

    local libraries missing=()
    libraries=$(PATH="$PATH:/sbin:/usr/sbin" ldconfig -p)
    needs() { [[ $libraries == *"$1"* ]] || missing+=("$2"); }
    needs libfontconfig.so.1 libfontconfig1
    needs libX11.so.6 libx11-6
    needs libXext.so.6 libxext6
    needs libXcursor.so.1 libxcursor1
    needs libXi.so.6 libxi6
    needs libXrandr.so.2 libxrandr2
    needs libxkbcommon.so.0 libxkbcommon0
    [ "${1:-}" != virtual ] || needs libXtst.so.6 libxtst6
    [ ! -e /dev/dri ] || needs libGL.so.1 libgl1
    [ ! -e /dev/snd ] || needs libasound.so.2 alsa-utils
    [ -e /etc/ssl/certs/ca-certificates.crt ] || missing+=(ca-certificates)
    [ -e /usr/share/zoneinfo/Asia/Bangkok ] || missing+=(tzdata)
    needs_font() { [ -n "$(find -L /usr/share/fonts /usr/local/share/fonts ~/.fonts ~/.local/share/fonts -name "$1*" -print -quit 2>/dev/null)" ] || missing+=("$2"); }
    needs_font NotoSansThai fonts-noto-core
    needs_font NotoColorEmoji fonts-noto-color-emoji
    [ "${1:-}" != virtual ] && has_display || command -v Xvfb >/dev/null || missing+=(xvfb)
    [ ${#missing[@]} -gt 0 ] || return 0

    local said as_root=()
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    command -v apt-get >/dev/null && command -v "${as_root[0]:-env}" >/dev/null || die "Install these first (names as in Debian): ${missing[*]}"
    echo "Installing ${missing[*]}"
    said=$("${as_root[@]}" apt-get update -q 2>&1 &&
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends "${missing[@]}" 2>&1) ||
        die "$said"$'\n'"That failed. As root: apt-get install ${missing[*]}"
}

# What stands in these files, as a number; nothing where that can't be told.
state_of() { find "$@" \( -name bin -o -name obj \) -prune -o -type f -printf '%p %T@\n' 2>/dev/null | sort | cksum || true; }

# build PROJECT SOURCES...: builds, unless nothing has changed since the last time. New pictures and sounds need no build.
build() {
    local project=$1 program said step code content built=artifacts/built-${1//\//-} quick=()
    # Who wants to play needs no advice on the code, and gets most pictures and the sounds while the window opens.
    [ "$project" != src/Desktop ] || quick=(-p:RunAnalyzers=false -p:Bundles=later)
    code="code $(state_of "${@:2}" ./*.props global.json)"
    content="content $(state_of content)"
    if [ ! -e "$built" ] || ! grep -qx "$code" "$built" || [ "$code" = "code 4294967295 0" ]; then
        echo "Building $project" >&2
        # Compilers run too short for the runtime to compile them twice.
        step=(env DOTNET_TieredPGO=0 DOTNET_TC_CallCounting=0 dotnet build "$project" -c Release -v minimal "${quick[@]}")
    elif ! grep -qx "$content" "$built"; then
        step=(make_content "$project" src/Desktop)
    else
        return 0
    fi
    # It speaks only when it fails, except for pictures and sounds: they take up to a minute at the first time.
    if ! said=$("${step[@]}" 2>&1 | tee >(sed -unE 's/^ *(Drawing|Making) /\1 /p' >&2)); then
        [[ $said != *NU1301* ]] || die "The packages can't be fetched: $(grep -m1 -o 'error NU.*' <<<"$said")"
        die "$said"
    fi
    mkdir -p artifacts
    printf '%s\n' "$code" "$content" >"$built"
}

# make_content PROJECT...: what the end of their build does.
make_content() {
    local program
    for program in $(printf '%s/bin/Release/net10.0\n' "$@" | sort -u); do
        [ ! -e "$program/Velmora.Content.dll" ] || dotnet "$program/Velmora.Content.dll" content "$program"
    done
}

# Gives what follows a display of its own that nobody sees. Ctrl+C doesn't reach it: whoever draws there ends first.
virtual_display() {
    local number
    exec {screen}< <(exec setsid Xvfb -displayfd 1 -screen 0 1920x1080x24 -nolisten tcp 2>/dev/null)
    trap "kill $! \$(jobs -p) 2>/dev/null" EXIT
    read -r number <&"$screen" || die "The virtual display does not start: try Xvfb :9"
    export DISPLAY=:$number
    unset WAYLAND_DISPLAY
}

# Runs a program that opens a window.
in_window() {
    has_display && exec "$@"
    echo "There is no display: running on a virtual one, which nobody sees." >&2
    virtual_display
    "$@" &
    trap "kill $! 2>/dev/null" INT TERM
    # A signal ends the waiting, not the program: it closes in order.
    while kill -0 $! 2>/dev/null; do
        wait $! && return || local ended=$?
    done
    return "${ended:-0}"
}
