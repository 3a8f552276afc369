/*
 * Shows the tickets of one draw as small faces in a row that can be opened further. Setup keeps
 * the group and calls UpdateObject, which sorts the tickets, rebuilds the faces and sets the
 * height of the row; ShowMoreToggle flips _ShowMore and runs it again on the same group. Each face
 * is a LottoNumber: pressed, it asks the server for a waiting prize, or else opens the detail in
 * UILotto.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The player's tickets for one draw. Of many only ten are shown, until the player wants to see more.</summary>
sealed class LottoBuyHistoryObject : ListRow<IGrouping<int, LottoBuyHistory>>
{
    const int MINIMUM_OBJECT = 10, Columns = 5;
    const float Head = 34, Line = 82, Foot = 34;

    readonly Label _DateTxt = new(Look.Text(16, 700, Look.Quiet) with { AlignX = AlignX.Left }), _ShowMoreTxt = new(Look.Text(15, 700, Look.Amount));
    readonly Node _NumberGroup = new("Numbers", Place.TopBar(0, Head - 4, 11)) { new Rows { Columns = Columns, Gap = 8, ColumnGap = 7 } };
    readonly Node _ShowMoreIcon = new("Icon", Place.Right(18, 18, 12)) { new Picture(Resources.Icon("down")) { Tint = Look.Amount } }, _more = new("ShowMore", Place.Bottom(150, 28, 0, 5));
    IGrouping<int, LottoBuyHistory>? _Data;
    /// <summary>
    /// Setup leaves this alone, so a row that is given other data stays as far open as it was.
    /// </summary>
    bool _ShowMore;

    protected override void Attached()
    {
        Node.Add(new Panel(Look.Row));
        Node.Add(new Node("Date", Place.TopLeft(200, 26, 18, 4)) { _DateTxt });
        Node.Add(_NumberGroup);
        _more.Add(new Button(ShowMoreToggle) { Rests = true });
        _more.Add(new Node("Text", Place.Inset(4, 0, 34, 0)) { _ShowMoreTxt });
        _more.Add(_ShowMoreIcon);
        Node.Add(_more);
    }

    public override void Setup(IGrouping<int, LottoBuyHistory> data)
    {
        _Data = data;
        UpdateObject();
    }

    void UpdateObject()
    {
        // A prize that waits must not lie behind "see more".
        var tickets = _Data!.OrderByDescending(static ticket => ticket is { win: true, recieved: false }).ThenByDescending(static ticket => ticket.newbuy).ToList();
        _DateTxt.Text = UILotto.DateOf(_Data!.Key);
        _more.Active = tickets.Count > MINIMUM_OBJECT;
        _ShowMoreTxt.Text = LangDB._T(_ShowMore ? "ดูน้อยลง" : "ดูเพิ่มเติม");
        _ShowMoreIcon.Scale = new(1, _ShowMore ? -1 : 1);
        // The old faces must go first, as the loop below adds a full new set on each update.
        _NumberGroup.RemoveChildrenNow();
        var shown = _ShowMore ? tickets.Count : Math.Min(tickets.Count, MINIMUM_OBJECT);
        foreach (var ticket in tickets.Take(shown))
        {
            _NumberGroup.Add(new Node($"{ticket.number:00}", Place.Centre(86, 74)) { new LottoNumber(ticket, ticket.newbuy) });
            // LottoNumber was given the flag by value, so the face still drops in, but only this
            // once. Tickets behind "see more" keep the flag until they are shown. The order is not
            // disturbed, since ToList has already fixed it.
            ticket.newbuy = false;
        }
        // Adding Columns - 1 rounds the division up to whole rows. Of 12 tickets, 10 are shown
        // closed: 14 / 5 = 2 rows, 34 + 2 * 82 + 34 = 232. Opened, 16 / 5 = 3 rows give 314.
        Node.Height = Head + (shown + Columns - 1) / Columns * Line + (_more.Active ? Foot : 0);
    }

    void ShowMoreToggle()
    {
        SoundManager.Click();
        _ShowMore = !_ShowMore;
        UpdateObject();
    }
}

/// <summary>The tickets on one number. One that has won is lit until its prize was collected.</summary>
sealed class LottoNumber(LottoBuyHistory ticket, bool isNew) : Component
{
    /// <summary>
    /// Must run from high to low, because GetColor takes the first band that fits: 5000 misses
    /// 50,000 and 10,000 and gets the colour of 1000. The int.MinValue at the end catches whatever
    /// is left, below 50.
    /// </summary>
    static readonly (int Least, SKColor Colour)[] Bands =
    [
        (50_000, new(0xd9, 0x75, 0xff)), (10_000, new(0xff, 0x3b, 0xeb)), (1000, new(0x75, 0xb8, 0xff)), (100, new(0x7d, 0xf5, 0x99)), (50, new(0xff, 0xb3, 0x00)), (int.MinValue, SKColors.White),
    ];

    bool Waits => ticket is { win: true, recieved: false };

    /// <summary>By how many there are.</summary>
    public static SKColor GetColor(int amount) => Array.Find(Bands, band => amount >= band.Least).Colour;

    protected override void Attached()
    {
        var face = new Node("Face")
        {
            new Node("Paper", Place.Centre(112, 100)) { new Picture(LobbyArt.Get(Waits ? "lotto/ticket_won" : "lotto/ticket")) },
            new Node("Number", Place.TopBar(44, 3, 4)) { new Label(Look.Text(35, 800, new(0xa3, 0x12, 0x1c)), $"{ticket.number:00}") },
            new Node("Amount", Place.Bottom(66, 17, 0, 5))
            {
                new Panel(new Surface { Body = GetColor(ticket.amount), Rim = new SKColor(0x8a, 0x53, 0x10, 128), RimWidth = 1, Radius = -0.5f }),
                new Node("Text") { new Label(Look.Text(14, 800, Look.OnGold), Helper.ChipTextFormat(ticket.amount, 1000, "{0:0.#}")) },
            },
        };
        if (Waits)
            face.Add(new Life(static (node, t) => node.Scale = new(1 + 0.03f * MathF.Sin(t * 4))));
        // The button belongs to the node and not to the face, so it stays put while the face drops
        // in or pulses.
        Node.Add(face);
        Node.Add(new Button(ShowDetail));
        if (isNew)
            DropIn(face);
    }

    static void DropIn(Node face)
    {
        (face.Position, face.Opacity) = (new Vector2(0, 60), 0);
        face.FadeTo(1, 0.15f);
        face.MoveTo(0, 0, 0.5f).With(Eases.OutBounce);
    }

    /// <summary>A prize is claimed at the server; everything else the player may look at.</summary>
    void ShowDetail()
    {
        SoundManager.Click();
        // Asked anew at the press: if the ticket was marked as collected after this face was
        // built, the press opens the detail and sends no claim.
        if (Waits)
            GameNetwork.Line?.SendReciveLottoStockReward(ticket.number, ticket.amount, ticket.round);
        else
            Scene.Find<UILotto>()?.ShowDetail(ticket.number, ticket.amount, ticket.round, ticket.win);
    }
}
