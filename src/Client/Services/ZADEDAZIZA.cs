namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>Our own account service, as far as signing in and out of the game needs it.</summary>
public static partial class ZADEDAZIZA
{
    public static Func<bool>? LoggedIn { get; set; }
    public static Action? LoggingOut { get; set; }

    public static bool IsLoggedIn() => LoggedIn?.Invoke() == true;
    public static void Logout() => LoggingOut?.Invoke();
}
