/*
 * Carries points from a finished spin to the frenzy's bar and then presents what a full bar has
 * won. The event's claims only store the dice id or the coins; the visible wheel's OnRewardsShown
 * starts the flight in AnimateEarning, and PresentPrize follows after a short delay. A change of
 * wheel resets the prize, updates the bar and moves the subscription to the new wheel. Initialize
 * must run first, since it supplies the display and records where the dice belong.
 */
using System.Numerics;
using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>After each spin its points fly to the frenzy's bar. A full bar presents its dice, or lets its coins fly.</summary>
public sealed class SpinningFrenzyPointsEarning : ZuvoBehaviour
{
    private const float BeforePrize = 0.4f, SlideSeconds = 0.35f, SlideWay = 750, ParkedScale = 2.7f;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly CurrentVisisbleWheelProvider visibleWheel = null!;
    [Inject] private readonly SpinningFrenzyEvent frenzy = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ICollectableManager diceManager = null!;
    private SpinningFrenzyPointsDisplay targetDisplay = null!;
    private GenericRewardWheel? currentWheel;
    /// <summary>
    /// The die's place beside the bar, recorded before any tween moves it; the next prize returns
    /// there.
    /// </summary>
    private Vector2 diceEarnedSourcePos;
    /// <summary>
    /// The id is 0 while no dice wait to be presented. The points are those last handed to a flight
    /// or to the bar.
    /// </summary>
    private int unlockedDiceId, lastKnownPoints;
    private long earnedCoins;
    /// <summary>
    /// True from the start of the dice's animation until the reset, so a change of wheel in
    /// mid-flight also puts them back.
    /// </summary>
    private bool movedDiceToTargetPos;

    /// <summary>Where the points fly; it pulses as they arrive.</summary>
    public required RectTransform Target { get; init; }

    public required RectTransform DiceMovable { get; init; }

    /// <summary>Stands for the dice until they are won.</summary>
    public required SceneObject DefaultDice { get; init; }

    public required DiceImage EarnedDice { get; init; }

    public required GroupAlpha DiceGlowFade { get; init; }

    public required SceneObject DiceEarnedFireworks { get; init; }

    public required Vector2 DiceEarnedTargetPos { get; set; }

    public required RectTransform CoinsReward { get; init; }

    public required Label CoinsRewardText { get; init; }

    public bool HasUnclaimedDice => unlockedDiceId > 0;

    public bool HasUnclaimedCoins => earnedCoins > 0;

    /// <summary>
    /// Without a user state this equals lastKnownPoints, so AnimateEarning sees no gain.
    /// </summary>
    private int Points => frenzy.UserState?.Points ?? lastKnownPoints;

    /// <summary>
    /// Meant to be called once: a second call would subscribe the handlers twice and could record a
    /// moved die as its source.
    /// </summary>
    public void Initialize(SpinningFrenzyPointsDisplay display)
    {
        (targetDisplay, lastKnownPoints, diceEarnedSourcePos) = (display, Points, DiceMovable.AnchoredPosition);
        frenzy.OnDiceClaimed += KeepDice;
        frenzy.OnCoinsClaimed += KeepCoins;
        visibleWheel.OnWheelChanged += OnWheelChanged;
        // OnWheelChanged tells of later wheels, so the present one is followed here.
        Follow(visibleWheel.Get());
        ShowDiceOrCoins();
        CoinsRewardText.Text = GameUtil.FormatChips(frenzy.EventInfo!.CoinsIfAllDiceUnlocked);
    }

    public void ShowDiceOrCoins()
    {
        // Only whether locked dice remain matters here, not which. Once there are none, the coins
        // take the prize's place.
        bool lacksDice = diceManager.TryFindFirstLockedId_PreferLowTier(out _);
        (DiceMovable.SceneObject.Active, CoinsReward.SceneObject.Active) = (lacksDice, !lacksDice);
    }

    public void AnimateEarning(RectTransform source)
    {
        // The points can't tell: what is carried over may be as much as there was before.
        bool hasFilled = HasUnclaimedDice || HasUnclaimedCoins;
        // With a maximum of 100, a player at 40 who gains 100 is at 40 again; the stored prize is
        // what lets the flight run.
        if (!hasFilled && Points == lastKnownPoints) return;
        // A filled bar is shown full first. What was carried over appears at the next change of
        // wheel or the next flight.
        int shown = hasFilled ? frenzy.EventInfo!.MaxPoints : Points;
        lastKnownPoints = Points;
        // Counted from this call, not from the arrival of the particles.
        if (hasFilled) RunAfter(BeforePrize, PresentPrize);
        var flight = container.Create(animations.XpAnimation);
        flight.Set(RectTransformUtils.GetRectCenterScreenPosition(source), RectTransformUtils.GetRectCenterScreenPosition(Target), Target);
        // The bar moves with the first hit, and by then shows the value chosen above, even if
        // Points has changed since.
        flight.OnFirstParticleHit += SafeClosure(() => targetDisplay.SetPoints(shown));
        flight.OnLastParticleHit += flight.SceneObject.Destroy;
    }

