using DataMainServer.ClaimableReward;
using Engine;

namespace Game;

/// <summary>Shows a reward, and can fly it home.</summary>
public abstract class RewardViewBase : Component
{
    /// <summary>An amount stands with it.</summary>
    public abstract bool IsDisplayingText { get; }

    public abstract void Set(Reward reward);

    public abstract bool CanAnimateEarning();

    /// <summary>Flies one part: the trophy, else the coins, else the charges. Without any, the callback runs at once.</summary>
    public abstract void AnimateEarningOfReward(Action? onDone);
}

/// <summary>Of two views it shows the one with room for an amount only when there is one to write.</summary>
public sealed class RewardView_SelectVariantBasedOnNeedForText : RewardViewBase
{
    public required RewardViewBase RewardWithText { get; init; }

    public required RewardViewBase RewardWithoutText { get; init; }

    public override bool IsDisplayingText => RewardWithText.SceneObject.Active;

    private RewardViewBase Shown => IsDisplayingText ? RewardWithText : RewardWithoutText;

    public override void Set(Reward reward)
    {
        RewardWithText.Set(reward);
        bool hasText = RewardWithText.IsDisplayingText;
        if (!hasText) RewardWithoutText.Set(reward);
        (RewardWithText.SceneObject.Active, RewardWithoutText.SceneObject.Active) = (hasText, !hasText);
    }

    public override bool CanAnimateEarning() => Shown.CanAnimateEarning();

    public override void AnimateEarningOfReward(Action? onDone) => Shown.AnimateEarningOfReward(onDone);
}
