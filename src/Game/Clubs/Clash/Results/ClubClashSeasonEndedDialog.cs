/*
 * Tells with which rank a season has ended and lets the player claim its rewards. Build lays
 * trophy and boat over the same spot with only the boat visible, and ClashClaimDialog adds rewards
 * and button. Set follows, offers the rewards, swaps the boat for a trophy if there is one, and
 * then fills in the rank from the news.
 */
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The rank with which the club has ended a season, its trophy beside that, and the other rewards below.</summary>
public sealed class ClubClashSeasonEndedDialog : ClashClaimDialog
{
    public const string Path = "UI/ClubClashSeasonEndedDialog";

    private readonly ClubClashRankView finalRankView = new();
    private readonly Label rankText = Notice.Text();
    private readonly TrophyRenderSingleFrameUI trophyView = new();
    private readonly ThingGraphic boat = new() { Thing = ClashThings.OwnBoat };

    public static ScreenObject Build()
    {
        var result = new ClubClashSeasonEndedDialog();
        return result.Build(
            "ClubClashSeasonEnded",
            Notice.Room("View", 232,
                new ScreenObject("Sea") { Fill = new(-20, -4, -20, 4), Components = [new RegattaSea()] },
                new ScreenObject("Rank") { Place = (At.Center, -96, 0, 170, 170), Components = [result.finalRankView] },
                new ScreenObject("Trophy") { Active = false, Place = (At.Center, 96, 4, 190, 190), Components = [result.trophyView] },
                new ScreenObject("Boat") { Place = (At.Center, 96, 0, 170, 170), Components = [result.boat] }),
            Notice.Row(Notice.Title(LocText.CLUB_CLASH_SEASON_ENDED_TITLE)),
            Notice.Row(result.rankText));
    }

    public void Set(PersistentNotification notification)
    {
        // Given the trophy's view, Offer takes the trophy out of the reward row, so that it shows
        // only in the picture and flies home first.
        Offer(notification, trophyView);
        // Depends on the reward alone, so trophy and petals appear even if the news below cannot
        // be read.
        if (!string.IsNullOrEmpty(notification.ClaimableReward?.Trophy))
            (trophyView.SceneObject.Active, boat.SceneObject.Active, WinIndicators.Active) = (true, false, true);
        // The claim is already set up at this point; unreadable news costs only the rank and its
        // text.
        if (NetworkUtil.TryDeserializeThrift<PnData_ClashSeasonEnded>(notification.Data ?? []) is not { } news) return;
        finalRankView.Set(news.FinalRank);
        rankText.Text = Translator.T(LocKey.RANK_CHANGE_LABEL, ClubClashRankImages.NameOf(news.FinalRank));
    }
}
