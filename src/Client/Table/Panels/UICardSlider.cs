using System.Numerics;
using SkiaSharp;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>A seat whose cards are squeezed open.</summary>
public interface ISqueezedSeat
{
    void ShowCardFromHide(int slot);

    /// <summary>Names the hand once it is complete, and tells the name.</summary>
    string? ShowScore();

    /// <summary>What is left of the seat's turn, from 1 to 0.</summary>
    float TurnLeft { get; }
}

/// <summary>
/// The own cards close up, each under a cover that peels off under the finger. A cover that was pulled off half a card stays off; so does
/// one that is only tapped.
/// </summary>
public sealed class UICardSlider : Component, IClosing, IUpdate
{
    public const float CardWidth = 200, CardHeight = 280;
    const int Slots = 3;
    const float Apart = 226, HintsBelow = 0.65f, Admire = 0.9f;

    static readonly Surface Mat = new() { Body = Look.Felt, Rim = Look.Gold, RimWidth = 5, Radius = 34, Hairline = 8, Shadow = 14, ShadowDown = 10 };
    static readonly Surface Free = new() { Body = new SKColor(0x06, 0x1f, 0x18, 0x40), Rim = new SKColor(0xd9, 0xf2, 0xc9, 60), RimWidth = 2, Radius = 16 };
    static readonly Surface ScoreBody = new() { Body = Look.Gold, Radius = -0.5f, Gloss = 0.8f, Glow = new SKColor(0xff, 0xd7, 0x5e, 170) };

    readonly Node[] _CardShows = new Node[Slots];
    readonly Cover[] _CardHides = new Cover[Slots];
    readonly Node _Card3Block = new("Block3") { new Panel(Free), new Node("Lock", Place.Centre(56, 56)) { new Picture(Resources.Icon("lock")) { Tint = new(255, 255, 255, 90) } } };
    readonly Node _Tutorial = new("Hint", Place.Bottom(420, 34, 0, 14)) { new Label(Look.Text(20, 700, Look.OnFelt)), new DetectTextLang("ลากไพ่เพื่อลุ้น หรือแตะเพื่อเปิด") };
    readonly Node _score = new("Score", Place.Bottom(190, 52, 0, 6));
    readonly Label _scoreText = new(Look.Text(28, 800, Look.OnGold));
    ISqueezedSeat? _Player;
    int _DraggedSlot = -1, _HideCount, _CardCount;
    bool _ClickOpenCard, _ShowTutorial;

    public static Node Template()
    {
        var panel = new UICardSlider();
        var mat = new Node("Mat", Place.Centre(726, 388, 0, 20)) { new Panel(Mat), new Block(), new Node("Turn") { new TurnRim(34, () => panel._Player?.TurnLeft ?? 0) } };
        for (var slot = 0; slot < Slots; slot++)
        {
            var face = panel._CardShows[slot] = new("Card" + (slot + 1), Place.Centre(CardWidth, CardHeight, (slot - 1) * Apart, 16)) { new Picture() };
            panel._CardHides[slot] = new(panel, slot);
            face.Add(new Node("Cover") { panel._CardHides[slot] });
            mat.Add(face);
        }
        panel._CardShows[2].Add(panel._Card3Block);
        panel._score.Add(new Panel(ScoreBody));
        panel._score.Add(new Node("Text", Place.Inset(10, 0, 10, 0)) { panel._scoreText });
        mat.Add(panel._Tutorial);
        mat.Add(panel._score);
        return new Node("CanvasLoonCard") { mat, panel };
    }

    static CardTableView? Table => Scene.Find<CardTableView>();
    static bool Learns => Storage.GetInstance().LoonCardTutorial;

    /// <summary>Covers still closed.</summary>
    public int HideCount => _HideCount;

    public void ShowCard(Game.CardInfo info, ISqueezedSeat seat)
    {
        StopAll();
        (_HideCount, _Player, _CardCount) = (0, seat, Math.Min(info.Cards.Count, Slots));
        _score.Active = false;
        var opened = Game.GetSceneGame<SceneGame>()!.GamePlayerData?.CardShowBackup;
        for (var slot = 0; slot < Slots; slot++)
        {
            var dealt = slot < _CardCount;
            var closed = dealt && opened?.ElementAtOrDefault(slot) != true;
            _CardShows[slot].Get<Picture>()!.Sprite = dealt ? Helper.LoadCard(info.Cards[slot]) : null;
            _CardHides[slot].Close(closed);
            if (closed)
                _HideCount++;
            _CardShows[slot].StopMotion();
            _CardShows[slot].Scale = new(0.7f);
            _CardShows[slot].ScaleTo(1, 0.35f).With(Eases.OutBack).After(0.05f * slot);
        }
        _Card3Block.Active = _CardCount < Slots;
        _Tutorial.Active = Learns || _ShowTutorial;
        SetTuto();
    }

