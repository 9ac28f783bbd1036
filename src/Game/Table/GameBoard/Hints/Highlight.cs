using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A light on the board that comes, brightens under the pointer, and goes. One that has gone can be used again.</summary>
public abstract class Highlight : Component
{
    private bool isHighlighted, isIllegal;

    /// <summary>What shines. It is painted white and takes the colours below.</summary>
    public required SpaceGraphic RendererToFade { get; init; }

    public required SKColor NormalColor { get; init; }

    public required SKColor HoveredColor { get; init; }

    /// <summary>For what the dice reach and the rules forbid.</summary>
    public SKColor IllegalColor { get; init; } = new(255, 0, 0);

    public float InEaseDuration { get; init; } = 0.16f;

    public float OutEaseDuration { get; init; } = 0.12f;

    public bool IsShown { get; private set; }

    /// <summary>Comes and goes with it, in a colour of its own.</summary>
    protected SpaceGraphic? Companion { get; init; }

    /// <summary>It has faded out.</summary>
    internal Action? OnHidden { get; set; }

    public void StartHoverHighlight()
    {
        if (!IsShown || isHighlighted) return;
        isHighlighted = true;
        FadeTo(isIllegal ? IllegalColor : HoveredColor, InEaseDuration);
    }

    public void StopHoverHighlight()
    {
        if (!IsShown || !isHighlighted) return;
        isHighlighted = false;
        FadeTo(isIllegal ? IllegalColor : NormalColor, InEaseDuration);
    }

    public void Hide()
    {
        if (!IsShown) return;
        IsShown = isHighlighted = false;
        FadeTo(RendererToFade.Color.WithAlpha(0), OutEaseDuration).OnComplete(() =>
        {
            SceneObject.Active = false;
            OnHidden?.Invoke();
        });
    }

    /// <returns>False when it shines already.</returns>
    protected bool TryShow(bool isIllegal)
    {
        if (IsShown) return false;
        IsShown = true;
        this.isIllegal = isIllegal;
        var color = isIllegal ? IllegalColor : NormalColor;
        if (!SceneObject.Active)
        {
            RendererToFade.Color = color.WithAlpha(0);
            Companion?.Alpha = 0;
        }
        SceneObject.Active = true;
        FadeTo(color, InEaseDuration);
        return true;
    }

    private Tween<SKColor> FadeTo(SKColor color, float seconds)
    {
        Tweens.Kill(RendererToFade);
        if (Companion is not null)
        {
            Tweens.Kill(Companion);
            Companion.FadeTo(color.Alpha > 0 ? 1 : 0, seconds);
        }
        return RendererToFade.ColorTo(color, seconds).Ease(Ease.OutSine);
    }
}
