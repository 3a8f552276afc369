using System.Runtime.CompilerServices;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The languages; the number is the column in a translation's list.</summary>
public enum LangCode { TH = -1, EN = 0, MM = 1 }

/// <summary>
/// Every text is written in Thai and looked up here by that text. Without a translation the Thai text itself is shown.
/// </summary>
public static class LangDB
{
    public sealed record LangEntry(string key, List<string?> values);

    static LangCode _Selector = LangCode.TH;
    static readonly ConditionalWeakTable<Label, object> Halved = [];

    /// <summary>The translations, when there are any.</summary>
    public static Dictionary<string, LangEntry>? _Dict { get; set; }

    /// <summary>Letters of Burmese need half the size. Not 1 only while a switch of language goes round.</summary>
    public static float scale { get; private set; } = 1;

    public static string _T(string key)
    {
        if (_Selector == LangCode.TH || key is null || _Dict?.GetValueOrDefault(key) is not { } entry || (int)_Selector >= entry.values.Count)
            return key!;
        return entry.values[(int)_Selector] is { Length: > 0 } text ? text
            : entry.values[0] is { Length: > 0 } english ? english
            : key;
    }

    public static string[] _T(string[] keys) => _Selector == LangCode.TH ? keys : Array.ConvertAll(keys, _T);

    public static void SelectLangCode(LangCode lc)
    {
        _Selector = lc;
        if (lc switch { LangCode.TH => "th", LangCode.EN => "en", LangCode.MM => "my", _ => null } is { } stored)
            Preferences.Set("_Lang", stored);
    }

    public static LangCode GetSelectLangCode() => _Selector;

    public static string GetLangBundleName() => _Selector switch { LangCode.EN => "lang_en", LangCode.MM => "lang_mm", _ => "lang_th" };

    /// <summary>
    /// Gives a text the fonts and the size of the language. A text remembers whether it was halved, so that one that was
    /// made after a switch is not doubled, and one that was hidden meanwhile gets its size back when it is shown.
    /// </summary>
    public static void Setup(Label? text)
    {
        if (text is null)
        {
            Log.Error("Text Component parameter is null");
            return;
        }
        var burmese = _Selector == LangCode.MM;
        text.Face = burmese ? Look.BurmeseFace : Look.ThaiFace;
        if (burmese)
            text.BestFit = true;
        var halved = Halved.TryGetValue(text, out _);
        if (scale == 0.5f && !halved)
            Halved.Add(text, text);
        else if (!burmese && halved)
            Halved.Remove(text);
        else
            return;
        text.FontSize = MathF.Truncate(text.FontSize * (burmese ? 0.5f : 2));
        text.MinSize = MathF.Truncate(text.MinSize * (burmese ? 0.5f : 2));
        // The half suits a font with letters twice as large. The system's have usual ones, and would be too small to read.
        text.Zoom = burmese ? 2 : 1;
    }

    /// <summary>Changes the language of everything on the screen.</summary>
    public static void Switch(LangCode next)
    {
        scale = (_Selector == LangCode.MM, next == LangCode.MM) switch { (false, true) => 0.5f, (true, false) => 2, _ => 1 };
        SelectLangCode(next);
        UpdateLang();
        scale = 1;
    }

    /// <summary>Tells everything on the screen to look its texts and pictures up again.</summary>
    public static void UpdateLang() => Scene.Broadcast<IUpdateLanguage>(static one => one.OnUpdateLanguage());

    /// <summary>Finds the picture of the chosen language and hands it over, maybe later.</summary>
    public static void _TImage(Sprite? standard, string key, string? sub_name, Action<Sprite?>? on_complete)
    {
        var bundle = GetLangBundleName();
        var loader = Game._BundleLoader;
        if (string.IsNullOrEmpty(sub_name))
        {
            Sprite? found;
            if (loader?.IsReady() == true)
            {
                found = loader.Load<Sprite>(bundle, key);
            }
            else
            {
                found = Resources.Sprite($"Lang/{bundle}/{key}");
                Log.Info($"{bundle} {key}");
            }
            on_complete?.Invoke(found ?? standard);
        }
        else if (loader?.IsReady() == true)
        {
            loader.LoadWithSub<Sprite>(bundle, key, Pick);
        }
        else
        {
            Pick(Resources.Sprites($"Lang/{bundle}/{key}"));
        }

        void Pick(IEnumerable<Sprite>? sprites)
        {
            if (sprites?.FirstOrDefault(s => s.Name == sub_name) is { } found)
                on_complete?.Invoke(found);
        }
    }
}

/// <summary>Something that shows texts or pictures of the chosen language.</summary>
public interface IUpdateLanguage
{
    void OnUpdateLanguage();
}

/// <summary>Keeps the label beside it in the chosen language.</summary>
public sealed class DetectTextLang(string key = "", params string[] args) : Component, IUpdateLanguage
{
    string _KeyName = key;
    readonly List<string> _arg = [.. args];
    Label? _Text;

    public string key_name
    {
        get => _KeyName;
        set
        {
            _KeyName = value;
            OnUpdateLanguage();
        }
    }

    /// <summary>A key with places for other texts, which are looked up as well.</summary>
    public void Setarg(string key, params string[]? args)
    {
        _arg.Clear();
        _KeyName = key;
        if (args is not null)
            _arg.AddRange(args);
        OnUpdateLanguage();
    }

    protected override void Created()
    {
        _Text = Get<Label>();
        OnUpdateLanguage();
    }

    public void OnUpdateLanguage()
    {
        if ((_Text ??= Gone ? null : Get<Label>()) is not { } label)
            return;
        _KeyName = _KeyName.Replace("\\n", "\n");
        LangDB.Setup(label);
        var text = LangDB._T(_KeyName);
        label.Text = _arg.Count > 0 ? string.Format(text, LangDB._T([.. _arg])) : text;
    }
}

/// <summary>Keeps the picture beside it in the chosen language.</summary>
public sealed class DetectImageLang(string key = "", string sub = "") : Component, IUpdateLanguage
{
    public string key_name { get; set; } = key;
    public string sub_name { get; set; } = sub;

    protected override void Created() => OnUpdateLanguage();

    public void OnUpdateLanguage()
    {
        if (Get<Picture>() is { } picture)
            LangDB._TImage(picture.Sprite, key_name, sub_name, sprite =>
            {
                if (!picture.Gone)
                    picture.Sprite = sprite;
            });
    }
}

/// <summary>Looks all texts up again each time its node is shown.</summary>
public sealed class UIUpdatelang : Component
{
    protected override void Shown() => LangDB.UpdateLang();
}
