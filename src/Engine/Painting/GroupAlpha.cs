namespace Engine;

/// <summary>Fades a whole subtree, and may close it to the pointer.</summary>
public sealed class GroupAlpha : Component
{
    private float alpha = 1;
    private bool ignoresParents;

    public float Alpha
    {
        get => alpha;
        set
        {
            if (alpha == value) return;
            alpha = value;
            Invalidate();
        }
    }

    /// <summary>Nothing in the subtree can be used; what lies below it gets the pointer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>False lets the pointer through the whole subtree.</summary>
    public bool BlocksPointer { get; set; } = true;

    /// <summary>Starts afresh: groups further up have no effect here.</summary>
    public bool IgnoresParents
    {
        get => ignoresParents;
        set
        {
            if (ignoresParents == value) return;
            ignoresParents = value;
            Invalidate();
        }
    }

    protected internal override void OnEnabled() => Invalidate();

    protected internal override void OnDisabled() => Invalidate();

    private void Invalidate()
    {
        if (HasOwner) SceneObject.World?.Invalidate();
    }
}
