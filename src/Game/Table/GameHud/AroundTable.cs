using System.Numerics;
using Engine;

namespace Game;

public enum TablePart { LeftOf, Over, RightOf }

/// <summary>
/// Keeps a part of the screen over the table, or in the room that the table leaves free beside it, whatever the window's shape. In a
/// tall window both columns become the same: all that lies above, over and below the board. What stood in them has a
/// <see cref="TallPlace"/> there.
/// </summary>
public sealed class AroundTable : Component
{
    [Inject("MainCamera")] private readonly Camera mainCamera = null!;
    private GameAspectRatioHandler table = null!;
    private ScreenCanvas canvas = null!;

    public required TablePart Part { get; init; }

    /// <summary>A column beside the table takes no more than this, and stays close to the table.</summary>
    public float Widest { get; init; } = float.MaxValue;

    /// <summary>Where there is less room than this, everything in the column is shown smaller.</summary>
    public float Narrowest { get; init; }

    /// <summary>Nothing stands on it: in a tall window it is all that lies above the table, or below.</summary>
    public bool IsGround { get; init; }

    protected override void OnCreated()
    {
        table = GameAspectRatioHandler.Of(mainCamera);
        canvas = SceneObject.GetComponentInParent<ScreenCanvas>()!;
        table.OnRefreshed += Fit;
        Fit();
    }

    protected override void OnDestroyed() => table.OnRefreshed -= Fit;

    private void Fit()
    {
        canvas.LeastScale = table.Arrangement.Scale;
        var screen = new Vector2(World.Display.Size.Width, World.Display.Size.Height) / canvas.PixelsPerUnit;
        var (min, max) = table.TableOnScreen;
        (min, max) = (min / canvas.PixelsPerUnit, max / canvas.PixelsPerUnit);
        Rect.LocalScale = Vector3.One;
        if (Part == TablePart.Over)
        {
            Rect.Stretch(min.X, screen.Y - max.Y, screen.X - max.X, min.Y);
            return;
        }
        bool isLeft = Part == TablePart.LeftOf;
        if (table.Arrangement.IsTall)
        {
            if (IsGround) Rect.Stretch(0, isLeft ? 0 : screen.Y - min.Y, 0, isLeft ? max.Y : 0);
            else Rect.Stretch(0, screen.Y - max.Y - TableArrangement.Above, 0, min.Y - TableArrangement.Below);
            return;
        }
        float room = isLeft ? min.X : screen.X - max.X, scale = MathF.Min(1, room / Narrowest), width = MathF.Min(room, Widest);
        // Shown smaller, it has to be higher to reach from the top of the screen to its foot.
        Rect.Place(At.Left, isLeft ? room - width : max.X, 0, width / scale, screen.Y / scale);
        Rect.LocalScale = new Vector3(scale);
    }
}
