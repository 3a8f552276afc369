using Velmora.Engine;

namespace Velmora.Client;

/// <summary>The button with which the winner of a game without a showdown shows the hand after all.</summary>
public sealed class UIWinCmd(CardScene table) : Component
{
    protected override void Attached() => Node.Add(new Node("Show") { new GoldButton(LangDB._T("โชว์ไพ่"), Look.Blue, ShowWinCard, 26) });

    public void ShowWinCard() => table.ShowWinCard();
}
