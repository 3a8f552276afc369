using Velmora.Engine;

namespace Velmora.Client;

/// <summary>
/// A window that a scene opens over its block. It is made when it is first needed, from the template "Prefabs/" and its
/// name. One that nobody has registered there does not exist: it stays shut, and the buttons that lead to it are off.
/// </summary>
public sealed class Popup(string name)
{
    public const int Order = 20;

    Node? _canvas;

    public bool Exists => Templates.Knows("Prefabs/" + name);
    public bool IsOpen => _canvas is { Shown: true };

    /// <summary>Hidden until it is opened.</summary>
    public Node? Canvas
    {
        get
        {
            if (_canvas is null && Templates.Make("Prefabs/" + name) is { } made)
            {
                (made.Name, made.Active) = (name, false);
                made.Order = Math.Max(made.Order, Order);
                _canvas = Scene.Add(made);
            }
            return _canvas;
        }
    }

    /// <summary>What the window can be asked for, open or not.</summary>
    public T? Get<T>() where T : class => Canvas?.GetBelow<T>();

    public void Open(Node? block)
    {
        if (Canvas is { } canvas)
            Helper.ShowPopup(canvas, block);
    }

    public void Close(Node? block)
    {
        if (IsOpen)
            Helper.HidePopup(_canvas!, block);
    }
}
