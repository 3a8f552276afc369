/*
 * Plays a staged film over the whole screen and tells its caller through two callbacks how it
 * went. Play builds the tree of nodes; Started notes the time and runs Story, the timetable that
 * starts PickUp, the four games and Party one after another. Each of these opens its picture with
 * Cut, which replaces the shot kept in _shot, then adds parts whose motions run on by themselves.
 * Update works out the bar and the countdown from _start, which Started must therefore set before
 * Story runs. Every way out goes through Close, which takes the tree away and then calls _closed.
 */
using System.Numerics;
using SkiaSharp;
using Velmora.Client;
using Velmora.Engine;

namespace Velmora.Desktop;

/// <summary>
/// Fifteen seconds where a phone would show an ad: friends are picked up one by one for a night of games. It lies over
/// everything, takes all keys, and can be left at any moment.
/// </summary>
public sealed class Film : Component, IUpdate, ITyping
{
    public const float Length = 15;
    /// <summary>
    /// These share out Length: 6.3 s of road and four games of 1.1 s end at 10.7 s, which leaves
    /// 4.3 s for the party. PickUp takes about 6.1 s of its own waits and moves, so a longer
    /// pick-up needs a longer Road, or the cut comes before the car has left.
    /// </summary>
    const float Road = 6.3f, EachGame = 1.1f, Near = 1.3f;

    /// <summary>
    /// Width and height of the car before it is scaled by Near; the seats and wheels are placed by
    /// hand to fit it.
    /// </summary>
    static readonly Vector2 Car = new(440, 290);
    static readonly Surface Pill = new() { Body = Look.Dark, Rim = Look.Gold, RimWidth = 1.6f, Radius = -0.5f };
    static readonly Surface Bubble = new() { Body = SKColors.White, Radius = -0.5f, Shadow = 4 };

    /// <summary>
    /// Decides how Story ends: without a reward the film closes itself, with one it stays until
    /// somebody closes it.
    /// </summary>
    readonly bool _rewarded;
    readonly Action _earned, _closed;
    readonly Node _stage = new("Stage") { Clips = true };
    readonly Node _progress = new("Progress");
    readonly Label _left = new(Look.Text(18, 800) with { EvenDigits = true });
    readonly AudioSource _music = new();
    readonly Node _skip = new("Skip", Place.TopRight(150, 50, 22, 18));
    /// <summary>
    /// The shot now on the stage, null until the first Cut, which is how Cut knows that there is
    /// nothing to push away.
    /// </summary>
    Node? _shot;
    double _start;

    Film(bool rewarded, Action earned, Action closed) => (_rewarded, _earned, _closed) = (rewarded, earned, closed);

    /// <param name="earned">Called when a film for a reward was seen to its end.</param>
    /// <param name="closed">Called when it is gone, seen or not.</param>
    public static void Play(bool rewarded, Action earned, Action closed)
    {
        var film = new Film(rewarded, earned, closed);
        // Skipping goes straight to Close, so it calls _closed but not _earned.
        film._skip.Add(new GoldButton("ข้าม", Look.Violet, film.Close, 20, Resources.Icon("next")));
        film._progress.Add(new Panel(new Surface { Body = Look.Gold, Radius = 0 }));
        // Later children lie above earlier ones: black with its Block at the bottom, then the
        // stage, then bar, countdown and skip button, which no shot can cover. The film is a
        // component of this root node, so removing its Node takes everything along.
        Scene.Add(new Node("Film")
        {
            film,
            film._music,
            new Node("Dark") { new Panel(new Surface { Body = SKColors.Black, Radius = 0 }), new Block() },
            film._stage,
            new Node("Bar", Place.BottomBar(6)) { new Panel(new Surface { Body = new SKColor(0x12, 0x0a, 0x2c, 220), Radius = 0 }), film._progress },
            new Node("Left", Place.TopLeft(150, 36, 22, 22)) { new Panel(Pill), new Node("Text") { film._left } },
            film._skip,
        }.OnTop(Layer.Film)).Stay = true;
    }

