using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Reaches a text inside a template by its tag, for code that doesn't know the template.</summary>
public sealed class TextExtension : Component
{
    private Label? cached;

    public LookupTag.Tags LookupTag { get; set; }

    public Label? Underlying => cached.Exists() ? cached : cached = this.LookupWithTag<Label>(LookupTag);

    public string Text
    {
        get => Underlying?.Text ?? "";
        set => Underlying?.Text = value;
    }

    public SKColor Color
    {
        get => Font.Color;
        set => Font = Font with { Color = value };
    }

    public TextStyle Font
    {
        get => Underlying?.Style ?? TextStyle.Default;
        set => Underlying?.Style = value;
    }
}
