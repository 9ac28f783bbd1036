/*
 * Hands its fit modes and a minimum size to a SizeFitter on the same object, then reports the
 * layout as changed. SetDirty does this on enabling and whenever MinSizeAreaRect is reshaped;
 * setting a fit mode alone passes nothing on.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Makes a rectangle as large as its content asks, but never smaller than some other rectangle.</summary>
public sealed class ContentSizeFitterZuvo : Component
{
    private SizeFitter? fitter;

    public RectTransform? MinSizeAreaRect { get; set; }

    public FitMode HorizontalFit { get; set; }

    public FitMode VerticalFit { get; set; }

    /// <summary>Something changed that the layout can't know of.</summary>
    public void SetDirty()
    {
        // What is skipped while inactive is made up for by OnEnabled, which ends in SetDirty.
        if (!IsActive || fitter is null) return;
        fitter.Width = HorizontalFit;
        fitter.Height = VerticalFit;
        // Without a rectangle the minimum is zero.
        fitter.MinSize = MinSizeAreaRect.OrNull()?.Size ?? Vector2.Zero;
        Layouts.Changed(Rect);
    }

    protected override void OnEnabled()
    {
        fitter ??= SceneObject.GetOrAddComponent<SizeFitter>()!;
        fitter.HeightFitted += LogHeight;
        fitter.Enabled = true;
        MinSizeAreaRect?.Reshaped += SetDirty;
        SetDirty();
    }

    /// <summary>
    /// Takes back both handlers, which the next enabling would otherwise add a second time.
    /// </summary>
    protected override void OnDisabled()
    {
        fitter?.Enabled = false;
        fitter?.HeightFitted -= LogHeight;
        MinSizeAreaRect?.Reshaped -= SetDirty;
    }

    private void LogHeight(float height) =>
        LogUtil.Log("SetLayoutVertical: {0} - {1}", args: [height, MinSizeAreaRect.OrNull()?.Height]);
}
