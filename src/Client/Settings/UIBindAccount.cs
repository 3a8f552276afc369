/*
 * Builds and fills the window for binding an account to mail or LINE. Template makes the tree with
 * both places still empty; Setup has to follow, writes the text with the player's number and lets
 * Fill put either a button or a finished row into each place. The binding itself happens in the
 * callbacks that Setup is given.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The other ways of signing in to the same account. One that is bound already says so.</summary>
public sealed class UIBindAccount : ClosableUI
{
    readonly Label _contentText = new(Look.Message with { LineHeight = 1.5f }) { Wraps = true };
    readonly Node _lorvanta = new("Lorvanta", Place.Centre(460, 72, 0, -34)), _line = new("Line", Place.Centre(460, 72, 0, -122));

    public static Node Template()
    {
        // The component comes first, since the window's nodes take its label, its two places and
        // its DoClose.
        var bind = new UIBindAccount();
        return new Node("CanvasBindAccount")
        {
            bind,
            new Node("Window", Place.Centre(680, 440))
            {
                new WindowFrame("ผูกบัญชี", bind.DoClose),
                new Node("Text", Place.Inset(44, 56, 44, 226)) { bind._contentText },
                bind._lorvanta,
                bind._line,
            },
        }.Over(Layer.Above, bind.DoClose);
    }

    public void Setup(Action onBindLorvantaPressed, Action onBindLinePressed, int sortingOrder)
    {
        LangDB.Setup(_contentText);
        // Translated before the number goes in, so that the text looked up is the same for every
        // player; for user 1234 the last line then ends in 1234.
        _contentText.Text = LangDB._T("ผูกบัญชีไว้ เข้าเล่นได้หลายช่องทาง ไม่ต้องกลัวข้อมูลหาย\nID ของคุณ: {user_id}").Replace("{user_id}", Game.Me.UserID.ToString());
        var me = Game.Me;
        Fill(_lorvanta, "ผูกบัญชีอีเมล", "signin_mail", me.isBindLorvanta, onBindLorvantaPressed);
        Fill(_line, "ผูกบัญชี LINE", "signin_l", me.isBindLine, onBindLinePressed);
        SetSortingOrder(sortingOrder);
    }

    /// <summary>
    /// Only adds and clears nothing, so a place can be filled just once; a second Setup on the same
    /// window would stack its rows on the first.
    /// </summary>
    static void Fill(Node place, string text, string icon, bool bound, Action pressed)
    {
        if (!bound)
        {
            place.Add(new GoldButton(text, Look.Blue, SoundManager.Click + pressed, 24, Resources.Icon(icon)));
            place.Add(new Node("NewNoticeField", Place.At(1, 1, 26, 26, -6, -6)) { new Reminder() });
            return;
        }
        place.Add(new Panel(Look.Row));
        place.Add(new Node("Icon", Place.Left(32, 32, 18)) { new Picture(Resources.Icon(icon)) });
        place.Add(new Node("Text", Place.Inset(60, 0, 60, 0)) { new Label(Look.Text(24, 700, Look.Quieter), LangDB._T(text) + LangDB._T(" แล้ว")) });
        place.Add(new Node("BindedIconField", Place.Right(34, 34, 18))
        {
            new Panel(new Surface { Body = Look.Green, Rim = Look.Gold, RimWidth = 2, Radius = -0.5f }), new Node("Sign", Place.Inset(7, 7, 7, 7)) { new Picture(Resources.Icon("check")) },
        });
    }
}
