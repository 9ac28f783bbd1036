using System.Numerics;

namespace Engine;

/// <summary>How a sound fades with distance: as in nature, or evenly until nothing is left at the greatest distance.</summary>
public enum AudioRolloff { Logarithmic, Linear }

/// <summary>A sound may come from where its object is; the main camera hears it.</summary>
public sealed partial class AudioSource
{
    private float nearness = 1, side;

    /// <summary>0 sounds the same wherever the object is, 1 altogether from there.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Nearer than this, it gets no louder.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>Farther than this, it gets no softer.</summary>
    public float MaxDistance { get; set; } = 500;

    public AudioRolloff Rolloff { get; set; }

    /// <summary>Called in every frame in which it plays.</summary>
    internal void Locate()
    {
        (float Nearness, float Side) now = (1, 0);
        if (SpatialBlend > 0 && Camera.Main is { } ears)
        {
            var way = Transform.Position - ears.Transform.Position;
            float distance = Math.Clamp(way.Length(), MinDistance, MaxDistance);
            float loudness = Rolloff == AudioRolloff.Linear
                ? (MaxDistance - distance) / Math.Max(1e-6f, MaxDistance - MinDistance)
                : MinDistance / Math.Max(1e-6f, distance);
            float aside = Vector3.Dot(ears.Transform.Right, way) / Math.Max(1e-6f, way.Length());
            now = (float.Lerp(1, loudness, SpatialBlend), SpatialBlend * aside);
        }
        if (now == (nearness, side)) return;
        (nearness, side) = now;
        Apply();
    }
}
