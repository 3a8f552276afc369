/*
 * Publishes the desktop program into a temporary folder and lets a Player start it there, by a
 * script that hides the system's fonts, and go as far as the lobby. The log then tells whether a
 * font was missed.
 */
using System.Diagnostics;
using System.Runtime.Versioning;

namespace Velmora.Tests.Tour;

/// <summary>What is given to others: a folder that plays wherever it is laid.</summary>
[UnsupportedOSPlatform("windows")]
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
            // On a desktop that has no font at all.
            var (fonts, start) = (Path.Combine(folder, "no-fonts.conf"), Path.Combine(folder, "start"));
            File.WriteAllText(fonts, "<fontconfig/>");
            // With exec the program takes the shell's place, so Player's questions, exit code and
            // kill concern the program itself; "$@" hands on Player's arguments.
            File.WriteAllText(start, $"#!/bin/sh\nFONTCONFIG_FILE={fonts} exec {folder}/Velmora \"$@\"\n");
            File.SetUnixFileMode(start, UnixFileMode.UserRead | UnixFileMode.UserExecute);
            // Disposed before the finally block runs, so the program has ended when its folder is
            // deleted.
            using var player = new Player("published") { Program = start };
            player.ComeIn("lobby");
            player.Close();
            // Player flushes each line, so the log is complete here though still open.
            Assert.DoesNotContain("install the font", File.ReadAllText(Path.Combine(Repository.Folder, "artifacts/tour/published/log.txt")));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
