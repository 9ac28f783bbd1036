using Engine;

namespace Externals;

/// <summary>Lets a small control be pressed with a finger: whatever lies so near to it counts as on it.</summary>
public static class FingerRoom
{
    /// <summary>In units; what is shown smaller still has room enough.</summary>
    private const float Least = 53;

    public static ScreenObject Around(float width, float height) => new("FingerRoom")
    {
        Fill = new(MathF.Min(0, (width - Least) / 2), MathF.Min(0, (height - Least) / 2)), Components = [new Painted { Live = true }],
    };

    /// <summary>For a button that has nothing close beside it, as in a corner: however small its screen is shown, a finger finds it.</summary>
    public static ScreenObject InTheOpen(float size)
    {
        var room = Around(size, size);
        room.AddComponent(new Growing(size));
        return room;
    }

    private sealed class Growing(float size) : Component
    {
        /// <summary>In points of the desktop.</summary>
        private const float Finger = 40;

        private ScreenCanvas? canvas;

        protected override void OnEnabled()
        {
            canvas = SceneObject.GetComponentInParent<ScreenCanvas>();
            canvas?.Rect.Reshaped += Fit;
            Fit();
        }

        protected override void OnDisabled() => canvas?.Rect.Reshaped -= Fit;

        private void Fit()
        {
            if (canvas is null) return;
            float edge = MathF.Min(0, (size - MathF.Max(Least, Finger * World.Display.Density / canvas.PixelsPerUnit)) / 2);
            if (Rect.OffsetMin.X != edge) Rect.Stretch(edge, edge, edge, edge);
        }
    }
}
