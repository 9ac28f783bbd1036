using System.Numerics;
using SkiaSharp;

namespace Engine;

internal static class Projection
{
    /// <summary>A painted sheet shifts by less than this over its whole size: perspective and rounding errors don't show.</summary>
    private const float Unseen = 0.02f;

    /// <summary>Where a sheet's painted points (y down from its upper left corner) fall on the window.</summary>
    /// <param name="toWindow">From the sheet's own space, in which it lies across the z axis, to the window.</param>
    /// <param name="size">Of the sheet, in units of space.</param>
    /// <returns>False when a part of it is too near to be shown.</returns>
    public static bool TryFlatten(in Matrix4x4 toWindow, Vector2 size, float near, out SKMatrix toPixels)
    {
        toPixels = default;
        var m = toWindow;
        const float unit = 1 / SpaceSheet.Density;
        var right = new Vector4(m.M11, m.M12, m.M13, m.M14) * unit;
        var down = new Vector4(m.M21, m.M22, m.M23, m.M24) * -unit;
        var painted = size * SpaceSheet.Density;
        var corner = new Vector4(m.M41, m.M42, m.M43, m.M44) - (right * painted.X / 2) - (down * painted.Y / 2);
        float nearest = corner.Z + Math.Min(0, right.Z * painted.X) + Math.Min(0, down.Z * painted.Y);
        if (nearest < near || corner.W <= 0) return false;

        (right, down, corner) = (right / corner.W, down / corner.W, corner / corner.W);
        var window = new Vector2(corner.X, corner.Y);
        // How far a corner would move if the sheet were seen as if it lay straight before the camera.
        float bend = (Math.Abs(right.W * painted.X) + Math.Abs(down.W * painted.Y)) * (window.Length() + painted.Length());
        if (bend < Unseen)
        {
            // Kept pictures are only copied when nothing but their place changes, so rounding errors must not count.
            toPixels = new SKMatrix(Even(right.X), Even(down.X), corner.X, Even(right.Y), Even(down.Y), corner.Y, 0, 0, 1);
            return true;
        }
        toPixels = new SKMatrix(right.X, down.X, corner.X, right.Y, down.Y, corner.Y, right.W, down.W, 1);
        return true;
    }

    /// <summary>How a short way through space is seen from the place at which it begins, in pixels.</summary>
    /// <param name="toWindow">From the world to the window.</param>
    /// <param name="from">The place, on the window already.</param>
    /// <param name="way">In the world.</param>
    public static Vector2 Along(in Matrix4x4 toWindow, Vector4 from, Vector3 way)
    {
        var step = Vector4.Transform(new Vector4(way, 0), toWindow);
        return (new Vector2(step.X, step.Y) - (new Vector2(from.X, from.Y) * (step.W / from.W))) / from.W;
    }

    private static float Even(float value) => MathF.Round(value * 8192) / 8192;
}
