using Velmora.Engine;

namespace Velmora.Tests;

/// <summary>For whom keys are meant.</summary>
public sealed class KeyTests : ScreenTest
{
    static readonly Dictionary<char, Key> Keys = new() { ['<'] = Key.Left, ['>'] = Key.Right, ['R'] = Key.Return, ['E'] = Key.Escape };

    /// <summary>Hears which of them reach the screen.</summary>
    sealed class Listener : Component, IUpdate
    {
        public string Heard = "";

        public void Update() => Heard += string.Concat(Keys.Where(static key => Input.Pressed(key.Value)).Select(static key => key.Key));
    }

    /// <summary>
    /// Small letters are written, "ว" by a key without a name; other signs are keys. Between them lies a tenth of a second, "." is half of one
    /// more, "|" the moment in which the field closes by itself, "p" a page that gives way to one without a field, "x" somebody who leaves it,
    /// and "t" a touch.
    /// </summary>
    [Theory]
    [InlineData("ab|>R", "")]
    [InlineData("ab|>RR", "R")]
    [InlineData("ab|E>R", ">R")]
    [InlineData("abpE>R", ">R")]
    [InlineData("ab|Rcd>R", "")]
    [InlineData("abR|>R", ">R")]
    [InlineData("abR|cd>R", "")]
    [InlineData("ab|.c.d.e.f.g.h.i.>R", "")]
    [InlineData("ab|R..ว>R", "")]
    [InlineData("ab|..>R", ">R")]
    [InlineData("ab|.>.>.>.>.>.>", ">>")]
    [InlineData("ab|t>R", ">R")]
    [InlineData("abx>R", ">R")]
    [InlineData("abx|>R", ">R")]
    [InlineData("|>R", ">R")]
    public void Who_writes_on_though_his_field_has_gone_presses_nothing_on_the_screen(string steps, string heard)
    {
        var (field, listener) = (new WritingField(new()), new Listener());
        var node = Scene.Add(new Node("field") { field });
        Scene.Add(new Node("screen") { listener });
        Loop.Frame();
        field.Focus();
        foreach (var step in steps)
        {
            switch (step)
            {
                case '|': node.Active = false; break;
                case 'p': (node.Active, Input.Focus) = (false, null); break;
                case 'x': Input.Focus = null; break;
                case '.': Loop.Pass(0.4); break;
                case 't': Input.PointerDown(300, 300); Input.PointerUp(300, 300); break;
                case var key when Keys.TryGetValue(key, out var named): Input.KeyDown(named); break;
                default:
                    // As the window does: a key each time, and a text only for a field.
                    Input.KeyDown(step == 'ว' ? Key.None : Key.A + (step - 'a'));
                    if (Input.Focus is not null)
                        Input.TextTyped($"{step}");
                    break;
            }
            Loop.Pass(0.1);
        }
        Assert.Equal(heard, listener.Heard);
    }
}
