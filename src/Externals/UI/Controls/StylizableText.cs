using Engine;

namespace Externals;

/// <summary>
/// Gives the label beside it the letters of its style, "Stylizable/Texts/Text_…", unless the label brings its own. To change
/// all texts of a style, change its template.
/// </summary>
public sealed class StylizableText : Component
{
    public enum Style { Normal = 1, Header = 2 }

    public Style Look { get; set; } = Style.Normal;

    public void EnsureProperStyle()
    {
        if (FindTemplate(Look) is not { } template) return;
        var text = SceneObject.GetOrAddComponent<Label>()!;
        if (text.Style == TextStyle.Default) text.Style = template.Style;
        SceneObject.GetOrAddComponent<HierarchyComment>()!.OverrideComment($"Some properties on text are copied from {PathOf(Look)}");
    }

    internal static string PathOf(Style style) => $"Stylizable/Texts/Text_{style}";

    protected override void OnCreated() => EnsureProperStyle();

    private static Label? FindTemplate(Style style) => Resources.Load<Label>(PathOf(style));
}
