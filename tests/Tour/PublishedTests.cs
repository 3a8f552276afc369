using System.Diagnostics;

namespace Velmora.Tests.Tour;

/// <summary>What is given to others: a folder that plays wherever it is laid.</summary>
public sealed class PublishedTests
{
    [Fact]
    public void A_published_folder_plays()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-published").FullName;
        try
        {
            using (var publish = Process.Start(new ProcessStartInfo("dotnet", ["publish", "src/Desktop", "-c", "Release", "-v", "quiet", "-o", folder]) { WorkingDirectory = Repository.Folder })!)
            {
                publish.WaitForExit();
                Assert.Equal(0, publish.ExitCode);
            }
            using var player = new Player("published") { Program = Path.Combine(folder, "Velmora") };
            player.ComeIn("lobby");
            player.Close();
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
