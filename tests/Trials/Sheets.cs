/*
 * Collects the pictures from the resource folder and the bundles, groups them by folder and lays
 * each group out on as many sheets as it needs. Families finds and sorts them, Pages does the
 * layout, and Show and Put build the nodes. The layout is done while the list of trials is being
 * made and takes only the size of a picture; nodes and sprites come into being when a trial runs.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Trials;

/// <summary>All pictures of the game, a sheet for each folder: at their real size, on the ground that they are made for.</summary>
static class Sheets
{
    /// <summary>Everything else stands in the violet room.</summary>
    static readonly string[] OnFelt = ["UI/cards", "UI/chips", "UI/dice", "UI/seat", "UI/dealer", "UI/emote", "UI/effect"];

    /// <summary>The pictures of a place, from the back to the front; together they are one sheet.</summary>
    static readonly string[] Layers = ["far", "middle", "table", "near"];

    const float Edge = 16, Gap = 12, NameHeight = 20, Still = 0.02f;

    /// <summary>
    /// Has to stand below OnFelt and Layers: static fields are set in the order of the text, and
    /// Pages reads both while this list is being filled.
    /// </summary>
    public static readonly Trial[] All = [.. Families().SelectMany(Pages)];

    /// <summary>The folders of pictures: those built into the program, then those of each bundle under its name.</summary>
    public static IEnumerable<(string Name, PictureFile[] Pictures)> Families()
    {
        var builtIn = Directory.GetFiles(Resources.Folder, "*.png", SearchOption.AllDirectories)
            .Select(file => new PictureFile(Path.ChangeExtension(Path.GetRelativePath(Resources.Folder, file), null).Replace('\\', '/'), () => File.ReadAllBytes(file)));
        var bundled = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "bundles", "android")).Where(f => !f.EndsWith(".yaml")).Order().SelectMany(file =>
        {
            // Not disposed here, because the closures below read from it later, when a size or a
            // sprite is wanted.
            var bundle = new BundleFile(file);
            return bundle.Names(AssetKind.Picture).Select(name => new PictureFile($"{Path.GetFileName(file)}/{name}", () => bundle.Read(AssetKind.Picture, name)!));
        });
        // A name is cut at its last slash, so "UI/Char/face02" belongs to "UI/Char"; each name
        // needs a slash. Ordinal order does not depend on the language of the machine, which keeps
        // the sheet numbers steady.
        return builtIn.OrderBy(p => p.Name, StringComparer.Ordinal).Concat(bundled)
            .GroupBy(p => p.Name[..p.Name.LastIndexOf('/')]).OrderBy(f => f.Key, StringComparer.Ordinal).Select(f => (f.Key, f.ToArray()));
    }

    /// <param name="Read">The PNG.</param>
    public sealed record PictureFile(string Name, Func<byte[]> Read)
    {
        public string ShortName => Name[(Name.LastIndexOf('/') + 1)..];
        public Sprite Sprite => new(() => SKImage.FromEncodedData(Read()), ShortName);

        /// <summary>In units, without decoding it.</summary>
        public Vector2 Size
        {
            get
            {
                using var codec = SKCodec.Create(new MemoryStream(Read()));
                // Two pixels make one unit: 300 × 200 pixels give 150 × 100.
                return new Vector2(codec.Info.Width, codec.Info.Height) / 2;
            }
        }
    }

    static IEnumerable<Trial> Pages((string Name, PictureFile[] Pictures) family)
    {
        var layers = family.Pictures.Where(p => Layers.Contains(p.ShortName)).OrderBy(p => Array.IndexOf(Layers, p.ShortName)).ToArray();
        // A single layer is no place; it then goes onto the numbered sheets like any other
        // picture.
        if (layers.Length > 1)
            yield return new($"pictures/{family.Name}", () => Put(new("Place"), layers.Select(l => Show(l, Place.Centre(l.Size.X, l.Size.Y)))), Still);

        var ground = new Surface { Body = OnFelt.Contains(family.Name) ? Look.Felt : Look.Room, Radius = 0 };
        var page = new List<(PictureFile Picture, Place Place)>();
        var (number, x, y, tallest) = (1, Edge, Edge, 0f);
        foreach (var picture in layers.Length > 1 ? family.Pictures.Except(layers) : family.Pictures)
        {
            var size = picture.Size;
            // Shrinks but never enlarges: a picture twice as wide as the free space is halved both
            // ways. As it now fits an empty page, the page break below cannot yield a page without
            // pictures.
            size *= Math.Min(1, Math.Min((Screen.ReferenceWidth - 2 * Edge) / size.X, (Screen.ReferenceHeight - 2 * Edge - NameHeight) / size.Y));
            // Room for the name. A picture 40 wide gets a cell of 70 and stands 15 from its left
            // side.
            var width = Math.Max(size.X, 70);
            // The next row starts below the tallest picture of this one: with 100 it is 100 + 20 +
            // 12 = 132 further down.
            if (x + width > Screen.ReferenceWidth - Edge)
                (x, y, tallest) = (Edge, y + tallest + NameHeight + Gap, 0);
            if (y + size.Y + NameHeight > Screen.ReferenceHeight - Edge)
            {
                yield return Page();
                (x, y, tallest) = (Edge, Edge, 0);
            }
            page.Add((picture, Place.TopLeft(size.X, size.Y, x + (width - size.X) / 2, y)));
            x += width + Gap;
            tallest = Math.Max(tallest, size.Y);
        }
        if (page.Count > 0)
            yield return Page();

        Trial Page()
        {
            // The trial runs later, when the list already holds other pictures, so it keeps a
            // copy. The number is taken at once, as the name is made here.
            var pictures = page.ToArray();
            page.Clear();
            return new($"pictures/{family.Name} {number++}", () => Put(new("Sheet") { new Panel(ground) }, pictures.Select(p => Show(p.Picture, p.Place, named: true))), Still);
        }
    }

    static Node Put(Node sheet, IEnumerable<Node> pictures)
    {
        foreach (var picture in pictures)
            sheet.Add(picture);
        return sheet;
    }

    static Node Show(PictureFile picture, Place place, bool named = false)
    {
        var node = new Node(picture.ShortName, place) { new Picture(picture.Sprite) };
        // For a picture 40 wide the label is 78 and the step to the next cell 82, which leaves 4
        // between two names.
        if (named)
            node.Add(new Node("Name", Place.Bottom(Math.Max(place.Size.X, 70) + Gap - 4, NameHeight, 0, -NameHeight)) { new Label(Look.SeatName, picture.ShortName) });
        return node;
    }
}
