/*
 * Checks where settings come from: defaults chosen by the device, values stored in Preferences,
 * and a settings.json that the player may put beside them. Storage is a shared instance that keeps
 * what it has read, so Storage.Reset is needed before a changed preference is seen. The device
 * figures are static and are put back at the end.
 */
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Tests;

public class SettingsTests : ScreenTest
{
    /// <summary>
    /// The two results differ by 512, a single bit. It takes both 128 MB of graphics memory and
    /// four processors here; a lack of either drops it.
    /// </summary>
    [Theory]
    [InlineData(512, 128, 4, 3023)]
    [InlineData(512, 128, 1, 2511)]
    [InlineData(512, 96, 4, 2511)]
    public void A_first_start_fits_the_device(int memory, int graphics, int processors, int expected)
    {
        var before = (Device.MemoryMB, Device.GraphicsMemoryMB, Device.Processors);
        (Device.MemoryMB, Device.GraphicsMemoryMB, Device.Processors) = (memory, graphics, processors);
        Assert.Equal(expected, Storage.GetInstance().BoolValues);
        // Working out the defaults must not store them.
        Assert.False(Preferences.Has("BOOL_VALUES"));

        Preferences.Set("BOOL_VALUES", 0);
        Storage.Reset();
        // A stored 0 is a choice like any other and wins over the device's default.
        Assert.Equal(0, Storage.GetInstance().BoolValues);
        (Device.MemoryMB, Device.GraphicsMemoryMB, Device.Processors) = before;
    }

    [Fact]
    public void A_file_of_the_players_own_overrides_lines_unless_it_is_broken()
    {
        var file = Path.Combine(Home.Data, "settings.json");
        var standard = Client.Settings.Read()["store_page"];
        File.WriteAllText(file, """{ "store_page": "own" }""");
        Assert.Equal("own", Client.Settings.Read()["store_page"]);
        // While the file is held it can't be read, and the standard value has to do.
        using (InTheWay.Hold(file))
            Assert.Equal(standard, Client.Settings.Read()["store_page"]);
        // An unfinished text, an array in place of an object, and a name given twice.
        foreach (var broken in new[] { "{", "[]", """{ "store_page": "own", "store_page": "own" }""" })
        {
            File.WriteAllText(file, broken);
            Assert.Equal(standard, Client.Settings.Read()["store_page"]);
        }
        File.Delete(file);
    }

    [Fact]
    public void A_switch_is_stored_when_it_changes()
    {
        var storage = Storage.GetInstance();
        storage.SoundMusic = true;
        // Music is on from the start, so setting it to true changes nothing and stores nothing.
        Assert.False(Preferences.Has("BOOL_VALUES"));
        storage.SoundMusic = false;
        storage.AutoSit = true;
        Assert.Equal(storage.BoolValues, Preferences.GetInt("BOOL_VALUES"));
        Assert.Equal((false, true, true), (storage.SoundMusic, storage.AutoSit, storage.SoundEffect));
        storage.SetInvite("bob", "a,b,", "1,2,");
        // The comma at the end of each list is dropped.
        Assert.Equal(["a,b", "1,2"], storage.GetInvite("bob"));
    }
}
