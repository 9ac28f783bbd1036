namespace Engine;

/// <summary>Fades a whole subtree, and may close it to the pointer.</summary>
public sealed class GroupAlpha : Component
{
    /// <summary>Below this alpha, nothing can be seen.</summary>
    internal const float Gone = 0.002f;

    private float alpha = 1;
    private bool interactable = true, ignoresParents;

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

    /// <summary>False switches off all controls of the subtree; they still catch the pointer.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            TellControls();
        }
    }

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

    /// <summary>What has faded away does not stand in the way either.</summary>
    internal bool TakesPointer => BlocksPointer && alpha > Gone;

    /// <summary>Whether the pointer reaches what stands here, as far as the groups around it have a say.</summary>
    internal static bool AllTakePointer(Transform? at)
    {
        for (; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<GroupAlpha>() is not { IsActive: true } group) continue;
            if (!group.TakesPointer) return false;
            if (group.IgnoresParents) return true;
        }
        return true;
    }

    protected internal override void OnEnabled()
    {
        Invalidate();
        if (!interactable) TellControls();
    }

    protected internal override void OnDisabled()
    {
        Invalidate();
        if (!interactable) TellControls();
    }

    private void TellControls()
    {
        if (!HasOwner) return;
        foreach (var control in SceneObject.GetComponentsInChildren<Selectable>()) control.Refresh();
    }

    private void Invalidate()
    {
        if (HasOwner) SceneObject.World?.Invalidate();
    }
}
