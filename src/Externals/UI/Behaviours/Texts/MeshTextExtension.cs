using Engine;

namespace Externals;

/// <summary>Stands for a text somewhere else in the tree: for code that knows only the root of a template.</summary>
public sealed class MeshTextExtension : Component
{
    public Label UnderlyingText { get; set; } = null!;

    public string Text { get => UnderlyingText.Text; set => UnderlyingText.Text = value; }
}
