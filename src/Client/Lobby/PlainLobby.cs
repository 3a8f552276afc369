/*
 * Shows a small welcome window over the title scenery, with the player's name, chips and picture
 * and a button that leads back to the login. Template builds the nodes around the component's own
 * labels and picture, and Started fills them from Game.Me.
 */
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Where a signed-in player arrives until the lobby is built: the name, the chips, and the way out.</summary>
public sealed class PlainLobby : Component, IUserCard
{
    readonly Label _Name = new(Look.Text(30, 800)), _Chip = new(Look.Counter with { Size = 30 });
    readonly Picture _Picture = new() { Round = true };

    public static Node Template()
    {
        var lobby = new PlainLobby();
        return new Node("CanvasMain")
        {
            TitleScenery.Make(),
            new Node("Window", Place.Centre(600, 420, 210))
            {
                new WindowFrame("ยินดีต้อนรับ", titleWidth: 340),
                new Node("Ring", Place.Top(124, 124, 0, 54)) { new Panel(new Surface { Body = Look.Gold, Radius = -0.5f, Shadow = 5 }), new Node("Picture", Place.Inset(5, 5, 5, 5)) { lobby._Picture } },
                new Node("Name", Place.TopBar(48, 186, 40)) { lobby._Name },
                new Node("Chips", Place.Top(300, 52, 0, 242))
                {
                    new Panel(Look.Pill), new Node("Icon", Place.Left(40, 40, 8)) { new Picture(Resources.Sprite("UI/chips/chip10")) }, new Node("Count", Place.Inset(52, 0, 16, 2)) { lobby._Chip },
                },
                new Node("Leave", Place.Bottom(260, 64, 0, 34)) { new GoldButton("ออกจากห้อง", Look.Violet, Game.SendToLogin) },
            },
            lobby,
        };
    }

    /// <summary>
    /// Fills the window once. Nothing here listens for changes, so later ones show only when
    /// UserProfile or UpdateImage is called again.
    /// </summary>
    protected override void Started()
    {
        Game.GetSoundManager().ChangeBGMPlay(SoundManager.SoundType.BACKGROUND_LOBBY);
        UserProfile();
        UpdateImage();
    }

    public void UserProfile()
    {
        _Name.Text = Game.Me.FirstName;
        // The whole amount with its digits in groups and no decimals, not a shortened form.
        _Chip.Text = $"{Game.Me.Chip:n0}";
    }

    /// <summary>
    /// A player without a picture gets the default one.
    /// </summary>
    public void UpdateImage() => _Picture.Sprite = Game.Me.Image ?? Game.DefaultImage;
}
