namespace Engine;

/// <summary>A graphic made of materials. It shows itself in their plain colours at once, and properly when they have grown.</summary>
public abstract class GrownGraphic : Graphic
{
    protected abstract IReadOnlyList<Material> Materials { get; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (!AreReady()) StartRoutine(AwaitMaterials());
    }

    private IEnumerator<Wait> AwaitMaterials()
    {
        foreach (var material in Materials) material.Prepare();
        yield return Wait.Until(AreReady);
        Repaint();
    }

    private bool AreReady() => Materials.All(static material => material.IsReady);
}
