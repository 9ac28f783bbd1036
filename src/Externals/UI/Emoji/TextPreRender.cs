using Engine;

namespace Externals;

/// <summary>
/// Lays out words in the style of the <see cref="Label"/> beside it, so that their fonts are found before they are shown.
/// </summary>
public sealed class TextPreRender : Component
{
    public void Precache() => _ = GetComponent<Label>()!.PreferredSize;

    public void PrecacheGlyphs(string text) => _ = new TextPainter { Text = text, Style = GetComponent<Label>()!.Style }.Size;
}
