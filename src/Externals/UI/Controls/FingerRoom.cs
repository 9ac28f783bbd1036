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
}
