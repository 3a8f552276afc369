using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

// The pictures that a start begins with stay on disk as they were drawn: making them takes longer than all else before the first one is shown.
public sealed partial class Backdrop
{
    /// <summary>So many seconds after one was made nobody waits for the start any more.</summary>
    internal static double KeptAfter { get; set; } = 3;

    /// <summary>They are not what fills a disk: where less than this is free they stay away.</summary>
    const int Room = 64 << 20;

    /// <summary>What the file begins with; the pixels follow.</summary>
    record struct Head(Size Size, SKRect Place, int Width, int Height, SKAlphaType Alpha, uint Sum);

    /// <summary>Where a picture lies, and what must be as it was: the program, and the files that it is drawn from.</summary>
    sealed record Kept(string File, uint Origin)
    {
        /// <summary>Those of this start.</summary>
        static readonly HashSet<string> Files = [];

        static string Folder => Path.Combine(Home.Cache, "backdrops");

        public static Kept? Of(Sprite?[] layers)
        {
            var origin = new StringBuilder().Append(typeof(Backdrop).Module.ModuleVersionId).Append(typeof(Sprite).Module.ModuleVersionId);
            foreach (var layer in layers)
            {
                if (layer is null || Resources.FileOf(layer) is not { } file)
                    return null;
                origin.Append($" {file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}");
            }
            var kept = new Kept(Path.Combine(Folder, string.Join('-', layers.Select(static layer => layer!.Name))), Sum(0, MemoryMarshal.AsBytes(origin.ToString().AsSpan())));
            lock (Files)
                Files.Add(kept.File);
            return kept;
        }

        /// <summary>
        /// The picture of the last start, whatever window it was made for. None when it is missing, damaged or outdated: nothing in this file
        /// may keep the game from starting.
        /// </summary>
        public Fitted? Read()
        {
            try
            {
                using var file = new FileStream(File, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 0);
                var head = default(Head);
                file.ReadExactly(Bytes(ref head));
                if (head is not { Width: > 0, Height: > 0 } || file.Length - file.Position != 4L * head.Width * head.Height)
                    return null;
                using var pixels = new SKBitmap(new SKImageInfo(head.Width, head.Height, SKImageInfo.PlatformColorType, head.Alpha));
                file.ReadExactly(pixels.GetPixelSpan());
                return head.Sum == Sum(head, pixels) ? new(pixels, head.Place, head.Size) : null;
            }
            catch (Exception)
            {
                return null;
            }
        }

        /// <summary>Takes the place of the one before, later and on another thread. Nobody waits for it, so a fault would end the program.</summary>
        public async void Write(SKBitmap pixels, SKRect place, Size size)
        {
            using (pixels)
                try
                {
                    await Task.Delay(TimeSpan.FromSeconds(KeptAfter)).ConfigureAwait(false);
                    var head = new Head(size, place, pixels.Width, pixels.Height, pixels.AlphaType, 0);
                    head.Sum = Sum(head, pixels);
                    lock (Files)
                    {
                        Directory.CreateDirectory(Folder);
                        foreach (var old in Directory.EnumerateFiles(Folder).Where(static file => !IsNeeded(file)))
                            System.IO.File.Delete(old);
                        if (Home.Refuses(Room) is null)
                            Home.WriteSafely(File, Bytes(ref head), pixels.GetPixelSpan());
                    }
                }
                catch (Exception e)
                {
                    Log.Info($"The next start will take longer: {e.Message}");
                }
        }

        /// <summary>What another window is storing just now has a name of ours and more behind a dot; after a day nobody is storing it any more.</summary>
        static bool IsNeeded(string file) =>
            Files.Contains(file) || Files.Any(kept => file.StartsWith($"{kept}.")) && System.IO.File.GetLastWriteTimeUtc(file) > DateTime.UtcNow.AddDays(-1);

        uint Sum(Head head, SKBitmap pixels)
        {
            head.Sum = 0;
            return Sum(Sum(Origin, Bytes(ref head)), pixels.GetPixelSpan());
        }

        static uint Sum(uint sum, ReadOnlySpan<byte> bytes)
        {
            foreach (var part in MemoryMarshal.Cast<byte, uint>(bytes))
                sum = BitOperations.Crc32C(sum, part);
            return sum;
        }

        static Span<byte> Bytes(ref Head head) => MemoryMarshal.AsBytes(new Span<Head>(ref head));
    }
}
