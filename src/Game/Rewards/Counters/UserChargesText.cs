/*
 * Shows the player's total charges and plays the sounds of charge flights. Follow copies the total
 * from the manager, once on creation and again at either of its two events, until the counter is
 * destroyed.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The counter of the charges that the player may spend.</summary>
public class UserChargesText : EarningTarget
{
    [Inject] private readonly EarningKinds earningKinds = null!;
    [Inject] private readonly EarningSounds earningSounds = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;

    public override EarningKind EarningKind => earningKinds.Charges;

    public override void OnAnimationStart(bool playSounds)
    {
        base.OnAnimationStart(playSounds);
        if (playSounds) earningSounds.AudioChargeSpawn.Play();
    }

    public override void OnParticleHit(bool accepted, bool playSounds)
    {
        // A piece may be turned away, as charges have a limit, so accepted chooses between two
        // sounds. Nothing is counted here: the amount changes only through Follow.
        if (playSounds) (accepted ? earningSounds.AudioChargeEarned : earningSounds.AudioChargeRejected).Play();
    }

    protected override void OnCreated()
    {
        chargesManager.OnChargesChange += Follow;
        chargesManager.OnChargesReported += Follow;
        // The events tell only of later changes, so the first amount has to be fetched.
        Follow();
    }

    protected override void OnDestroyed()
    {
        chargesManager.OnChargesChange -= Follow;
        chargesManager.OnChargesReported -= Follow;
    }

    private void Follow() => Currency = chargesManager.TotalCharges;
}
