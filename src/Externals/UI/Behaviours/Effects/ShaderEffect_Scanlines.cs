using Engine;

namespace Externals;

/// <summary>Lets lines run down the graphic on its object, as on an old screen.</summary>
public sealed class ShaderEffect_Scanlines : Component
{
    private readonly ScanLines lines = new();

    public float ScanlineIntensity { get; set; } = 1;

    /// <summary>In units; the gaps are as wide.</summary>
    public int ScanlineWidth { get; set; } = 1;

    /// <summary>In lines each second.</summary>
    public float Speed { get; set; }

    protected override void OnStarted() => GetComponent<Graphic>()!.Effect = lines;

    protected override void OnUpdated()
    {
        (lines.Strength, lines.Distance) = (ScanlineIntensity, 2 * Math.Max(1, ScanlineWidth));
        lines.Offset = (lines.Offset + (Speed * lines.Distance * World.Time.Delta)) % lines.Distance;
    }
}