    protected override void Shown() => Table?.ShowPanelsOn(Node);

    protected override void Hidden()
    {
        Table?.ShowPanelsOn(null);
        if (_Player is not null)
            _ShowTutorial = false;
        _DraggedSlot = -1;
    }

    /// <summary>The first closed card lifts its corner, as long as hints are given.</summary>
    void SetTuto()
    {
        var stage = _Tutorial.Active && _DraggedSlot < 0 ? Array.FindIndex(_CardHides, static c => c.Closed) : -1;
        for (var slot = 0; slot < Slots; slot++)
            _CardHides[slot].Beckons = slot == stage;
        if (_HideCount == 0)
            _Tutorial.Active = false;
    }

    public void Update()
    {
        if (Learns || _ShowTutorial || _Player is not { TurnLeft: > 0 and < HintsBelow })
            return;
        _ShowTutorial = true;
        if (_DraggedSlot >= 0 || _HideCount == 0)
            return;
        _Tutorial.Active = true;
        SetTuto();
    }

    // ---- tapping

    public void OnMousePress(int slot) => (_DraggedSlot, _ClickOpenCard) = (slot, true);

    public void OnMouseRelease()
    {
        if (!_ClickOpenCard)
            return;
        _ClickOpenCard = false;
        var slot = _DraggedSlot;
        _DraggedSlot = -1;
        Reveal(slot);
        SetTuto();
    }

    // ---- pulling

    public void OnBeginDrag(int slot)
    {
        (_DraggedSlot, _ClickOpenCard) = (slot, false);
        _CardShows[slot].ToFront();
        SetTuto();
    }

    public void OnEndDrag()
    {
        var slot = _DraggedSlot;
        _DraggedSlot = -1;
        if (slot < 0)
            return;
        if (IsOff(_CardHides[slot].Pull))
            Reveal(slot);
        else
            _CardHides[slot].FallBack();
        if (Learns || _ShowTutorial)
            _Tutorial.Active = _HideCount > 0;
        SetTuto();
    }

    /// <summary>Pulled away by half a card, give or take a little.</summary>
    public static bool IsOff(Vector2 pull) => MathF.Abs(pull.X) > (CardWidth - 5) * 0.5f || MathF.Abs(pull.Y) > (CardHeight - 5) * 0.5f;

    void Reveal(int slot)
    {
        if (slot < 0 || !_CardHides[slot].Closed)
            return;
        _CardHides[slot].Open();
        _CardShows[slot].ShakeScale(0.05f, 0.35f);
        _Player?.ShowCardFromHide(slot);
        CheckAndCloseLoonCard();
    }

    bool IClosing.Closing()
    {
        Game.GetSceneGame<CardScene>()!.EndSqueeze();
        return true;
    }

    void CheckAndCloseLoonCard()
    {
        if (--_HideCount > 0)
            return;
        Game.GetSoundManager().DestroyAudioClipLoop(SoundManager.SoundType.CARD_SWIPE);
        if (_Player?.ShowScore() is { } score)
        {
            _scoreText.Text = score;
            _score.Active = true;
            _score.Scale = new(0.2f);
            _score.ScaleTo(1, 0.4f).With(Eases.OutBack);
        }
        // The last card is worth a look.
        After(Admire, () => Popups.Here?.Hide(Node));
    }

    /// <summary>What lies on a card. It bends away from the side that it is pulled from, and what it covered comes to light there.</summary>
    sealed class Cover(UICardSlider panel, int slot) : Touchable
    {
        readonly Peel _peel = new();
        Vector2 _from;
        Tween? _motion;

        public bool Closed { get; private set; }
        public Vector2 Pull { get; private set; }
        public bool Beckons { set => _peel.Beckons = value; }
        public override bool WantsDrag => Closed;

        protected override void Attached() => Node.Add(new Node("Peel") { _peel });

        public void Close(bool closed)
        {
            _motion?.Stop();
            Closed = closed;
            Node.Active = closed;
            Node.Touchable = true;
            Node.Opacity = 1;
            Pull = _peel.Pull = default;
        }

        /// <summary>It comes off all the way.</summary>
        public void Open()
        {
            Closed = false;
            Node.Touchable = false;
            _peel.Beckons = false;
            var from = _peel.Pull;
            var way = from.Length() > 5 ? Vector2.Normalize(from) : Vector2.Normalize(new(-1, 0.6f));
            _motion = Tween.Value(this, 0, 1, 0.32f, part =>
            {
                _peel.Pull = from + way * (part * 560);
                Node.Opacity = 1 - part * part;
                if (part >= 1)
                    Node.Active = false;
            }).With(Eases.OutQuad);
        }

