using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Velmora.LocalServer;

/// <summary>Where this user's server listens on this machine.</summary>
public static class HomePorts
{
    /// <summary>
    /// The ports of this user's server, by those that the settings name. Another user of this machine may have these, or the system itself;
    /// then they are free ones, which the server tells the user's other windows.
    /// </summary>
    public static IReadOnlyDictionary<int, int> Find(string folder)
    {
        var wanted = Wanted(folder);
        try
        {
            if (GameServer.IsRunning(folder))
                return Pair(File.ReadAllText(GameServer.PortsOf(folder)).Split(' ').Select(int.Parse));
            var taken = Taken();
            var further = 0;
            while (wanted.Any(port => taken.Contains(port + further) || IsForbidden(port + further)))
                further += 100;
            return Pair(wanted.Select(port => port + further));
        }
        catch (Exception)
        {
            // whoever starts the server will be told why
            return Pair(wanted);
        }

        Dictionary<int, int> Pair(IEnumerable<int> ports) => wanted.Zip(ports).ToDictionary(pair => pair.First, pair => pair.Second);
    }

    /// <summary>While the settings can't be read, the usual ones: nothing else is known of where the server will be once they are mended.</summary>
    static int[] Wanted(string folder)
    {
        Settings settings;
        try
        {
            settings = Settings.Load(folder);
        }
        catch (Exception)
        {
            settings = new();
        }
        return [.. settings.Ports, settings.WebPort];
    }

    public static HashSet<int> Taken() => [.. IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(listener => listener.Port)];

    /// <summary>
    /// Windows keeps some ports for itself: nobody listens there, and nobody may. Elsewhere these are the low ones, and trying the others
    /// would only take time.
    /// </summary>
    static bool IsForbidden(int port)
    {
        if (port >= 1024 && !OperatingSystem.IsWindows())
            return false;
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
            return false;
        }
        catch (SocketException fault)
        {
            // any other fault may come from the user's second window, which is starting the server just now
            return fault.SocketErrorCode == SocketError.AccessDenied;
        }
    }
}
