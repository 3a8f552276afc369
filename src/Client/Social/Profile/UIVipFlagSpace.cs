using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Keeps room in a row for a VIP flag, while there is one.</summary>
public sealed class UIVipFlagSpace(Node _vipFlag, Node _flagSpace) : Component, IUpdate
{
    public void Update() => _flagSpace.Active = _vipFlag.Active;
}
