namespace Velmora.Client;

/// <summary>News about the boxers for whatever shows them.</summary>
public static class BoxingEvent
{
    public static event Action? UpdateBoxerComoponentsEvent, UpdateBoxerPropertiesBoxingEvent;

    public static void UpdateBoxerComoponents() => UpdateBoxerComoponentsEvent?.Invoke();
    public static void UpdateBoxerPropertiesBoxing() => UpdateBoxerPropertiesBoxingEvent?.Invoke();
}
