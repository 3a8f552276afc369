using Velmora.Client.Qel;
using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Whatever shows one player of a table or an arena.</summary>
public abstract class UIGamePlayerChild : Component
{
    public abstract GamePlayer.GamePlayerData PlayerData { get; set; }

    /// <summary>As the player wrote it: to be drawn as plain text.</summary>
    public static string NameOf(GamePlayer.GamePlayerData player) =>
        player.BotIdx != 0 ? $"{BotDB.GetBot(player.BotIdx).Name} {BotDB.GetBot(player.BotIdx).LastName}" : $"{player.FirstName} {player.LastName}";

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
        ImageManager.ImageData? data =
            player is { LoginType: "fb", UserName.Length: > 0 } ? Game.CreateImageData("fb", player.UserName)
            : player is { LoginType: "ln", LineUrl.Length: > 0 } && IsWeb(player.LineUrl) ? new ImageManager.WebImageData(player.LineUrl)
            : null;
        return player.Image = data is null ? player.Image ?? Game.DefaultImage : ImageManager.RequestImage(data, picture => later(player.Image = picture)) ?? Game.DefaultImage;
    }

    static bool IsWeb(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme is "http" or "https");
}