    public void AnimateEarnedCoins(long coins) =>
        claims.Begin(this, Counters.Coins).FlyCoins(coins, CoinsReward, animations.SmallCircleCoinsAnimation);

    public void AnimateEarnedDice(int diceId)
    {
        movedDiceToTargetPos = DiceEarnedFireworks.Active = true;
        // Stops running tweens of this component, which would otherwise pull at the same die.
        Tweens.Kill(this);
        // The die shrinks to nothing, is swapped for the won dice while unseen, and grows back. It
        // then moves to its parking place as it swells to 2.7, and the glow follows: 1.25 seconds
        // in all.
        Tweens.Sequence().For(this)
            .Append(DiceMovable.ScaleTo(0, 0.2f).Ease(Ease.OutSine))
            .Call(() =>
            {
                (DefaultDice.Active, EarnedDice.SceneObject.Active) = (false, true);
                EarnedDice.Set(diceId);
                GameSounds.Named("RewardRises").Play();
            })
            .Append(DiceMovable.ScaleTo(1, 0.2f).Ease(Ease.InSine))
            .Interval(0.2f)
            .Append(DiceMovable.AnchorTo(DiceEarnedTargetPos, 0.3f).Ease(Ease.OutSine))
            .Join(DiceMovable.ScaleTo(ParkedScale, 0.3f).Ease(Ease.OutSine))
            .Append(DiceGlowFade.FadeTo(1, SlideSeconds).Ease(Ease.OutSine));
    }

    /// <summary>Won dice slide out to the right, and the next prize comes in from there.</summary>
    public void BringDiceAnimationsBackToDefault()
    {
        // Catches up with the true count, carried-over points included, so these don't fly later.
        targetDisplay.SetPoints(lastKnownPoints = Points);
        if (!movedDiceToTargetPos) return;
        movedDiceToTargetPos = DiceEarnedFireworks.Active = false;
        var way = new Vector2(SlideWay, 0);
        Tweens.Kill(this);
        // The swap back happens 750 to the right, where scale and place are reset. From a source
        // at x = -84 the next prize starts at 666 and slides left.
        Tweens.Sequence().For(this)
            .Append(DiceMovable.AnchorTo(DiceEarnedTargetPos + way, SlideSeconds).Ease(Ease.OutSine))
            .Join(DiceGlowFade.FadeTo(0, SlideSeconds).Ease(Ease.OutSine))
            .Call(() =>
            {
                (DiceMovable.LocalScale, DiceMovable.AnchoredPosition) = (Vector3.One, diceEarnedSourcePos + way);
                (DefaultDice.Active, EarnedDice.SceneObject.Active) = (true, false);
            })
            .Append(DiceMovable.AnchorTo(diceEarnedSourcePos, SlideSeconds).Ease(Ease.OutSine));
    }

    /// <summary>
    /// Also right if Initialize never ran, since removing a handler that isn't there does nothing.
    /// </summary>
    protected override void OnDestroyed()
    {
        frenzy.OnDiceClaimed -= KeepDice;
        frenzy.OnCoinsClaimed -= KeepCoins;
        visibleWheel.OnWheelChanged -= OnWheelChanged;
    }

    private void KeepDice(int diceId) => unlockedDiceId = diceId;

    private void KeepCoins(long coins) => earnedCoins = coins;

    private void PresentPrize()
    {
        // Coins go first if both are stored. Both are cleared afterwards, or the next spin would
        // count as having filled the bar again.
        if (HasUnclaimedCoins) AnimateEarnedCoins(earnedCoins);
        else if (HasUnclaimedDice) AnimateEarnedDice(unlockedDiceId);
        (earnedCoins, unlockedDiceId) = (0, 0);
    }

    private void OnWheelChanged(GenericRewardWheel? wheel)
    {
        // With no wheel in sight, the old one stays followed and the prize stays as it is.
        if (wheel is null) return;
        ShowDiceOrCoins();
        BringDiceAnimationsBackToDefault();
        Follow(wheel);
    }

    private void Follow(GenericRewardWheel? wheel)
    {
        // Unsubscribing first keeps it to one handler, even if the same wheel is told twice.
        currentWheel?.OnRewardsShown -= OnRewardsShown;
        currentWheel = wheel;
        currentWheel?.OnRewardsShown += OnRewardsShown;
    }

    private void OnRewardsShown() => AnimateEarning(currentWheel!.SpinningFrenzySource);
}
