/*
 * Gives each test a running server on its own temporary folder, and a client that speaks to it
 * over TCP. The server is built and started before the test, and afterwards stopped, its folder
 * deleted and its log searched for complaints. A test may put a second server in the shared field:
 * it loads from the same folder, and the closing steps then apply to that one. Client calls only
 * write, so a test has to read the answers itself.
 */
using System.Net.Sockets;
using Velmora.LocalServer;

namespace Velmora.Tests.LocalServer;

/// <summary>
/// Whole sessions over real sockets, with a client made of nothing but the server's layouts. The server's clocks stand until the test moves them.
/// </summary>
public abstract class ServerTest : IAsyncLifetime
{
    protected readonly string _folder = Directory.CreateTempSubdirectory("velmora-server").FullName;
    protected readonly List<string> _log = [];
    protected GameServer _server = null!;

    public async ValueTask InitializeAsync() => await (_server = Make()).Start();

    public async ValueTask DisposeAsync()
    {
        // The server stops before its folder goes, and the log is read last, so that complaints
        // made while stopping also fail the test.
        await _server.DisposeAsync();
        Directory.Delete(_folder, true);
        Assert.DoesNotContain(_log, line => line.Contains("failed") || line.Contains("has no answer"));
    }

    /// <summary>
    /// Port 0 lets the system pick a free port, so the real numbers must be read from the started
    /// server.
    /// </summary>
    protected GameServer Make(params string[] gameMasters) =>
        new(new Settings { Ports = [0, 0], WebPort = 0, Speed = 0, Seed = 5, Folder = _folder, GameMasters = [.. gameMasters] }, Note);

    protected void Note(string line)
    {
        lock (_log)
            _log.Add(line);
    }

    /// <summary>The player as another server would find him, if this one were killed now.</summary>
    protected Player Kept()
    {
        // Loading from a copy keeps the running server's folder out of it. Single throws unless
        // the saved state holds exactly one player.
        var copy = Directory.CreateTempSubdirectory("velmora-killed").FullName;
        File.Copy(Path.Combine(_folder, "state.json"), Path.Combine(copy, "state.json"));
        var kept = State.Load(copy, Note).Players.Single();
        Directory.Delete(copy, true);
        return kept;
    }

    protected sealed class Client(TcpClient tcp) : IDisposable
    {
        static readonly TimeSpan _patience = TimeSpan.FromSeconds(60);

        readonly NetworkStream _stream = tcp.GetStream();

        public static async Task<Client> Connect(GameServer server)
        {
            var tcp = new TcpClient { NoDelay = true };
            await tcp.ConnectAsync("127.0.0.1", server.Ports[^1]);
            return new Client(tcp);
        }

        /// <summary>
        /// The token is issued for the same type and id that the login sends. This returns without
        /// awaiting the answer.
        /// </summary>
        public static async Task<Client> SignIn(GameServer server, string id, int status = 0)
        {
            var client = await Connect(server);
            client.Login(id, server.IssueToken("g2", id), status);
            return client;
        }

        public void Login(string id, string token, int status = 0, string type = "g2", string name = "") => Send("CS_LOGIN", ("version", 1), ("LoginType", type), ("Platform", "android"),
            ("Id", id), ("Pwd", token), ("FirstName", name), ("MiddleName", ""), ("LastName", ""), ("status", status), ("BundleVersion", "1.2"),
            ("Gender", "none"), ("ServerSelect", 0), ("LineUrl", ""), ("ClientId", "cid"), ("lang_code", -1), ("ReferralId", 0));

        public void Send(string name, params ReadOnlySpan<(string, object?)> values) =>
            _stream.Write(Packer.Pack(Messages.Named(name), new Fields(values)));

        /// <summary>
        /// The length fills only one byte, so a body may have at most 255. The id goes low byte
        /// first: 258 is sent as 2, 1.
        /// </summary>
        public void SendRaw(int id, byte[] body) => _stream.Write([(byte)body.Length, 0, (byte)id, (byte)(id >> 8), .. body]);

        /// <summary>
        /// Returns everything read up to and including the named message; later ones stay in the
        /// stream for the next call.
        /// </summary>
        public async Task<List<(string Name, Fields Values)>> Until(string name)
        {
            var seen = new List<(string Name, Fields Values)>();
            while (seen.Count == 0 || seen[^1].Name != name)
                seen.Add(await Read() ?? throw new EndOfStreamException($"closed before {name}, behind {seen.LastOrDefault().Name}"));
            return seen;
        }

        public async Task<List<(string Name, Fields Values)>> UntilClosed()
        {
            var seen = new List<(string Name, Fields Values)>();
            while (await Read() is { } next)
                seen.Add(next);
            return seen;
        }

        /// <summary>
        /// Null means that the connection ended, even in mid-message, as EndOfStreamException is an
        /// IOException. Running out of patience throws a cancellation instead, so silence is not
        /// taken for a close.
        /// </summary>
        async Task<(string, Fields)?> Read()
        {
            using var patience = new CancellationTokenSource(_patience);
            var head = new byte[4];
            try
            {
                await _stream.ReadExactlyAsync(head, patience.Token);
                var body = new byte[BitConverter.ToUInt16(head)];
                await _stream.ReadExactlyAsync(body, patience.Token);
                // Only layouts that are not Up are searched, and an unknown id throws. A head of
                // 5, 0, 2, 1 means five bytes of body for id 258.
                var message = Messages.All.Single(message => !message.Up && message.Id == BitConverter.ToUInt16(head, 2));
                return (message.Name, Packer.Unpack(message, body));
            }
            catch (IOException)
            {
                return null;
            }
        }

        public void Dispose() => tcp.Dispose();
    }
}
