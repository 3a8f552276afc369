using System.Runtime.CompilerServices;
using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>Settings and caches of the tests lie in a folder of their own, fresh in every run.</summary>
static class TestHome
{
    [ModuleInitializer]
    internal static void Use()
    {
        var home = Directory.CreateTempSubdirectory("velmora-tests-").FullName;
        Environment.SetEnvironmentVariable("VELMORA_HOME", home);
        Log.ToTerminal = false;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(home, recursive: true);
    }
}