    /// <summary>
    /// Held back from here until Hidden, so that the jingle in Party doesn't sound together with
    /// the game's own music.
    /// </summary>
    protected override void Shown() => Game.GetSoundManager().MusicWaits = true;
    protected override void Hidden() => Game.GetSoundManager().MusicWaits = false;

    protected override void Started()
    {
        _start = Clock.Time;
        Input.Focus = this;
        Run(Story());
    }

    IEnumerable<Wait> Story()
    {
        // Not waited for: PickUp runs beside this routine, and the wait for Road below decides
        // when the first game cuts in.
        Run(PickUp());
        yield return Wait.Seconds(Road);
        foreach (var game in new Action[] { Cards, Dice, Chickens, Boxing })
        {
            game();
            yield return Wait.Seconds(EachGame);
        }
        Party();
        // Measured from the start, not as another 4.3 s, so that small delays in the waits before
        // it don't make the film longer than Length or let it drift from the countdown.
        yield return Wait.Until(() => Clock.Time - _start >= Length);
        if (!_rewarded)
        {
            Close();
            yield break;
        }
        // The reward counts from here, before the button is pressed: leaving by Escape now still
        // comes after _earned. The skip button goes because the new button closes the film too.
        _earned();
        _skip.Active = false;
        _stage.Add(new Node("Reward", Place.Bottom(330, 82, 210, 34)) { new Appears(0), new GoldButton("รับรางวัล", Look.Green, Close, 34, Resources.Icon("gift")) });
        Sound(SoundManager.SoundType.SEAT_REWARD);
    }

    public void Close()
    {
        // Skip button, reward button, Escape and Story can all come here; this lets _closed be
        // called once.
        if (Gone)
            return;
        Node.Remove();
        // Gives the focus back only if the film still holds it, so that a field which took it
        // meanwhile keeps it.
        if (Input.Focus == this)
            Input.Focus = null;
        _closed();
    }

    public void Update()
    {
        // Takes the focus again when nobody has it, but doesn't pull it away from another holder.
        Input.Focus ??= this;
        // Stays at 1 once Length is over, while a rewarded film waits for its button.
        var seen = (float)Math.Clamp((Clock.Time - _start) / Length, 0, 1);
        _progress.Place = Place.Fill with { AnchorMax = new(seen, 1) };
        // Rounded up, so it starts at 15 and doesn't show 0: after 4.2 s seen is 0.28, 10.8 s are
        // left and it says 11. At the end the word stands alone.
        _left.Text = seen < 1 ? $"โฆษณา {MathF.Ceiling((1 - seen) * Length):0}" : "โฆษณา";
    }

    public bool KeyDown(Key key, KeyModifiers modifiers)
    {
        if (key is Key.Escape)
            Close();
        return true;
    }

    /// <summary>
    /// ITyping asks for these three; text typed while the film has the focus is dropped.
    /// </summary>
    public void Type(string text) { }
    public void Compose(string text, int caret) { }
    public void FocusChanged(bool focused) { }

    // ---- the road

