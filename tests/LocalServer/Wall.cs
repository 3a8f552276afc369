namespace Velmora.Tests.LocalServer;

/// <summary>A server's calendar, which stands until the test moves it.</summary>
public sealed class Wall : TimeProvider
{
    public DateTimeOffset Now = new(2026, 3, 10, 5, 0, 0, TimeSpan.Zero);
    public override DateTimeOffset GetUtcNow() => Now;
}
