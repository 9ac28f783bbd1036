/*
 * Fills a feed entry with a player and the reward claimed, then fades it in.
 */
using DataMainServer;
using DataMainServer.ClaimableReward;
using Engine;

namespace Game;

/// <summary>An entry of an event's live feed: who has just claimed what.</summary>
public sealed partial class DefaultEventBroadcasterItemView : Component
{
    private const float FadeSeconds = 0.2f;

    public required UserView UserView { get; init; }

    public required RewardViewBase RewardView { get; init; }

    public required GroupAlpha FadeCanvasGroup { get; init; }

    /// <summary>
    /// Without a reward its view is hidden and the player still appears. Content is set before the
    /// fade starts, and the entry itself is returned so that calls can be chained.
    /// </summary>
    public DefaultEventBroadcasterItemView Show(UserRep userRep, Reward? reward)
    {
        UserView.Set(userRep, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        RewardView.SceneObject.Active = reward is not null;
        if (reward is not null) RewardView.Set(reward);
        FadeCanvasGroup.FadeTo(1, FadeSeconds).Ease(Ease.InSine);
        return this;
    }
}
