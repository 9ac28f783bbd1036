using Engine;

namespace Externals;

/// <summary>Shows its object only while a feature is on, or only while it is off. The object itself must begin active.</summary>
public sealed class UIFeatureFlagObjectActiveness : FeatureFlagComponent
{
    public Mode When { get; init; }

    public enum Mode { ACTIVE_WHEN_FLAG_ENABLED = 0, ACTIVE_WHEN_FLAG_DISABLED = 1 }

    protected override void Apply(bool isEnabled) => SceneObject.Active = isEnabled == (When == Mode.ACTIVE_WHEN_FLAG_ENABLED);
}

/// <summary>Locks the controls of its object while a feature is off.</summary>
public sealed class UIFeatureFlagSetNonInteractive : FeatureFlagComponent
{
    protected override void Apply(bool isEnabled) => SceneObject.GetOrAddComponent<GroupAlpha>()!.Interactable = isEnabled;
}

/// <summary>Follows a feature flag: what it says at creation, and every override after that.</summary>
public abstract class FeatureFlagComponent : Component
{
    [Inject] private readonly FeatureFlagManager featureFlagManager = null!;

    /// <summary>The flag's name.</summary>
    public required string FeatureFlag { get; init; }

    protected override void OnCreated()
    {
        featureFlagManager.OnFeatureFlagsUpdated += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => featureFlagManager.OnFeatureFlagsUpdated -= Refresh;

    protected abstract void Apply(bool isEnabled);

    private void Refresh() => Apply(featureFlagManager.IsEnabled(FeatureFlag));
}
