using Engine;

namespace Externals;

/// <summary>A few words above everything else; see <see cref="TooltipManager"/>.</summary>
public sealed class Tooltip : Component
{
    /// <summary>In seconds.</summary>
    public const float Lifetime = 3;

    public required ScreenCanvas Canvas { get; init; }

    public required GroupAlpha CanvasGroup { get; init; }

    public required Bubble Bubble { get; init; }

    /// <summary>What is put at the pointer.</summary>
    public required RectTransform TooltipRoot { get; init; }

    public string Text { get => Bubble.Text; set => Bubble.Text = value; }

    /// <summary>Seconds until it goes.</summary>
    public float TimeLeft { get; set; } = Lifetime;
}
