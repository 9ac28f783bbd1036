using Engine;
using SkiaSharp;

namespace Game;

/// <summary>A trophy that turns by itself, and under the pointer. Of several such views only the one enabled last does.</summary>
public sealed class TrophyRenderUI : Graphic, IPointerDown, IPointerUp, IDrag
{
    private const float DegreesPerPixel = -0.6f;

    [Inject] private readonly TrophyRenderManager trophyRenderManager = null!;
    private Trophy? trophy;

    public TrophyRotator Rotator { get; } = new();

    protected override bool IsCached => false;

    public void SetTrophyId(string? trophyId) => ChangeContent(ref trophy, trophyRenderManager.Get(trophyId));

    public void OnPointerDown(PointerEvent e) => Rotator.RotateStart();

    public void OnDrag(PointerEvent e) => Rotator.Rotate(DegreesPerPixel * e.Delta.X);

    public void OnPointerUp(PointerEvent e) => Rotator.RotateEnd();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        trophyRenderManager.ActiveRenderers.Add(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        trophyRenderManager.ActiveRenderers.Remove(this);
        Rotator.RotateEnd();
    }

    protected override void OnUpdated()
    {
        if (trophy is not null && trophyRenderManager.ActiveRenderers[^1] == this && Rotator.Step(World.Time.Delta)) Invalidate();
    }

    protected override void Paint(SKCanvas canvas, SKSize size) => trophy?.Paint(canvas, size, Rotator.Angle);
}

/// <summary>The angle of a trophy, in degrees. It follows where it was turned to, at a limited speed.</summary>
public sealed class TrophyRotator
{
    /// <summary>Degrees in a second.</summary>
    private const float IdleRotateSpeed = 40, RotationMaxDelta = 720;

    private float target;
    private bool idle = true;

    public float Angle { get; private set; }

    public void RotateStart() => idle = false;

    public void RotateEnd() => idle = true;

    public void Rotate(float degrees) => target += degrees;

    /// <summary>False when it stands still.</summary>
    internal bool Step(float seconds)
    {
        if (idle) target += IdleRotateSpeed * seconds;
        float turn = Math.Clamp(target - Angle, -RotationMaxDelta * seconds, RotationMaxDelta * seconds);
        Angle += turn;
        return turn != 0;
    }
}
