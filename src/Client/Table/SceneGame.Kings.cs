namespace Velmora.Client;

// Where a player can hold the bank: a king.
public abstract partial class SceneGame
{
    /// <summary>A king holds the bank.</summary>
    public bool KingState { get; private set; }

    UIKingList? Kings => _windows.Get<UIKingList>("CanvasKingList");

    public void AddKingList(bool state, List<int> seats)
    {
        SetKingState(state);
        Kings?.MakeKingList(state, seats);
    }

    public virtual void SetKingState(bool state) => KingState = state;

    /// <summary>Somebody has other chips than before. The open list tells what everybody has, and what is missing.</summary>
    void RefreshKings()
    {
        if (_Table is not null && _windows.IsOpen("CanvasKingList"))
            Kings?.Refresh();
    }

    /// <summary>The own player may ask for the bank, or no more.</summary>
    public void AllowKing(bool may) => Kings?.Allow(may);
}
