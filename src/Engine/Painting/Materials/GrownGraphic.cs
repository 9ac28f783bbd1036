namespace Engine;

/// <summary>
/// A graphic made of materials, or of pictures that take long. It shows itself plainly at once, and properly when they are
/// ready.
/// </summary>
public abstract class GrownGraphic : Graphic
{
    /// <summary>What it is made of is ready.</summary>
    public bool IsGrown => Materials.All(static material => material.IsReady);

    /// <summary>It still shows itself plainly.</summary>
    public bool IsGrowing { get; private set; }

    protected abstract IReadOnlyList<IPrepared> Materials { get; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Grow();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        IsGrowing = false;
    }

    /// <summary>For those whose materials have changed.</summary>
    protected void Grow()
    {
        if (!HasOwner || !IsActive || IsGrown) return;
        IsGrowing = true;
        StartRoutine(AwaitMaterials());
    }

    /// <summary>What was missing is there: only for those who had to wait.</summary>
    protected virtual void OnGrown() { }

    private IEnumerator<Wait> AwaitMaterials()
    {
        foreach (var material in Materials) material.Prepare();
        yield return Wait.Until(() => IsGrown);
        yield return Wait.For(PaintAside());
        Repaint();
        IsGrowing = false;
        OnGrown();
    }
}
