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

    private readonly ClubEmblemImage ourClubEmblem = new();
    private readonly Label title = Notice.Title(LocText.CLASH_RESULTS_LABEL);
    private readonly ClubClashSeasonLogView opponentView = new();
    private readonly Standing before = new(), after = new();

    private readonly ScreenObject[] winIndicators =
    [
        .. ((int[])[-1, 1]).Select(static side => new ScreenObject("Star")
        {
            Active = false, Place = (At.Top, side * 124, -8, 60, 60),
            Components = [new ThingGraphic { Thing = new Thing(static pen => pen.Star(32, 32, 30, 17, Theme.Lemon)) }],
        }),
    ];

    public static ScreenObject Build()
    {
        var result = new ClubClashBattleEndedDialog();
        var crest = Notice.Crest(result.ourClubEmblem);
        foreach (var star in result.winIndicators) star.Transform.SetParent(crest.Transform, keepWorldPlace: false);
        var standings = Notice.Room(
            "Standings", 140, result.before.Build(-132), result.after.Build(132),
            new ScreenObject("Becomes") { Place = (At.Center, 0, 24, 44, 44), Components = [new SignGraphic { Sign = Signs.Right }] });
        standings.AddComponent(new ReadingOrder());
        return result.Build(
            "ClubClashBattleEnded", crest, Notice.Row(result.title), result.opponentView.Build(leadsToRival: false), standings);
    }

    public void Set(PersistentNotification notification)
    {
        Offer(notification);
        var news = NetworkUtil.TryDeserializeThrift<PnData_ClashBattleEnded>(notification.Data ?? []);
        if (news is not { FinalStateOfBattle: { } battle }) return;
        var (own, rival) =
            battle.ClubId1 == news.OpponentClubInfo?.Id ? (battle.ScoreClub2, battle.ScoreClub1) : (battle.ScoreClub1, battle.ScoreClub2);
        title.Text = own > rival ? LocText.MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_BATTLE_WON_TITLE
            : own < rival ? LocText.MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_BATTLE_LOST_TITLE
            : LocText.MAINSERVER_PUSHNOTIFICATION_CLUB_CLASH_BATTLE_DRAW_TITLE;
        foreach (var star in winIndicators) star.Active = own > rival;
        ourClubEmblem.Set(news.YourClubInfo?.EmblemData ?? 0);
        opponentView.Set(new ClubClashSeasonContributionLog
        {
            OpponentClub = news.OpponentClubInfo, SelfClubScore = own, OpponentClubScore = rival,
            SelfClubRankBefore = news.RankBefore, SelfClubRankAfter = news.RankAfter,
        });
        before.Show(news.RankBefore, news.ShieldsBefore);
        after.Show(news.RankAfter, news.ShieldsAfter);
    }

    private sealed class Standing
    {
        private readonly ClubClashRankView rank = new();
        private readonly Label name = Writing.Line("", Theme.Caption, At.Center);
        private readonly ClubClashShieldsView shields = new();

        public ScreenObject Build(float x) => new("Standing")
        {
            Place = (At.Center, x, 0, 180, 140),
            Children =
            [
                new ScreenObject("Rank") { Place = (At.Top, 0, 0, 78, 78), Components = [rank] },
                new ScreenObject("Name") { Box = (0, 80, 180, 24), Components = [name] },
                shields.Build(30, 106),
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
