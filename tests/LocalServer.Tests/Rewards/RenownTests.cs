using System.Text;
using DataMainServer.Arena;
using DataMainServer.BattlePassService;
using DataMainServer.ClubService;
using DataMainServer.EventBroadcast;
using DataMainServer.GameEvents;
using DataMainServer.HotBoard;
using DataMainServer.LeaderboardGameEvent;
using DataMainServer.Leaderboards;
using DataMainServer.Quests;
using DataMainServer.RankedTournament;
using DataMainServer.Spectation;
using DataMainServer.SpinTheWheelService;
using WireRecords;

namespace LocalServer.Tests;

/// <summary>What the whole town reads without asking. A new account once wrote there to everybody, in its name.</summary>
public sealed class RenownTests : IDisposable
{
    private const string Name = "Hanna cheats", Watch = "the games to watch";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("wheelRewardClaimed")]
    [InlineData("battlePassRewardClaimed_v2")]
    [InlineData("questsClaimed")]
    [InlineData("arenaEnter")]
    [InlineData("tournamentRankEntered")]
    [InlineData("hotBoardRewardClaimed1")]
    [InlineData("BroadcastChannelBlitzWinner")]
    [InlineData("BroadcastChannelVipWinner")]
    [InlineData("the day's ranking")]
    [InlineData("the room of a ranked event")]
    [InlineData("the clubs' ranking")]
    [InlineData("the list of clubs")]
    [InlineData(Watch)]
    public void Only_who_has_really_played_is_seen_by_strangers_and_nobody_by_who_has_blocked_him(string where)
    {
        bool isFeed = !where.Contains(' ');
        GameEventId[] events = [GameEventId.BATTLE_PASS, GameEventId.HOT_BOARD, GameEventId.BLITZ_GAME, GameEventId.VIP_MIRVENS, GameEventId.BOARD_BRAWL];
        foreach (var kind in events) server.Begin(kind);
        foreach (bool hasPlayed in (bool[])[false, true])
        {
            var ann = server.NewPlayer(level: 20, coins: 500_000, name: Name);
            if (hasPlayed) server.BecomeRegular(ann.Id);
            var (friend, stranger, hanna) = (server.NewPlayer(level: 20), server.NewPlayer(level: 20), server.NewPlayer(level: 20));
            server.Do<Friendships>(friendships =>
            {
                friendships.Begin(friend.Id, ann.Id);
                friendships.Block(hanna.Id, ann.Id);
            });
            TestPlayer[] readers = [ann, friend, stranger, hanna];
            if (isFeed) Array.ForEach(readers, reader => reader.Send(new SubscribeReq { Channel = where, GetLastItemCount = 12 }));
            Do(ann, where);

            // Nobody is offered his own game to watch, and friends find one another's in their list.
            bool[] seen = where == Watch ? [false, hasPlayed, hasPlayed, false] : [true, true, hasPlayed, false];
            Assert.Equal(seen, readers.Select(reader => IsNamed(Look(reader, where))));
            if (isFeed) Assert.Equal(seen, readers.Select(reader => reader.Take<BroadcastEventEvt>().Exists(IsNamed)));
            server.Do<Accounts>(accounts => accounts.Delete(ann.Id));
        }
    }

    private static bool IsNamed(TBase record) => Encoding.UTF8.GetString(record.ToBytes()).Contains(Name);

    private JoinLeaderboardEventRes Enter(TestPlayer player)
    {
        for (int win = 0; win < RankedEventRules.WinsToQualify; win++) server.FinishGame(player.Id);
        return player.Call<JoinLeaderboardEventRes>(new JoinLeaderboardEventReq());
    }

    private TBase Look(TestPlayer reader, string where) => where switch
    {
        "the day's ranking" => reader.Call<GetLeaderboardsRes>(new GetLeaderboardsReq { Id = LeaderboardId.DAILY_COINS, TopCount = 100 }),
        "the room of a ranked event" => Enter(reader),
        "the clubs' ranking" => reader.Call<GetClubLeaderboardsRes>(new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS, TopCount = 100 }),
        "the list of clubs" => reader.Call<GetClubsRes>(new GetClubsReq { IgnoreMemberAquireMethod = true }),
        Watch => reader.Call<GetGamesToSpectateRes>(new GetGamesToSpectateReq { GameCount = 16 }),
        _ => reader.Call<GetEventsRes>(new GetEventsReq { Channel = where, GetLastItemCount = 12 }),
    };

    private void Do(TestPlayer ann, string where)
    {
        switch (where)
        {
            case "wheelRewardClaimed":
                server.Do<Ledger>(ledger => ledger.GiveTickets(ann.Id, new Ticket(TicketKind.PaidSpin), 1));
                ann.Send(new ClaimPaidWheelReq());
                break;
            case "battlePassRewardClaimed_v2":
                server.Do<BattlePass>(pass => pass.Change(ann.Id, progress => progress.Climb(server.Get<PassRules>(), 350, goesBeyondTrack: true)));
                ann.Send(new ClaimRewardReq { PassType = PassType.FREE });
                break;
            case "questsClaimed":
                server.DealQuests(ann.Id, (QuestType.WIN_GAMES, 1, 1));
                ann.Send(new ClaimQuestReq { SlotNo = 1 });
                break;
            case "arenaEnter": ann.Send(new EnterArenaReq()); break;
            case "tournamentRankEntered": ann.Send(new StartRankReq { RankNo = 1 }); break;
            case "hotBoardRewardClaimed1":
                server.FinishGame(ann.Id, room: "room4");
                ann.Send(new ClaimWinReq { BetCoins = 1000 });
                break;
            case "BroadcastChannelBlitzWinner": server.FinishGame(ann.Id, room: "room3-blitz"); break;
            case "BroadcastChannelVipWinner": server.FinishGame(ann.Id, room: "vip"); break;
            case "the room of a ranked event": Enter(ann); break;
            case Watch: server.FindGame(ann); break;
            case "the day's ranking": server.FinishGame(ann.Id, room: "room8"); break;
            default:
                server.FoundClub(ann.Id, Name);
                server.FinishGame(ann.Id, room: "room8");
                break;
        }
    }
}
