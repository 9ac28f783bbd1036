using Engine;
using Externals;

namespace Game;

/// <summary>The paths of all dialogs that the wings have registered.</summary>
public static class DialogResNames
{
    public static List<string> All => [.. Resources.RegisteredBelow("UI/").ToArray().Where(IsDialog)];

    /// <summary>Those whose name holds a text, in any case.</summary>
    public static List<string> Matching(string text) => All.FindAll(path => NameOf(path).Contains(text, StringComparison.OrdinalIgnoreCase));

    public static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    private static bool IsDialog(string path) =>
        Resources.TryLoad<Template>(path, out var template) && template.GetType().GenericTypeArguments[0].IsAssignableTo(typeof(IDialog));
}
