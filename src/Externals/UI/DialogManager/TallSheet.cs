using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// On a dialog's panel whose parts have places for a tall window: it is narrow there, so that all is shown large, and takes the height
/// that the window has. Switched off, it gives the panel its usual size back.
/// </summary>
/// <param name="width">In a tall window.</param>
/// <param name="least">The least height with which its parts get along there.</param>
/// <param name="most">A greater height would stay empty.</param>
public sealed class TallSheet(float width, float least, float most) : Component
{
    public const float Width = 600;

    private Vector2? usual;

    protected override void OnEnabled()
    {
        World.Display.Resized += Fit;
        Fit();
    }

    protected override void OnDisabled()
    {
        World.Display.Resized -= Fit;
        Leave();
    }

    private void Fit()
    {
        if (TallDialog.IsTall(World.Display))
        {
            usual ??= Rect.SizeDelta;
            Rect.SizeDelta = new(width, Math.Clamp(DialogFit.HeightFor(width, World.Display), least, most));
        }
        else
        {
            Leave();
        }
    }

    private void Leave()
    {
        if (usual is { } size) (Rect.SizeDelta, usual) = (size, null);
    }
}
