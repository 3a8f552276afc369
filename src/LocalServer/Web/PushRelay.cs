/*
 * Keeps pairs of user and device in memory as the game registers and unregisters them. Both
 * endpoints go through Receive, which checks the record and runs the change under the lock.
 */
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>Knows on which devices a player can be reached. Nothing is sent to them from here.</summary>
sealed class PushRelay
{
    const int MostDevices = 1_000;

    readonly HashSet<(string User, string Device)> _devices = [];

    /// <summary>
    /// A copy made under the lock, so the caller can go through it while devices come and go.
    /// </summary>
    public (string User, string Device)[] Devices
    {
        get
        {
            lock (_devices)
                return [.. _devices];
        }
    }

    /// <summary>
    /// Registering a pair again succeeds too; only a full set gives an error.
    /// </summary>
    public Task Register(HttpContext context) => Receive(context, device => _devices.Count < MostDevices && (_devices.Add(device) || true));

    public Task Unregister(HttpContext context) => Receive(context, device => _devices.Remove(device) || true);

    async Task Receive(HttpContext context, Func<(string, string), bool> keep)
    {
        if (await Reports.ReadObject(context) is not { } record)
            return;
        var (client, user, device) = (Reports.Text(record, "token"), Reports.Text(record, "u"), Reports.Text(record, "d"));
        var known = client != "" && user is { Length: > 0 and <= 200 } && device is { Length: > 0 and <= 500 };
        if (known)
            lock (_devices)
                known = keep((user, device));
        await context.Response.WriteAsJsonAsync(new { status = known ? "ok" : "error" });
    }
}
