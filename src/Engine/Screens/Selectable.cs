namespace Engine;

public enum ControlState { Normal, Hover, Pressed, Selected, Disabled }

/// <summary>
/// A control: something the pointer and the keyboard can reach. It knows its state and tells when that changes; how it
/// looks is for others to say.
/// </summary>
public class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerLeave, ISelectable, IPointerShape
{
    private bool interactable = true;
    private bool showedFocus, isKeyPressed;

    /// <summary>The state, or whether the focus shows, changed.</summary>
    public event Action<Selectable>? StateChanged;

    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            Refresh();
        }
    }

    /// <summary>False for controls that the Tab and arrow keys pass over.</summary>
    public bool TakesFocus { get; set; } = true;

    /// <summary>It gives up or deletes something. The keys begin at another control, if there is one.</summary>
    public virtual bool IsLoss => false;

    /// <summary>Shown only while the player steers by keyboard and is here.</summary>
    public SceneObject? FocusMark { get; set; }

    public ControlState State { get; private set; }

    public bool IsHovered { get; private set; }

    public bool IsPressed { get; private set; }

    public bool IsSelected => World.Input.Selected == SceneObject;

    public bool ShowsFocus => IsSelected && World.Input.ShowsFocus;

    /// <summary>Runs, and is switched on, like all groups it stands in.</summary>
    public bool IsUsable => IsActive && IsSwitchedOn;

    public virtual PointerShape PointerShape => IsUsable ? PointerShape.Hand : PointerShape.Arrow;

    private bool IsSwitchedOn
    {
        get
        {
            if (!interactable) return false;
            for (var at = SceneObject; at is not null; at = at.Parent)
            {
                if (at.GetComponent<GroupAlpha>() is not { IsActive: true } group) continue;
                if (!group.Interactable) return false;
                if (group.IgnoresParents) return true;
            }
            return true;
        }
    }

    private protected bool IsKeyPressed
    {
        get => isKeyPressed;
        set
        {
            isKeyPressed = value;
            Refresh();
        }
    }

    public void Select() => World.Input.Select(SceneObject);

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsUsable) return;
        Select();
        IsPressed = true;
        Refresh();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (e.Button != PointerButton.Left) return;
        IsPressed = false;
        Refresh();
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        IsHovered = true;
        Refresh();
    }

    public virtual void OnPointerLeave(PointerEvent e)
    {
        IsHovered = false;
        Refresh();
    }

    public virtual void OnSelected()
    {
        Refresh();
        if (!ShowsFocus) return;
        // Who steers by keyboard may come to what a list doesn't show at present.
        for (var list = ListAround(SceneObject); list is not null; list = ListAround(list.SceneObject)) list.Reveal(Rect);
    }

    public virtual void OnDeselected() => Refresh();

    protected internal override void OnEnabled()
    {
        World.Input.Focus.Add(this);
        if (FocusMark is { } mark) mark.Active = ShowsFocus;
        Refresh();
    }

    protected internal override void OnDisabled()
    {
        World.Input.Focus.Remove(this);
        IsHovered = IsPressed = false;
        if (IsSelected) World.Input.Select(null);
        Refresh();
    }

    /// <summary>The state changed in a way the control can't know of by itself.</summary>
    protected internal void Refresh()
    {
        if (!IsCreated) return;
        var state = CurrentState();
        bool showsFocus = ShowsFocus;
        if (state == State && showsFocus == showedFocus) return;
        State = state;
        showedFocus = showsFocus;
        if (FocusMark is { } mark) mark.Active = showsFocus;
        OnStateChanged();
        StateChanged?.Invoke(this);
    }

    /// <summary>Before <see cref="StateChanged"/> is raised.</summary>
    protected virtual void OnStateChanged() { }

    private static ScrollView? ListAround(SceneObject thing) => thing.Parent?.GetComponentInParent<ScrollView>();

    private ControlState CurrentState()
    {
        if (!IsSwitchedOn) return ControlState.Disabled;
        if (isKeyPressed || (IsPressed && IsHovered)) return ControlState.Pressed;
        if (IsHovered) return ControlState.Hover;
        return IsSelected ? ControlState.Selected : ControlState.Normal;
    }
}
