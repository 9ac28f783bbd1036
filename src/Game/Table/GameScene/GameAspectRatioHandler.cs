using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Fits the table to the screen: narrow screens see more of what lies above and below it. There the picture is then moved and resized
/// until the board is as large as the things round it allow.
/// </summary>
public sealed class GameAspectRatioHandler : ZuvoBehaviour
{
    private const float Usual = 16 / 9f, Narrow = 4 / 3f, AlmostUsual = 1.7477778f, MoreWhenNarrow = 7;

    private float initialFOV, fittingFOV;
    private (Vector3 Place, Quaternion Turn) initialPose;

    public required Camera MainCamera { get; init; }

    /// <summary>What of the table is to be seen.</summary>
    public required Box3 Table { get; init; }

    /// <summary>The screen has another shape or size: <see cref="TableOnScreen"/> is new.</summary>
    public event Action? OnRefreshed;

    /// <summary>
    /// The part of the screen that the table fills while the camera stands in its place, in pixels from the lower left corner.
    /// Whatever stands around the table keeps clear of it.
    /// </summary>
    public (Vector2 Min, Vector2 Max) TableOnScreen { get; private set; }

    public TableArrangement Arrangement { get; private set; }

    /// <summary>That of the table's own camera.</summary>
    public static GameAspectRatioHandler Of(Camera camera) =>
        camera.GetComponent<GameAspectRatioHandler>() ?? throw new InvalidOperationException("The camera does not know where the table is.");

    public void RefreshAspectRatio()
    {
        var screen = new Vector2(World.Display.Size.Width, World.Display.Size.Height);
        float aspect = screen.X / screen.Y;
        float former = fittingFOV;
        bool isNarrow = aspect < AlmostUsual;
        fittingFOV = isNarrow ? initialFOV + (MoreWhenNarrow * (aspect - Usual) / (Narrow - Usual)) : initialFOV;
        // At the end of a game the camera sees wider than usual, and goes on to do so.
        MainCamera.FieldOfView += fittingFOV - former;
        var (min, max) = FindTable(screen);
        var usual = screen / ScreenCanvas.UsualReference;
        Arrangement = TableArrangement.For(screen, World.Display.Density, MathF.Min(usual.X, usual.Y), (max.X - min.X) / (max.Y - min.Y));
        MainCamera.Framing = (At.Center, 1);
        if (isNarrow)
        {
            var room = Arrangement.Room;
            float zoom = MathF.Min((room.Max.X - room.Min.X) / (max.X - min.X), (room.Max.Y - room.Min.Y) / (max.Y - min.Y));
            var middle = ((room.Min + room.Max) / 2) - (((min + max - screen) / 2) * zoom);
            MainCamera.Framing = (middle / screen, zoom);
            (min, max) = (middle + ((min - (screen / 2)) * zoom), middle + ((max - (screen / 2)) * zoom));
        }
        TableOnScreen = (min, max);
        OnRefreshed?.Invoke();
    }

    protected override void OnCreated()
    {
        initialFOV = fittingFOV = MainCamera.FieldOfView;
        initialPose = (MainCamera.Transform.Position, MainCamera.Transform.Rotation);
        RefreshAspectRatio();
    }

    protected override void OnEnabled() => World.Display.Resized += RefreshAspectRatio;

    protected override void OnDisabled() => World.Display.Resized -= RefreshAspectRatio;

    /// <summary>The camera itself may be on its way, so this looks from where it will stand.</summary>
    private (Vector2 Min, Vector2 Max) FindTable(Vector2 screen)
    {
        float pixelsAtOne = screen.Y / 2 / MathF.Tan(fittingFOV * (MathF.PI / 360));
        var back = Quaternion.Conjugate(initialPose.Turn);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int corner = 0; corner < 8; corner++)
        {
            var side = new Vector3((corner & 1) - 0.5f, (corner >> 1 & 1) - 0.5f, (corner >> 2) - 0.5f);
            var seen = Vector3.Transform(Table.Center + (side * Table.Size) - initialPose.Place, back);
            var point = (screen / 2) + (new Vector2(seen.X, seen.Y) / seen.Z * pixelsAtOne);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return (min, max);
    }
}
