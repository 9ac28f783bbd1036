using System.Numerics;
using Engine;

namespace Game;

public enum TablePart { LeftOf, Over, RightOf }

/// <summary>Keeps a part of the screen over the table, or in the room that the table leaves free beside it, whatever the window's shape.</summary>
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

    protected override void OnCreated()
    {
        table = mainCamera.GetComponent<GameAspectRatioHandler>() ?? throw new InvalidOperationException("The camera does not know where the table is.");
        canvas = SceneObject.GetComponentInParent<ScreenCanvas>()!;
        table.OnRefreshed += Fit;
        Fit();
    }

    protected override void OnDestroyed() => table.OnRefreshed -= Fit;

    private void Fit()
    {
        var screen = new Vector2(World.Display.Size.Width, World.Display.Size.Height) / canvas.PixelsPerUnit;
        var (min, max) = table.TableOnScreen;
        (min, max) = (min / canvas.PixelsPerUnit, max / canvas.PixelsPerUnit);
        if (Part == TablePart.Over)
        {
            Rect.Stretch(min.X, screen.Y - max.Y, screen.X - max.X, min.Y);
            return;
        }
        bool isLeft = Part == TablePart.LeftOf;
        float room = isLeft ? min.X : screen.X - max.X, scale = MathF.Min(1, room / Narrowest), width = MathF.Min(room, Widest);
        // Shown smaller, it has to be higher to reach from the top of the screen to its foot.
        Rect.Place(At.Left, isLeft ? room - width : max.X, 0, width / scale, screen.Y / scale);
        Rect.LocalScale = new Vector3(scale);
    }
}
