using Velmora.Engine;

namespace Velmora.Client;

/// <summary>Windows that are asked for by a resource path. A path that nobody registered makes nothing.</summary>
public static class Templates
{
    static readonly Dictionary<string, Func<Node>> Known = new()
    {
        ["Prefabs/CanvasDialog"] = UIDialog.Template,
        ["Prefabs/CanvasNotifyMsg"] = UINotifyMsg.Template,
        ["Prefabs/UI/DialogChoice"] = UIDialogChoice.Template,
        ["Prefabs/UI/DialogNotice"] = UIDialogNotice.Template,
        ["Prefabs/UI/UIWait"] = UILoading.Template,
        ["Prefabs/CanvasTermOfServiceDialog"] = UIDialogTermOfService.Template,
    };

    public static void Register(string path, Func<Node> make) => Known[path] = make;

    public static Node? Make(string path) => Known.GetValueOrDefault(path)?.Invoke();
}
