/*
 * Shows one reward of one level and keeps its look in step with whether it can be claimed. Build
 * makes the tree once and must come before Set, which fills the rewardView and the marks made
 * there. BattlePassLevelView calls Set again on each refresh; helper decides the state, and
 * wasClaimable carries the last answer over so that the pulse starts and stops only on a change.
 * Taps on the button and on the card both end in the onClick that Set stored last.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One reward of a level, and whether it is locked, waiting or taken.</summary>
public sealed class BattlePassItemView : ZuvoBehaviour
{
    private const float PulseInterval = 4, ButtonWidth = 122, Inset = 8;

    [Inject] private readonly BattlePassHelper helper = null!;
    private readonly GlazedButton claimButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };
    private readonly Button tapArea = new() { TakesFocus = false };
    private readonly Panel ground = new() { Radius = Theme.WellRadius };
    private readonly GroupAlpha rewardFade = new();
    /// <summary>
    /// Set starts it with an offset of -0.3 for each level, wrapped by PulseInterval: level 0 gives
    /// -0.3, level 4 gives -1.5, and level 13 gives -4.2 % 4 = -0.2.
    /// </summary>
    private readonly PulseScale pulseScale = new() { PlayOnAwake = false };
    private RewardView rewardView = null!;
    private ScreenObject lockMark = null!, claimedMark = null!, questionMark = null!;
    private Action? onClick;
    private bool wasClaimable;
    private int side;

    /// <summary>Where a hand points.</summary>
    public RectTransform ButtonShadow => claimButton.Rect;

    /// <summary>Where the reward sets out.</summary>
    public RectTransform Source => Rect;

    /// <summary>An item that can't be claimed can still be looked at.</summary>
    public Action? OverrideCantClaimClick => rewardView.DefaultClickHandle;

    /// <param name="side">Where its button stands: -1 is left.</param>
    public ScreenObject Build(string name, float size, int side)
    {
        var reward = RewardViewLook.Compact(takesClicks: false);
        rewardView = reward.GetComponent<RewardView>()!;
        this.side = side;
        reward.Rect.Stretch(Inset, 10, Inset, 4);
        reward.Rect.Hub = At.Center;
        reward.AddComponent(rewardFade);
        reward.AddComponent(pulseScale);
        return new ScreenObject(name)
        {
            Components = [this, ground, tapArea],
            Children =
            [
                reward,
                questionMark = Mark("Secret", Things.Mystery).Placed(At.Center, 0, 0, size * 0.7f, size * 0.7f),
                lockMark = Mark("Lock", SeaChart.Padlock).Placed(At.TopRight, 10, 8, 36, 36),
                claimedMark = Mark("Claimed", StageMark.Tick).Placed(At.TopRight, 10, 8, 36, 36),
                new ScreenObject($"Claim{name}")
                {
                    Place = (side < 0 ? At.Left : At.Right, -side * 12, 0, ButtonWidth, 52), Components = [claimButton],
                },
            ],
        };
    }

    public void Set(int levelNumber, bool isPremium, Action onClaimClick)
    {
        bool canClaim = helper.CanClaim(levelNumber, isPremium, out var reward, out var reason);
        bool isClaimed = helper.IsClaimed(levelNumber, isPremium);
        // Kept in a field because OnStarted adds its handlers once; a refresh replaces the action
        // instead of adding a second one.
        onClick = onClaimClick;
        // Goes before MakeRoom, which asks rewardView whether this reward displays text.
        rewardView.Set(reward);
        MakeRoom(canClaim);
        (claimButton.SceneObject.Active, ground.IsHighlighted) = (canClaim, canClaim);
        (claimedMark.Active, rewardFade.Alpha) = (isClaimed, isClaimed ? 0.45f : 1);
        // Goes by the ticket alone, so it stays on a paid reward whose level is reached, and goes
        // when the pass is bought.
        lockMark.Active = isPremium && !helper.DidBuyPass();
        questionMark.Active = !canClaim && reason == CantClaimReason.BOOST_NOT_PURCHASED;

        // Neighbours beat out of step.
        if (canClaim && !wasClaimable) pulseScale.Set(PulseInterval, (levelNumber + 1) * -0.3f % PulseInterval, 1.2f, doublePulse: true);
        if (!canClaim && wasClaimable) pulseScale.StopPulse();
        wasClaimable = canClaim;
    }

    protected override void OnStarted()
    {
        claimButton.Clicked += () => onClick?.Invoke();
        tapArea.Clicked += () => onClick?.Invoke();
        tapArea.AddClickSound();
    }

    private static ScreenObject Mark(string name, Thing thing) => new(name)
    {
        Active = false, Components = [new ThingGraphic { Thing = thing }],
    };

    /// <summary>The button takes the outer half of the card. Without a number the thing takes the number's room too.</summary>
    private void MakeRoom(bool hasButton)
    {
        float beside = hasButton ? ButtonWidth : Inset;
        // For the free card, side -1, reading from the left gives left 122 and right 8. Reading
        // from the right swaps them, and the paid card is the mirror of both.
        var (left, right) = side < 0 != Reading.IsFromRight ? (beside, Inset) : (Inset, beside);
        rewardView.Rect.Stretch(left, 10, right, rewardView.IsDisplayingText ? 4 : -18);
    }
}