        public void FallBack()
        {
            var from = _peel.Pull;
            Pull = default;
            _motion = Tween.Value(this, 1, 0, 0.3f, part => _peel.Pull = from * part).With(Eases.OutCubic);
        }

        protected override bool Covers(Vector2 screenPoint) => Node.Contains(screenPoint);
        protected override void Press(Pointer pointer) => panel.OnMousePress(slot);
        protected override void Click(Pointer pointer) => panel.OnMouseRelease();

        protected override void DragStart(Pointer pointer)
        {
            _motion?.Stop();
            _from = pointer.Position;
            panel.OnBeginDrag(slot);
        }

        protected override void Drag(Pointer pointer)
        {
            if (Closed)
                Pull = _peel.Pull = pointer.Position - _from;
        }

        protected override void DragEnd(Pointer pointer) => panel.OnEndDrag();
    }

    /// <summary>
    /// The back of a card that is being peeled off. The fold lies halfway between the edge and where that edge has been pulled to; what is
    /// beyond it shows its underside, mirrored at the fold.
    /// </summary>
    sealed class Peel : Drawing, IUpdate
    {
        const float Round = 16;
        static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

        readonly SKPaint _paint = new() { IsAntialias = true };
        Vector2 _pull;
        float _lift;

        /// <summary>How far it has been pulled, y upwards.</summary>
        public Vector2 Pull { get => _pull; set => Set(ref _pull, value); }

        /// <summary>Lifts a corner now and then.</summary>
        public bool Beckons { get; set; }

        public void Update() => Set(ref _lift, Beckons ? 46 * MathF.Pow(MathF.Max(0, MathF.Sin((float)(Clock.Time * 2.4 % Math.Tau))), 2) : 0);

        // The cover comes off the card.
        protected override SKRect Reach(SKRect box) => SKRect.Inflate(box, 48 + MathF.Abs(_pull.X), 48 + MathF.Abs(_pull.Y));

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            if (Helper.LoadCard(Helper.CardBack)?.Image is not { } back)
                return;
            var pull = _pull == default ? new Vector2(-1, 0.75f) * _lift : _pull;
            var length = pull.Length();
            _paint.Color = SKColors.White.WithAlpha((byte)(255 * opacity));
            if (length < 1)
            {
                canvas.DrawImage(back, box, Smooth, _paint);
                return;
            }

            var (way, degrees) = (new Vector2(pull.X, -pull.Y) / length, MathF.Atan2(-pull.Y, pull.X) * 180 / MathF.PI);
            var reach = (MathF.Abs(way.X) * box.Width + MathF.Abs(way.Y) * box.Height) / 2;
            var fold = length / 2 - reach;
            const float far = 1000;

            // What still lies there.
            canvas.Save();
            canvas.RotateDegrees(degrees);
            canvas.ClipRect(new(fold, -far, far, far), antialias: true);
            canvas.RotateDegrees(-degrees);
            canvas.DrawImage(back, box, Smooth, _paint);
            canvas.Restore();

            // What is folded over, with its shadow.
            canvas.Save();
            canvas.RotateDegrees(degrees);
            canvas.ClipRect(new(fold, -far, far, far), antialias: true);
            canvas.Translate(2 * fold, 0);
            canvas.Scale(-1, 1);
            canvas.RotateDegrees(-degrees);
            using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10))
            {
                (_paint.MaskFilter, _paint.Color) = (blur, new(0, 0, 0, (byte)(150 * opacity)));
                canvas.DrawRoundRect(box, Round, Round, _paint);
                _paint.MaskFilter = null;
            }
            using (var shade = SKShader.CreateLinearGradient(At(fold), At(fold - 90),
                [new(0x6b, 0x4a, 0xa8), new(0xd9, 0xc8, 0xf5), new(0xff, 0xfb, 0xf2), new(0xe6, 0xdc, 0xf2)], [0, 0.16f, 0.42f, 1], SKShaderTileMode.Clamp))
            {
                (_paint.Shader, _paint.Color) = (shade, SKColors.White.WithAlpha((byte)(255 * opacity)));
                canvas.DrawRoundRect(box, Round, Round, _paint);
                _paint.Shader = null;
            }
            canvas.Restore();

            SKPoint At(float along) => new(way.X * along, way.Y * along);
        }

        protected override void Destroyed() => _paint.Dispose();
    }
}