    /// <summary>The car stands still on the screen, the world goes by.</summary>
    IEnumerable<Wait> PickUp()
    {
        var shot = Cut(Look.Room);
        // The far layer travels 50 units and the middle one 420 in the same time, which gives the
        // depth.
        Scenery(shot, "far", 1.15f, 50);
        Scenery(shot, "middle", 1.16f, 420);
        shot.Add(new Node("Lanterns") { new Lanterns() });
        shot.Add(new Node("Road", Place.BottomBar(176)) { new Street() });

        var seats = new Node("Seats");
        // Starts beyond the left edge. Inside, the seats lie between back and front, so friends
        // sit in the car, and the wheels are outside Body, so they don't bounce with it.
        var car = new Node("Car", Place.At(0.5f, 0, Car.X, Car.Y, -1000, 236))
        {
            new Node("Shadow", Place.Bottom(420, 26, 0, -14)) { new Panel(new Surface { Body = new SKColor(0, 0, 0, 110), Radius = -0.5f }) },
            new Node("Light", Place.At(0, 1, 360, 170, 578, -212)) { new Picture(Picture("film/beam")) },
            new Node("Body")
            {
                new Node("Back") { new Picture(Picture("film/tuktuk_back")) },
                seats,
                new Node("Front") { new Picture(Picture("film/tuktuk")) },
                new Always(static (body, t) => (body.Y, body.Rotation) = (MathF.Abs(MathF.Sin(t * 9)) * 4, MathF.Sin(t * 4.5f) * 0.6f)),
            },
            Wheel(106), Wheel(348),
        };
        car.Scale = new(Near);
        shot.Add(car);
        seats.Add(Friend(5, 62, new(74, -4)));
        var caption = Caption(shot, "คืนนี้ไปไหนกันดี?", 54, 226);
        Sound(SoundManager.SoundType.UI_MOVE);
        car.MoveTo(-90, 236, 1.3f).With(Eases.OutCubic);
        // The car needs 1.3 s, but the next friend needs 0.75 s to come near, so the car has
        // stopped before anybody jumps.
        yield return Wait.Seconds(1.1f);

        // Face, place in the car and words. The seats go back in steps of 66 from the first friend
        // at 74: 8, -58, -124.
        foreach (var (face, seat, word) in new[] { (2, 8f, "ไปด้วยสิ!"), (9, -58f, "รอด้วย!"), (4, -124f, "มาแล้วจ้า!") })
        {
            // Stands by the road until the car is there, and hops in.
            var friend = Friend(face, 92, default);
            // Replaces the centred place that Friend gives, as this one must stand on the road,
            // measured from the bottom like the car.
            friend.Place = Place.At(0.5f, 0, 92, 92, 780, 196);
            friend.Add(new Node("Says", Place.Centre(142, 46, -66, 74))
            {
                new Node("Tip", Place.Centre(18, 18, 34, -20)) { Rotation = 45 }.Holding(new Panel(new Surface { Body = SKColors.White, Radius = 3 })),
                new Panel(Bubble),
                new Node("Text") { new Label(Look.Text(23, 800, new(0x4a, 0x24, 0x08)), LangDB._T(word)) },
            });
            shot.Add(friend);
            // 510 units in 0.75 s are 680 a second, close to the Speed of Street, so the friend
            // seems to stand still while the car drives up.
            friend.MoveTo(270, 196, 0.75f).With(Eases.Linear).Then(() =>
            {
                Sound(SoundManager.SoundType.SEAT_SIT);
                // The target is worked out only now, at the moment of the jump, because the seats
                // move with the car's body.
                friend.FlyTo(seats.ToScreen(new(seat, -4)), 0.45f).With(Eases.InOutQuad).Arc(150);
                // Ends at the size of a seated friend: 62 in a car scaled by 1.3 is 80.6, which is
                // 0.876 of 92.
                friend.ScaleTo(62 * Near / 92, 0.45f);
            });
            // Just over the 0.75 s of approach and 0.45 s of flight. Then the flying friend is
            // swapped for one below seats, which bounces and leaves with the car.
            yield return Wait.Seconds(1.21f);
            friend.Remove();
            seats.Add(Friend(face, 62, new(seat, -4)));
            car.ShakeScale(0.03f, 0.25f);
        }
        caption.Text = "ไปเล่น Velmora กัน!";
        caption.Node.ShakeScale(0.08f, 0.4f);
        yield return Wait.Seconds(0.55f);
        Sound(SoundManager.SoundType.EMOTE_CHEER);
        // The puffs belong to the shot, not to the car, so they stay behind when it dashes off.
        for (var i = 1; i <= 3; i++)
        {
            var smoke = new Node("Smoke", Place.At(0.5f, 0, 120, 80, -370 - i * 36, 120 + i * 16)) { new Picture(Picture($"effect/smoke{i}")) };
            smoke.FadeTo(0, 0.9f).With(Eases.InQuad);
            smoke.ScaleTo(1.6f, 0.9f);
            shot.Add(smoke);
        }
        car.MoveTo(1200, 236, 0.8f).With(Eases.InCubic);
    }

    static void Scenery(Node shot, string layer, float size, float way)
    {
        size *= Backdrop.Growth;
        var node = new Node(layer, Place.Centre(1600 * size, 900 * size, way / 2, 150)) { new Picture(Picture("title/" + layer), PictureFit.Stretch) };
        shot.Add(node);
        // Runs half a second longer than Road, so the scenery still moves while the next shot
        // slides over it.
        node.MoveTo(-way / 2, 150, Road + 0.5f).With(Eases.Linear);
    }

