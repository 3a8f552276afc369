using System.Text.RegularExpressions;

namespace Velmora.Tests;

/// <summary>The pictures that the game asks for by name are there.</summary>
public class PictureNameTests : ScreenTest
{
    static readonly string Resources = Path.Combine(AppContext.BaseDirectory, "resources");

    /// <summary>Names that code makes of a number or reads from a list. Add yours here.</summary>
    public static readonly TheoryData<string, IEnumerable<string>> BuiltIn = new()
    {
        { "UI/cards", Numbered("card{0:00}", 0, 52) },
        { "UI/chips", ["chip1", "chip2", "chip5", "chip10", "chip20", "chip50", "stack1", "stack2", "stack5", "stack10", "stack20", "stack50"] },
        { "UI/chips", Numbered("gift{0}", 0, 4) },
        { "UI/Char", [.. Numbered("bot{0}", 1, 6), .. Numbered("bot{0}mini", 1, 6), .. Numbered("face{0:00}", 1, 12)] },
        { "UI", ["Facebook/user", "Facebook/user100x100", "user_gc100x100", "user_gpgs100x100"] },
        { "UI/dice", [.. Numbered("dice{0}", 1, 6), .. Numbered("taodice{0}", 1, 6), "tray", "dome"] },
        { "UI/seat", Numbered("vip{0:00}", 0, 15) },
        { "UI/sticker", Numbered("s{0:000}", 1, 10) },
        { "UI/icon", Numbered("signal{0}", 0, 3) },
        { "UI/emote", [.. Numbered("fly{0:00}", 0, 35), .. Numbered("stay{0:00}", 0, 35), .. Enumerable.Range(1, 3).SelectMany(n => Numbered("hit{0:00}_" + n, 0, 35))] },
        { "UI/Item/Other", [.. Numbered("chip_{0}", 1, 8), .. Numbered("egg_chip{0:00}", 1, 5), .. Numbered("egg_random{0:00}", 1, 5), "item_default", "item_emo_active", "ticket", "vip"] },
        {
            "UI/Item/Equipment", """
            amulet angel_doll angel_doll_boy balloon balsam banana bear buffalo calabash carp chicken chinese_gold coconut
            coconut_icecream coffee corn cottoncandy darts fruit_lollipops gold goldring grill_Banana grill_corn grill_egg gun
            ice_cream icecream inhalant lolipop love_doll love_potion lucky_stone luckybag luckyneko luckystone luckywomen marble
            meatball milk_tea money_cask nak_pot occult_doll octopus passion_oil pixiu pongneng pongpang porkball potato
            poteto_twist power ringpop saimai sandal sodsai spybear squid sugar takrut watergun yadong
            """.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(name => "gift_" + name)
        },
    };

    [Theory, MemberData(nameof(BuiltIn))]
    public void Pictures_of_a_list_are_there(string folder, IEnumerable<string> names) =>
        Assert.Equal(names, names.Where(name => File.Exists(Path.Combine(Resources, folder, name + ".png"))));

    [Fact]
    public void Pictures_that_code_names_are_there()
    {
        string[] named =
        [
            // any text like "UI/cards/card52" that is whole, Icon(on ? "eye" : "eye_off"), and LobbyArt.Get("daily/hand")
            .. Repository.Names("""(?<!\$)"(UI/[\w/]*\w)"(?! \+)""").Select(static name => "resources/" + name),
            .. Repository.Names("""\bIcon\((?:[^()"]*"([\w/]*\w)"(?! \+))+""").Select(static name => "resources/UI/icon/" + name),
            .. Repository.Names("""\bLobbyArt\.Get\((?:[^()"]*"([\w/]*\w)"(?! \+))+""").Select(static name => "lobby_th/" + name),
        ];
        Assert.Equal([], named.Where(static name => !File.Exists(Path.Combine(Repository.Folder, "content", name + ".svg"))));
    }

    /// <summary>Most names reach their picture or sound by way of a row, a list or a timeline: the trials show nearly all.</summary>
    [Fact]
    public void Trials_ask_for_nothing_that_is_not_there()
    {
        Trials.LocalBundles.Absent.Clear();
        foreach (var trial in Trials.Trial.All)
            trial.Open();
        // but for the parts of a figure before it is dressed, and stickers of a language's own
        Assert.Equal([], Client.Resources.Absent.Concat(Trials.LocalBundles.Absent).Where(static name => !Regex.IsMatch(name, @"/(breed|skin)/|lang_../(s|stay)\d")));
    }

    static IEnumerable<string> Numbered(string name, int first, int last) => Enumerable.Range(first, last - first + 1).Select(n => string.Format(name, n));
}
