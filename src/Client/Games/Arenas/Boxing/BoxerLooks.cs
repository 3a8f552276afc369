using Velmora.Engine;

namespace Velmora.Client;

/// <summary>What the numbers of a boxer's looks stand for. Gloves and trunks have the colour of the corner, whatever their numbers say.</summary>
public static class BoxerLooks
{
    /// <summary>So many boxers have a number, and a portrait.</summary>
    const int Boxers = 8;

    static readonly string[] Skins = ["fair", "tan", "brown", "dark"], Hairs = ["spiky", "knot", "crop", "curls", "crest"];

    /// <summary>A boxer from the shoulders up.</summary>
    public static Bust Bust => new(Motions.Boxers, "idle",
        ["upper_left", "fore_left", "fist_left", "band_left", "foot_left", "thigh_left", "shin_left", "sock_left", "trunk_left", "hips",
         "foot_right", "thigh_right", "shin_right", "sock_right", "trunk_right", "belt", "upper_right", "fore_right", "fist_right", "band_right"], 32, 288, 0.7f);

    /// <summary>The first skin and hair for numbers that there aren't, and before the looks came.</summary>
    public static void Dress(Figure boxer, BoxerComponents? looks)
    {
        boxer.Wear("skin", Of(Skins, looks?.skin ?? 1));
        boxer.Wear("hair", "hairs/" + Of(Hairs, looks?.hair ?? 1));

        static string Of(string[] names, int number) => names[number > 0 && number <= names.Length ? number - 1 : 0];
    }

    /// <summary>As his portrait shows him.</summary>
    public static void Dress(Figure boxer, int id)
    {
        id = (uint)id < Boxers ? id : 0;
        Dress(boxer, new BoxerComponents { skin = id % Skins.Length + 1, hair = id % Hairs.Length + 1 });
    }

    /// <summary>The first one's for a number that there isn't.</summary>
    public static Sprite? Portrait(int id) => Game._BundleLoader?.Load<Sprite>("boxer_portraits", $"boxer{((uint)id < Boxers ? id : 0)}");
}

/// <summary>Keeps a boxer in the ring dressed as the server says.</summary>
public sealed class BoxingCharacter(Figure figure, bool isRed) : Component
{
    protected override void Created()
    {
        BoxingEvent.UpdateBoxerComoponentsEvent += UpdateCharacter;
        UpdateCharacter();
    }

    protected override void Destroyed() => BoxingEvent.UpdateBoxerComoponentsEvent -= UpdateCharacter;

    void UpdateCharacter() => BoxerLooks.Dress(figure, (isRed ? BoxingGameController.Field.redBoxer : BoxingGameController.Field.blueBoxer).components);
}
