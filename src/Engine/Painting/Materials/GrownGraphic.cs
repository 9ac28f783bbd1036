namespace Engine;

/// <summary>
/// A graphic made of materials, or of pictures that take long. It shows itself plainly at once, and properly when they are
/// ready.
/// </summary>
public abstract class GrownGraphic : Graphic
{
    protected abstract IReadOnlyList<IPrepared> Materials { get; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (!AreReady()) StartRoutine(AwaitMaterials());
    }

    /// <summary>What was missing is there: only for those who had to wait.</summary>
    protected virtual void OnGrown() { }

    private IEnumerator<Wait> AwaitMaterials()
    {
        foreach (var material in Materials) material.Prepare();
        yield return Wait.Until(AreReady);
        Repaint();
        OnGrown();
    }

    private bool AreReady() => Materials.All(static material => material.IsReady);
}
