using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Gives the picture beside it the look of the current game: one of a list by <see cref="Game.PlayGame"/>, or the first.</summary>
public sealed class SelectStartImage(params Sprite[] _ImageByGameIdx) : Component
{
    protected override void Created()
    {
        if (Node.Get<Picture>() is not { } picture)
            return;
        var game = (int)Game.CurrentGame;
        var sprite = _ImageByGameIdx[game < _ImageByGameIdx.Length ? game : 0];
        picture.Sprite = sprite;
        Node.Resize(sprite.Size);
    }
}
