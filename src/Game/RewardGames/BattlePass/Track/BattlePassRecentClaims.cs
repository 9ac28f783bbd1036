/*
 * Feeds a strip that scrolls from left to right with the rewards other players claim: Build ties
 * the component to the strip's feed, and ViewOf turns a broadcast into its view.
 */
using DataMainServer.BattlePassService;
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

    /// <summary>
    /// A broadcast without a user or a reward gives null instead of a view.
    /// </summary>
    protected override Component? ViewOf(BroadcastRewardClaimedEvt item) =>
        item is { UserRep: { } user, Reward: { } reward } ? Create(DefaultEventBroadcasterItemView.Template).Show(user, reward) : null;
}
