using Engine;

namespace Externals;

/// <summary>A spare counter, which comes into view where the usual one is covered or missing.</summary>
public abstract class EarningDefaultTarget : ZuvoBehaviour
{
    private EarningAnimatorManager? earningAnimatorManager;

    public event Action? Shown;

    public required EarningTarget Target { get; init; }

    /// <summary>In view, or on its way there.</summary>
    internal bool IsWanted { get; private set; }

    public void Show(Action? complete = null)
    {
        IsWanted = true;
        ShowAnimation(() =>
        {
            Shown?.Invoke();
            complete?.Invoke();
        });
    }

    public void Hide(Action? complete = null)
    {
        IsWanted = false;
        HideAnimation(complete);
    }

    protected abstract void ShowAnimation(Action? shown);

    protected abstract void HideAnimation(Action? hidden);

    protected override void OnDestroyed() => earningAnimatorManager?.RemoveDefaultTarget(this);

    /// <summary>Not when it wakes: it sleeps until it is needed.</summary>
    [Inject]
    private void Injected(EarningAnimatorManager manager)
    {
        earningAnimatorManager = manager;
        manager.AddDefaultTarget(this);
    }
}
