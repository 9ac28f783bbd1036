using Engine;

namespace Game;

/// <summary>Its object is there during one phase of the clash. It follows the clash from its start on, also while switched off.</summary>
public abstract class ClashPhaseSwitch : Component
{
    [Inject] protected ClubClashMediumInfoRepStorage Storage { get; private set; } = null!;

    protected abstract bool IsItsPhase { get; }

    protected override void OnStarted()
    {
        Storage.OnChanged += Decide;
        Decide();
    }

    protected override void OnDestroyed() => Storage.OnChanged -= Decide;

    private void Decide() => SceneObject.Active = IsItsPhase;
}

/// <summary>While the player's club is in a battle.</summary>
public sealed class EnabledIfClubClashBattlePhaseNow : ClashPhaseSwitch
{
    protected override bool IsItsPhase => Storage.IsClientSideBattlePhaseNow;
}

/// <summary>While no club battles.</summary>
public sealed class EnabledIfClubClashServerSideWaitingPhaseNow : ClashPhaseSwitch
{
    /// <summary>Also while there is no clash at all.</summary>
    public bool AlsoAcceptClashFeatureDisabled { get; init; }

    protected override bool IsItsPhase =>
        Storage.IsServerSideWaitingPhaseNow || (AlsoAcceptClashFeatureDisabled && !Storage.ClashFeatureEnabledServerSide);
}