    static Node Wheel(float x) => new("Wheel", Place.At(0, 0, 76, 76, x, 40)) { new Picture(Picture("film/wheel")), new Always(static (wheel, t) => wheel.Rotation = -t * 420) };

    static Node Friend(int face, float size, Vector2 at) => new("Friend", Place.Centre(size, size, at.X, at.Y))
    {
        new Panel(new Surface { Body = Look.Gold, Radius = -0.5f, Shadow = 3 }),
        new Node("Face", Place.Inset(3, 3, 3, 3)) { new Picture(Picture($"Char/face{face:00}")) { Round = true } },
    };

    // ---- the games

    void Cards()
    {
        var shot = Introduce(Look.Violet, "ไพ่");
        Pop(shot, "game/kang", -225, 0, -8);
        Pop(shot, "game/pokdeng", 235, 0.12f, 6);
        Sound(SoundManager.SoundType.CARD_SWIPE);
    }

    void Dice()
    {
        var shot = Introduce(Look.Blue, "ลูกเต๋า");
        Pop(shot, "game/hilo_tray", 0, 0, 0);
        // Part puts it on the same spot as the tray, and as it is added later it covers the tray.
        // It lifts after 0.35 s, when the tray has finished growing.
        var dome = Part(shot, "game/hilo_dome", 0);
        dome.MoveBy(0, 330, 0.5f).With(Eases.InQuad).After(0.35f);
        dome.FadeTo(0, 0.3f).With(Eases.Linear).After(0.5f);
        Sound(SoundManager.SoundType.HILO_DICE_SHAKE);
    }

    void Chickens()
    {
        Clash(Introduce(Look.Green, "ไก่ชน"), "game/chicken");
        Sound(SoundManager.SoundType.EMOTE_SLAP);
    }

    void Boxing()
    {
        Clash(Introduce(Look.Red, "มวยไทย"), "game/boxing");
        Sound(SoundManager.SoundType.BOXING_BELL);
    }

    /// <summary>
    /// Needs four pictures in the bundle: the name with _ground, _blue, _red and _air. The fighters
    /// meet after 0.32 s, and the delays of ground and air are set to that moment; whoever changes
    /// one must change the others.
    /// </summary>
    static void Clash(Node shot, string name)
    {
        var ground = Part(shot, name + "_ground", 0);
        (ground.Opacity, ground.Scale) = (0, new(0.6f));
        ground.FadeTo(1, 0.1f).After(0.3f);
        ground.ScaleTo(1, 0.4f).With(Eases.OutBack).After(0.3f);
        foreach (var (side, from) in new[] { ("_blue", -620f), ("_red", 620f) })
        {
            var fighter = Part(shot, name + side, from);
            fighter.MoveTo(0, fighter.Y, 0.32f).With(Eases.InQuad).Then(() => fighter.Shake(14, 6, 0.4f));
        }
        // Feathers and sparks, when they meet.
        var air = Part(shot, name + "_air", 0);
        (air.Opacity, air.Scale) = (0, new(0.4f));
        air.FadeTo(1, 0.05f).After(0.32f);
        air.ScaleTo(1.25f, 0.6f).After(0.32f);
    }

    /// <summary>
    /// Adds rays and title first, so what a game adds to the returned shot lies above them.
    /// </summary>
    Node Introduce(Gradient colour, string title)
    {
        var shot = Cut(colour);
        shot.Add(new Node("Rays", Place.Centre(1500, 1500, 0, 30)) { Opacity = 0.28f }.Holding(new Picture(Picture("effect/win_sunburst"))).Holding(new Always(static (rays, t) => rays.Rotation = t * 24)));
        Caption(shot, title, 76, -262);
        return shot;
    }

    /// <summary>
    /// One size and height for all, so that layers of one picture, such as tray and dome, fit over
    /// each other.
    /// </summary>
    static Node Part(Node shot, string name, float x)
    {
        var part = new Node(name, Place.Centre(572, 416, x, 46)) { new Picture(Emblem(name)) };
        shot.Add(part);
        return part;
    }

