using Microsoft.AspNetCore.Builder;

namespace Velmora.LocalServer;

/// <summary>The services that the client reaches over HTTP, on the web port of the same host.</summary>
static class WebServices
{
    public static void Map(WebApplication app, GameServer server)
    {
        app.MapGet("/", () => "Velmora local server");
    }
}
