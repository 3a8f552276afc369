using Velmora.Client;

namespace Velmora.Tests;

/// <summary>A NineK table whose drawing only records.</summary>
public abstract class NineKTest() : TableTest<SceneGameNineK>(Game.PlayGame.NINEK, "Game")
{
    protected static TableNineK Model => TableScene.Model!;
}