    static void Pop(Node shot, string name, float x, float delay, float turn)
    {
        var part = Part(shot, name, x);
        (part.Scale, part.Rotation) = (new(0.2f), turn * 4);
        part.ScaleTo(1, 0.35f).With(Eases.OutBack).After(delay);
        part.RotateTo(turn, 0.35f).With(Eases.OutBack).After(delay);
    }

    // ---- everybody is there

    void Party()
    {
        var shot = Cut(Look.Room);
        shot.Add(new Node("Far") { new Backdrop(Picture("title/far")) { Depth = 3 } });
        shot.Add(new Node("Rays", Place.Centre(1300, 1300, 210, 130)) { Opacity = 0.2f }.Holding(new Picture(Picture("effect/win_sunburst"))).Holding(new Always(static (rays, t) => rays.Rotation = t * 10)));
        shot.Add(new Node("Middle") { new Backdrop(Picture("title/middle")) { Depth = 8 } });
        shot.Add(new Node("Coins") { new CoinRain() });
        var hostess = new Node("Hostess", Place.Bottom(540, 690, -900, -14))
        {
            new Picture(Picture("title/hostess1")),
            new Node("Eyes", Place.Centre(192, 120, 0, 153)) { new Picture(Picture("title/hostess1_blink")), new Blinking() },
        };
        shot.Add(hostess);
        hostess.MoveTo(-385, hostess.Y, 0.6f).With(Eases.OutBack);
        var logo = new Node("Logo", Place.Centre(740, 232, 210, 176)) { new Picture(Picture("logo")), new Shine(Picture("logo"), delay: 0.8f) };
        logo.Scale = new(0.3f);
        logo.ScaleTo(1, 0.5f).With(Eases.OutBack).After(0.15f);
        shot.Add(logo);
        // Counts the friends for their place and delay: around 210, the middle of logo and
        // caption, they stand at -9, 137, 283 and 429, and each comes 0.12 s after the one before.
        // The faces are those from PickUp, in the order they got in.
        var place = 0;
        foreach (var face in new[] { 5, 2, 9, 4 })
        {
            var friend = Friend(face, 118, new(210 + (place - 1.5f) * 146, -480));
            shot.Add(friend);
            friend.MoveTo(friend.X, -66, 0.5f).With(Eases.OutBack).After(0.4f + place * 0.12f);
            // The face number shifts the phase, so the friends don't sway in step.
            friend.Add(new Always((node, t) => node.Rotation = MathF.Sin(t * 5 + face) * 5));
            place++;
        }
        Caption(shot, "เพื่อนครบ สนุกครบ", 50, -186, 210);
        (_music.Clip, _music.Volume) = (SoundManager.getSound(SoundManager.SoundType.TITLE_JINGLE), Game.GetSoundManager().MusicVolumn);
        _music.Play();
    }

    // ---- tools

    /// <summary>The next picture pushes in over the last one.</summary>
    Node Cut(Gradient ground)
    {
        var shot = new Node("Shot") { new Panel(new Surface { Body = ground, Radius = 0 }) };
        // Keeps scenery and parts that are wider than the shot from showing beside it while it
        // slides in.
        shot.Clips = true;
        _stage.Add(shot);
        if (_shot is { } last)
        {
            // The old shot outlasts the push of 0.3 s, so no black shows before the new one covers
            // it. The first shot has nothing to push and stands there at once.
            last.Remove(0.4f);
            shot.X = Screen.Size.X;
            shot.MoveTo(0, 0, 0.3f).With(Eases.OutCubic);
        }
        return _shot = shot;
    }

    /// <summary>
    /// Looks the text up in LangDB and hands back the label, so that PickUp can change the words
    /// later.
    /// </summary>
    static Label Caption(Node shot, string text, float size, float y, float x = 0)
    {
        var label = new Label(Look.Title with { Size = size, Outline = size / 7 }, LangDB._T(text));
        shot.Add(new Node("Caption", Place.Centre(900, size * 1.8f, x, y)) { label, new Appears(0.15f) });
        return label;
    }

    static Sprite? Picture(string name) => Resources.Sprite("UI/" + name);

