/*
 * Tells the result of one battle and lets the player claim its reward. Build creates the dialog
 * and its rows, to which ClashClaimDialog adds the rewards and the claim button. Set must follow
 * it, since the petals it switches exist only after Build. It offers the rewards first, then
 * decodes the news and fills title, race, rival and the two standings.
 */
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>How a battle has ended, what that did to rank and shields, and what the player gets for it.</summary>
public sealed class ClubClashBattleEndedDialog : ClashClaimDialog
{
    public const string Path = "UI/ClubClashBattleEndedDialog";

    private const float RaceHeight = 190;

    private readonly RegattaView race = new();
    private readonly Label title = Notice.Title(LocText.CLASH_RESULTS_LABEL);
    /// <summary>
    /// The season log's row, reused here without its way to the rival.
    /// </summary>
    private readonly ClubClashSeasonLogView opponentView = new();
    private readonly Standing before = new(), after = new();
    [Inject] private readonly ClubClashGeneralFeatureInfoRepStorage general = null!;

    public static ScreenObject Build()
    {
        var result = new ClubClashBattleEndedDialog();
        // Each standing is 240 wide, so they reach from -266 to -26 and from 46 to 286, which
        // leaves the middle free for the arrow from -20 to 20.
        var standings = Notice.Room(
            "Standings", 92, result.before.Build(-146), result.after.Build(166),
            new ScreenObject("Becomes") { Place = (At.Center, 0, 0, 40, 40), Components = [new SignGraphic { Sign = Signs.Right }] });
        standings.AddComponent(new ReadingOrder());
        return result.Build(
            "ClubClashBattleEnded", ClashRace.Row(result.race, RaceHeight), Notice.Row(result.title),
            result.opponentView.Build(leadsToRival: false), standings);
    }

    public void Set(PersistentNotification notification)
    {
        // Stands before the decoding because it connects the claim button, the only way to close
        // this dialog; the return below must not skip it.
        Offer(notification);
        var news = NetworkUtil.TryDeserializeThrift<PnData_ClashBattleEnded>(notification.Data ?? []);
        // Without a final state the general title stays, the petals stay off, and the standings
        // stay empty.
        if (news is not { FinalStateOfBattle: { } battle }) return;
        // The battle names its clubs as 1 and 2, and either can be the rival. If the rival is club
        // 1 and the score 8 to 12, own is 12 and rival 8.
        var (own, rival) =
            battle.ClubId1 == news.OpponentClubInfo?.Id ? (battle.ScoreClub2, battle.ScoreClub1) : (battle.ScoreClub1, battle.ScoreClub2);
        title.Text = own > rival ? LocText.MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_BATTLE_WON_TITLE
            : own < rival ? LocText.MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_BATTLE_LOST_TITLE
            : LocText.MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_BATTLE_DRAW_TITLE;
        WinIndicators.Active = own > rival;
        race.Hoist(news.YourClubInfo?.EmblemData ?? 0, news.OpponentClubInfo?.EmblemData ?? 0);
        // The lead goes in with its sign, so a defeat gives a negative number.
        race.Show(general.ShareOf(own - rival));
        // A log made up for the row, which works out the lead and the arrows itself. Shields are
        // left out, as the standings below count them.
        opponentView.Set(new ClubClashSeasonContributionLog
        {
            OpponentClub = news.OpponentClubInfo, SelfClubScore = own, OpponentClubScore = rival,
            SelfClubRankBefore = news.RankBefore, SelfClubRankAfter = news.RankAfter,
        });
        before.Show(news.RankBefore, news.ShieldsBefore);
        after.Show(news.RankAfter, news.ShieldsAfter);
    }

    /// <summary>
    /// Rank, its name and the shields at one moment; the dialog holds one for before the battle and
    /// one for after.
    /// </summary>
    private sealed class Standing
    {
        private readonly ClubClashRankView rank = new();
        private readonly Label name = Writing.Line("", Theme.Heading);
        private readonly ClubClashShieldsView shields = new();

        public ScreenObject Build(float x) => new("Standing")
        {
            Place = (At.Center, x, 0, 240, 92),
            Children =
            [
                new ScreenObject("Rank") { Place = (At.Left, 0, 0, 84, 84), Components = [rank] },
                new ScreenObject("Name") { Box = (100, 14, 140, 26), Components = [name] },
                shields.Build(96, 44),
            ],
        };

        public void Show(int clashRank, int shieldCount)
        {
            rank.Set(clashRank);
            name.Text = ClubClashRankImages.NameOf(clashRank);
            shields.Set(shieldCount);
        }
    }
}
