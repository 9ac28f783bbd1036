using DataMainServer;
using DataMainServer.BattlePassService;
using DataMainServer.ClaimableReward;
using Engine;
using Externals;

namespace Game;

/// <summary>What other players have just taken from the track.</summary>
public sealed class BattlePassRecentClaims() : Ticker<BroadcastRewardClaimedEvt>("battlePassRewardClaimed_v2", recentCount: 6)
{
    public static ScreenObject Build()
    {
        var strip = AutoScrollableContent.Build(AutoScrollableContent.Direction.LEFT_TO_RIGHT, spacing: 6, out var feed);
        strip.AddComponent(new BattlePassRecentClaims { AutoScrollableContent = feed });
        return strip;
    }

    protected override Component? ViewOf(BroadcastRewardClaimedEvt item) =>
        item is { UserRep: { } user, Reward: { } reward } ? Create(RecentBattlePassClaimView.Template).Show(user, reward) : null;
}

public sealed class RecentBattlePassClaimView(UserView user, RewardView rewardView, GroupAlpha fade) : Component
{
    public static readonly Template<RecentBattlePassClaimView> Template = new(static () =>
    {
        var user = new UserView { AvatarImage = new PlayerPicture(), UsernameText = Writing.Line("", Theme.Plain(15), At.Center) };
        var (reward, fade) = (RewardViewLook.Compact(Theme.Strong(15), takesClicks: false), new GroupAlpha { Alpha = 0 });
        return new ScreenObject("RecentClaim")
        {
            Components =
            [
                new RecentBattlePassClaimView(user, reward.GetComponent<RewardView>()!, fade), user, fade, new Well { Tone = Theme.Sea },
                new LayoutElement { PreferredWidth = 120, PreferredHeight = 94 },
            ],
            Children =
            [
                new ScreenObject("Face") { Box = (8, 12, 48, 48), Components = [user.AvatarImage] },
                reward.Placed(At.TopRight, -4, -10, 56, 58),
                new ScreenObject("Name") { Box = (6, 68, 108, 22), Components = [user.UsernameText] },
            ],
        };
    });

    public RecentBattlePassClaimView Show(UserRep winner, Reward reward)
    {
        user.Set(winner, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: false);
        rewardView.Set(reward);
        fade.FadeTo(1, 0.2f).Ease(Ease.InSine);
        return this;
    }
}
