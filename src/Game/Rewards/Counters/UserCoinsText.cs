/*
 * Shows the player's coins, plays the sounds of coin flights and turns the coin's picture now and
 * then. Follow reads the amount on creation and whenever the user's data or stats change.
 * SpinLater starts on creation too, and then keeps itself going.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The counter of the player's coins.</summary>
public sealed class UserCoinsText : EarningTarget
{
    private const int ShortestRest = 10, LongestRest = 19;
    private const float SpinSeconds = 3;

    [Inject] private readonly EarningKinds earningKinds = null!;
    [Inject] private readonly EarningSounds earningSounds = null!;
    [Inject] private readonly UserRepStorage userRepresentation = null!;

    /// <summary>Turns round once in a while.</summary>
    public RectTransform? CoinImage { get; init; }

    public override EarningKind EarningKind => earningKinds.Coins;

    public override void OnAnimationStart(bool playSounds)
    {
        base.OnAnimationStart(playSounds);
        if (playSounds) earningSounds.AudioCoinSpawn.Play();
    }

    public override void OnTargetScaled(bool playSounds)
    {
        if (playSounds) earningSounds.AudioCoinHitBar.Play();
    }

    protected override void OnCreated()
    {
        userRepresentation.OnUserRepChanged += Follow;
        userRepresentation.OnUserStatsChanged += Follow;
        Follow();
        SpinLater();
    }

    protected override void OnDestroyed()
    {
        userRepresentation.OnUserRepChanged -= Follow;
        userRepresentation.OnUserStatsChanged -= Follow;
    }

    private void Follow()
    {
        // While there is no user data, the counter keeps the amount it had.
        if (userRepresentation.UserRepData is { } user) Currency = user.Coins;
    }

    /// <summary>
    /// Each turn calls this again when it completes, so every rest gets a new random length.
    /// Without a picture the chain never starts.
    /// </summary>
    private void SpinLater()
    {
        if (CoinImage is null) return;
        // The last turn ended at 360 degrees. Back at 0 the coin looks the same, but has a full
        // turn ahead of it again.
        CoinImage.LocalEulerAngles = default;
        CoinImage.SpinTo(new(0, 0, 360), SpinSeconds).Delay(SharedRandom.Range(ShortestRest, LongestRest + 1)).OnComplete(SpinLater);
    }
}
