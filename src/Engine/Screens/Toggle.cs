namespace Engine;

/// <summary>A switch: on or off. In a <see cref="ToggleGroup"/> only one is on.</summary>
public class Toggle : Button
{
    private bool isOn;
    private ToggleGroup? group;

    public event Action<bool>? ValueChanged;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tells: true);
    }

    /// <summary>Shown while the toggle is on.</summary>
    public SceneObject? Mark { get; set; }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group == value) return;
            group?.Remove(this);
            group = value;
            if (IsActive) group?.Add(this);
        }
    }

    /// <summary>Shows a value without telling anybody: for what mirrors a setting.</summary>
    public void SetQuietly(bool value) => Set(value, tells: false);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        group?.Add(this);
        ShowValue();
    }

    protected internal override void OnDisabled()
    {
        group?.Remove(this);
        base.OnDisabled();
    }

    protected override void OnClicked()
    {
        IsOn = !IsOn;
        base.OnClicked();
    }

    private void Set(bool value, bool tells)
    {
        if (isOn == value || (!value && group is { } strict && !strict.MayTurnOff(this))) return;
        isOn = value;
        ShowValue();
        if (value) group?.TurnOffOthers(this, tells);
        if (tells) ValueChanged?.Invoke(value);
    }

    /// <summary>Brings the look in line with the value.</summary>
    protected virtual void ShowValue()
    {
        if (Mark is { } mark) mark.Active = isOn;
    }
}
