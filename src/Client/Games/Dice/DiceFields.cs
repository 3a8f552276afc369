namespace Velmora.Client;

/// <summary>A board's fields, as the list beside their pictures tells them.</summary>
public sealed class DiceFields
{
    public List<Field> Fields { get; set; } = [];

    /// <param name="bundle">Where the board's pictures are.</param>
    public static List<Field> Of(string bundle) => Game._BundleLoader?.Load<string>(bundle, "board/board") is { } list ? Resources.Read<DiceFields>(list).Fields : [];

    public sealed class Field
    {
        public float[] At { get; set; } = [];
        public float[] Size { get; set; } = [];
        public float Radius { get; set; }
        public float[] Chips { get; set; } = [];
        public float[] Spread { get; set; } = [];
        public float[] Total { get; set; } = [];
        public float Chip { get; set; }

        /// <summary>What a stake wins, in times of itself; several, if that goes by the dice that match, from the fewest that win on.</summary>
        public float[] Pays { get; set; } = [];
        public List<Word> Texts { get; set; } = [];
    }

    public sealed class Word
    {
        public string Text { get; set; } = "";
        public float Size { get; set; }
        public float[] At { get; set; } = [];
        public string Colour { get; set; } = "";
        public bool Outline { get; set; }
        public string Align { get; set; } = "centre";
    }
}
