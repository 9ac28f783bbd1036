namespace Engine;

/// <summary>Sees to it that at most one of its toggles is on, and unless told otherwise, always one.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];
    private Toggle? turningOn;

    /// <summary>The one that is on can be switched off by clicking it again.</summary>
    public bool AllowsNone { get; set; }

    public Toggle? Chosen
    {
        get
        {
            foreach (var toggle in toggles)
            {
                if (toggle.IsOn) return toggle;
            }
            return null;
        }
    }

    internal void Add(Toggle toggle)
    {
        if (toggles.Contains(toggle)) return;
        if (toggle.IsOn) TurnOffOthers(toggle, tells: true);
        toggles.Add(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool MayTurnOff(Toggle toggle) => AllowsNone || turningOn is not null || !toggles.Contains(toggle);

    internal void TurnOffOthers(Toggle chosen, bool tells)
    {
        var before = turningOn;
        turningOn = chosen;
        // A listener may switch toggles or remove them.
        foreach (var toggle in toggles.ToArray())
        {
            if (toggle == chosen) continue;
            if (tells) toggle.IsOn = false;
            else toggle.SetQuietly(false);
        }
        turningOn = before;
    }
}
