using Engine;

namespace Game;

/// <summary>Frames the winner's half of the picture: it is drawn for the right, and mirrored for the left.</summary>
public sealed class WinnerFrameOverlay : Component
{
    public enum WinnerSide { LEFT, RIGHT }

    public required Graphic Frame { get; init; }

    public void SetWinnerSide(WinnerSide winnerSide)
    {
        var scale = Rect.LocalScale;
        Rect.LocalScale = scale with { X = winnerSide == WinnerSide.RIGHT ? MathF.Abs(scale.X) : -MathF.Abs(scale.X) };
    }

    protected override void OnCreated()
    {
        Frame.Alpha = 0;
        Frame.FadeTo(1, 0.4f).Ease(Ease.OutSine).Delay(0.5f);
    }
}
