using System.Diagnostics.CodeAnalysis;
using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Whatever shows one player of a table or an arena.</summary>
public abstract class UIGamePlayerChild : Component
{
    public abstract GamePlayer.GamePlayerData PlayerData { get; set; }

    /// <summary>As the player wrote it: to be drawn as plain text.</summary>
    public static string NameOf(GamePlayer.GamePlayerData player) =>
        player.BotIdx != 0 ? $"{BotDB.GetBot(player.BotIdx).Name} {BotDB.GetBot(player.BotIdx).LastName}" : $"{player.FirstName} {player.LastName}".Trim();

    /// <summary>In full up to 99,999, short from there on.</summary>
    public static string ChipsOf(long chip) => chip <= 99_999 ? $"{chip:n0}" : Helper.ChipText(chip);

    /// <summary>
    /// The picture as far as it is here, which the record keeps; <paramref name="later"/> is called when a newer one has come. Other
    /// players' records choose the address, so only the web's own are followed.
    /// </summary>
    public static Sprite? PictureOf(GamePlayer.GamePlayerData player, Action<Sprite> later)
    {
        if (player.BotIdx != 0)
            return player.Image = BotDB.GetIcon(player.BotIdx, false);
        var data = AddressOf(player.LoginType, player.UserName, player.LineUrl);
        return player.Image = data is null ? player.Image ?? Game.DefaultImage
            : Portrait(ImageManager.RequestImage(data, picture => later(player.Image = Portrait(picture)))) ?? Game.DefaultImage;
    }

    /// <summary>However large a picture comes, only so much of it is kept: 80 x 80, at twice the canvas' resolution.</summary>
    [return: NotNullIfNotNull(nameof(picture))]
    public static Sprite? Portrait(Sprite? picture) =>
        picture is null || picture == Game.DefaultImage ? picture : ImageManager.Resize(picture, 160, 160);

    /// <summary>Where a player's picture can be had; none for who has none that may be fetched.</summary>
    public static ImageManager.ImageData? AddressOf(string login_type, string user_name, string line_url) => login_type switch
    {
        "fb" when user_name.Length > 0 => Game.CreateImageData("fb", user_name),
        "ln" when IsWeb(line_url) => new ImageManager.WebImageData(line_url),
        _ => null,
    };

    static bool IsWeb(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme is "http" or "https");
}
