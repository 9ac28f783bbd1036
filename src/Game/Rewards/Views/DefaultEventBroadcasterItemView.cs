using DataMainServer;
using DataMainServer.ClaimableReward;
using Engine;

namespace Game;

/// <summary>A line of an event's live feed: who has just claimed what.</summary>
public sealed partial class DefaultEventBroadcasterItemView : Component
{
    private const float FadeSeconds = 0.2f;

    public required UserView UserView { get; init; }

    public RewardViewBase? RewardView { get; init; }

    public required GroupAlpha FadeCanvasGroup { get; init; }

    public void Show(UserRep userRep, Reward? reward)
    {
        SceneObject.Active = true;
        FadeCanvasGroup.Alpha = 0;
        UserView.Set(userRep, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        RewardView?.SceneObject.Active = reward is not null;
        if (reward is not null) RewardView?.Set(reward);
        FadeIn();
    }

    public void FadeIn()
    {
        Tweens.Kill(FadeCanvasGroup);
        FadeCanvasGroup.FadeTo(1, FadeSeconds).Ease(Ease.InSine);
    }

    public void Hide()
    {
        Tweens.Kill(FadeCanvasGroup);
        SceneObject.Active = false;
    }
}