    /// <summary>Out of the lobby's bundle, which is here wherever an ad can be.</summary>
    static Sprite? Emblem(string name)
    {
        try
        {
            // Null without a loader or when the load throws a QelException; a missing picture then
            // doesn't stop the film.
            return Game._BundleLoader?.Load<Sprite>("lobby_th", name);
        }
        catch (Client.Qel.QelException)
        {
            return null;
        }
    }

    static void Sound(SoundManager.SoundType sound) => Game.GetSoundManager().playAudioClip(sound);

    /// <summary>A motion without an end, from the seconds it has run.</summary>
    sealed class Always(Action<Node, float> move) : Component, IUpdate
    {
        float _time;

        /// <summary>
        /// The motion gets the whole time since it began, not the step of this frame, so it should
        /// set a value from it and not add to one.
        /// </summary>
        public void Update() => move(Node, _time += Clock.Delta);
    }

    /// <summary>The street under the car: a kerb, and white lines that go by.</summary>
    sealed class Street : Drawing, IUpdate
    {
        const float Speed = 700, Gap = 190;

        readonly SKPaint _paint = new() { IsAntialias = true };

        float _driven;

        /// <summary>
        /// The lines repeat after Gap, so the jump from 190 back to 0 can't be seen: after 1 s, 700
        /// leaves 130. The remainder is taken before the cast to float, which keeps the motion
        /// smooth when the clock is high.
        /// </summary>
        public void Update() => Set(ref _driven, (float)(Clock.Time * Speed % Gap));

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            Fill(0, box.Height, new(0x1b, 0x12, 0x36));
            Fill(0, 5, new(0xf2, 0xc1, 0x4e));
            Fill(5, 13, new(0x4a, 0x34, 0x84));
            // Begins up to one Gap left of the box, so a line slides out at the edge instead of
            // vanishing. Each is 96 long, with 94 free behind it.
            var x = box.Left - _driven;
            // Must come after the fills, as they change the colour of the same paint.
            _paint.Color = new(0xe9, 0xe0, 0xff, 190);
            for (; x < box.Right; x += Gap)
                canvas.DrawRoundRect(x, box.Top + 112, 96, 9, 4, 4, _paint);

            void Fill(float from, float height, SKColor colour)
            {
                _paint.Color = colour;
                canvas.DrawRect(box.Left, box.Top + from, box.Width, height, _paint);
            }
        }

        protected override void Destroyed() => _paint.Dispose();
    }

    /// <summary>Coins that turn while they fall.</summary>
    sealed class CoinRain : Drawing, IUpdate
    {
        const int Count = 46;

        readonly Sprite?[] _turns = [Picture("effect/win_coin1"), Picture("effect/win_coin2"), Picture("effect/win_coin3"), Picture("effect/win_coin4")];
        readonly double _start = Clock.Time;
        float _time;

        public void Update() => Set(ref _time, (float)(Clock.Time - _start));

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            for (var i = 0; i < Count; i++)
            {
                // From 0.5 to just under 1, and it sets both speed and size, so small coins fall
                // slowly and seem far away. The odd factors here and below scatter the coins by
                // their number alone: a coin keeps its lane in each frame without anything being
                // stored.
                var near = 0.5f + 0.5f * (i * 0.754877f % 1);
                // Each coin starts up to 900 units late, so they don't come as one row: coin 1 has
                // near 0.877, falls 368 a second, has 513 to make up and appears after about 1.4
                // s.
                var fallen = (_time * 420 * near) - i * 0.569840f % 1 * 900;
                // Leaves out coins that haven't started and pictures that are missing. The picture
                // changes nine times a second, shifted by the coin's number.
                if (fallen < 0 || _turns[(int)(_time * 9 + i) % 4] is not { } coin)
                    continue;
                var size = coin.Size * near * 1.2f;
                // Falls from 50 above the box to 50 below it and begins again at the top, with the
                // jump beyond the edges.
                var at = new SKPoint(box.Left + box.Width * (i * 0.618034f % 1), box.Top - 50 + fallen % (box.Height + 100));
                canvas.DrawImage(coin.Image, SKRect.Create(at.X - size.X / 2, at.Y - size.Y / 2, size.X, size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        }
    }
}
