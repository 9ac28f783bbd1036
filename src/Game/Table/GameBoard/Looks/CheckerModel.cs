using Engine;

namespace Game;

/// <summary>Shows a checker's material on its disc. The grain turns with the checker, the light on it doesn't.</summary>
public sealed class CheckerModel : Component
{
    private const int Turns = 8;
    private const float RaisedScale = 1.07f, RaiseSeconds = 0.12f;

    private CheckerSkin? material;

    public required SpaceDisc Disc { get; init; }

    /// <summary>Says "you may take me".</summary>
    public required SceneObject Ring { get; init; }

    public CheckerSkin? Material
    {
        get => material;
        set
        {
            if (material == value) return;
            material = value;
            Dress();
        }
    }

    /// <summary>In the hand it is nearer to the eye.</summary>
    public void SetRaised(bool isRaised)
    {
        float scale = isRaised ? RaisedScale : 1;
        if (Transform.LocalScale.X == scale && !Tweens.IsMoving(this)) return;
        Tweens.Kill(this);
        Transform.ScaleTo(scale, RaiseSeconds).For(this).Ease(Ease.OutCubic);
    }

    protected override void OnEnabled() => Dress();

    protected override void OnDisabled() => Tweens.Kill(this);

    private void Dress()
    {
        Ring.Active = material is { IsFlashing: true };
        if (material is not { } skin) return;
        var plain = skin with { IsFlashing = false };
        // A few turns are enough for the eye, and checkers turned alike share their picture.
        int turn = (int)(Transform.LocalEulerAngles.Y * Turns / 360) % Turns;
        if (Equals(Disc.Likeness, (plain, turn))) return;
        Disc.Layers = plain.Side;
        Disc.Draw = canvas => CheckerPainter.PaintFace(canvas, plain, turn * 360f / Turns);
        Disc.Likeness = (plain, turn);
    }
}
