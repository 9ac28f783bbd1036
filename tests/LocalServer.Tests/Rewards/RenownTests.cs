/*
 * Checks that a blocked player stays an unnamed guest even in places where friends and club
 * members go by name, and even after she takes a new name. The theory makes ann a friend and a
 * club member or applicant, lets ben but not cleo block her, renames her, and then reads one view
 * for both. IsNamed searches the serialized answer for the new name. Do and Look are a pair keyed
 * by the same strings: Do lets a player cause something that is made public, and Look reads the
 * place where it appears.
 */
using System.Text;
using System.Text.Json;
using DataMainServer.AuthFacebook;
using DataMainServer.ClubClashService;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using DataMainServer.Arena;
using DataMainServer.BattlePassService;
using DataMainServer.ClubService;
using DataMainServer.EventBroadcast;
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
    /// <summary>
    /// Watch is a constant because Do and Look use it as a case label. Name is also part of ann's
    /// picture address, so sending ben her picture counts as naming her.
    /// </summary>
    private const string Name = "Hanna cheats", Watch = "the games to watch";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData("his conversations")]
    [InlineData("their conversation")]
    [InlineData("his club at the sign-in")]
    [InlineData("his club")]
    [InlineData("his club's page")]
    [InlineData("his club's next change")]
    [InlineData("the requests to his club")]
    [InlineData("the battle's log")]
    [InlineData("the battle's next line")]
    [InlineData("people whom he knows")]
    public void Whom_somebody_has_blocked_is_any_guest_to_him_also_where_people_know_one_another_by_name(string where)
    {
        var (ben, cleo) = (server.NewPlayer(level: 20), server.NewPlayer(level: 20));
        string club = server.FoundClub(server.NewPlayer(level: 20).Id, onRequest: true);
        foreach (var reader in new[] { ben, cleo }) server.Admit(club, reader.Id, ClubMemberRank.Officer_InvitesExpels);
        var ann = server.NewPlayer(level: 20, name: "Ann");
        if (where == "the requests to his club") server.BecomeRegular(ann.Id);
        server.Do<Accounts>(accounts => accounts.Change(ann.Id, one => one with { PictureUrl = $"http://127.0.0.1/{Name}.jpg" }));
        foreach (var reader in new[] { ben, cleo })
        {
            server.Do<Friendships>(friendships => friendships.Begin(reader.Id, ann.Id));
            string picture = RichMessage.Marker + """{"type":1,"url":"http://127.0.0.1/media?key=1"}""";
            ann.Send(new SendMessageToUserReq { TargetUserId = reader.Id, Message = picture });
        }
        // An applicant must not be a member yet, so the row of requests leaves her waiting at the
        // door while the others admit her.
        if (where == "the requests to his club") ann.AskToJoin(club);
        else server.Admit(club, ann.Id);
        // Stays empty unless the row is about the battle, and so tells later whether there is a
        // score to make.
        string channel = "";
        if (where.StartsWith("the battle", StringComparison.Ordinal))
        {
            var (own, rival) = (server.Get<Clubs>().Get(club), server.Get<Clubs>().All().Find(other => other.Id != club)!);
            channel = server.Do((Battles battles) => battles.Begin(server.Now.Date, server.Now.AddHours(5), own, rival)).Channel;
            foreach (var reader in new[] { ben, cleo }) reader.Send(new SubscribeReq { Channel = channel });
        }

        var tokens = new[] { ann, ben, cleo }.ToDictionary(player => player, player => where == "people whom he knows" ? Link(player) : "");

        // The block falls while she is still called Ann; the rename that follows must not reach
        // ben.
        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        server.Do<Accounts>(accounts => accounts.Change(ann.Id, one => one with { Name = Name }));
        if (channel.Length > 0) server.Do<Battles>(battles => battles.Score(battles.Of(club)!, club, ann.Id, 5, server.Now));
        // Work that waits for a timer gets five seconds to run before the pushes are read.
        server.Run(5);

        // Ben must not find the name and cleo must, which proves that the view holds ann at all
        // and that ben's false is no empty answer.
        Assert.Equal([false, true], new[] { ben, cleo }.Select(reader => IsNamed(Read(reader))));
        // His list of blocked players keeps the name she had when he blocked her, not the new one,
        // and gives no picture.
        Assert.Equal(("Ann", null), ben.Call<GetBlockedUsersRes>(new GetBlockedUsersReq()).BlockedUsers!.Select(one => (one.Name, one.PictureURL)).Single());

        // Two rows take the last push already received, while the others ask now; a push therefore
        // has to be caused before this runs.
        TBase Read(TestPlayer reader) => where switch
        {
            "his conversations" => reader.Call<GetConversationsRes>(new GetConversationsReq()),
            "their conversation" => reader.Call<GetConversationWithUserRes>(new GetConversationWithUserReq { UserId = ann.Id }),
            "his club at the sign-in" => reader.SignIn().FullClubInfoForMembers!,
            "his club" => reader.Call<GetFullClubInfoForMembersRes>(new GetFullClubInfoForMembersReq()),
            "his club's page" => reader.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }),
            "his club's next change" => reader.Take<ClubInfoChangedEvt>()[^1],
            "the requests to his club" => reader.Call<GetSelfClubRequestsRes>(new GetSelfClubRequestsReq()),
            "the battle's log" => reader.Call<GetFullClashInfoRes>(new GetFullClashInfoReq { ClubId = club }),
            "the battle's next line" => reader.Take<BroadcastEventEvt>()[^1],
            _ => reader.Call<FindFacebookFriendsRes>(new FindFacebookFriendsReq { FacebookToken = tokens[reader] }),
        };

        string Link(TestPlayer player)
        {
            // Ann enters the test network under the searched name, the others under the first
            // eight characters of their ids, so the name can come from her alone.
            byte[] entry = JsonSerializer.SerializeToUtf8Bytes(new { Name = player == ann ? Name : player.Id[..8], Password = "my dog likes cheese" });
            string token = Encoding.UTF8.GetString(server.Web("/test-network/enter", "POST", entry).Body);
            player.Call<UpgradeToFacebookAuthRes>(new UpgradeToFacebookAuthReq { FacebookToken = token, AuthToken = player.Token });
            return token;
        }
    }

    /// <summary>
    /// The search covers the whole record, nested ones and addresses included, so no field needs to
    /// be listed here.
    /// </summary>
    private static bool IsNamed(TBase record) => Encoding.UTF8.GetString(record.ToBytes()).Contains(Name);

    private JoinLeaderboardEventRes Enter(TestPlayer player)
    {
        for (int win = 0; win < RankedEventRules.WinsToQualify; win++) server.FinishGame(player.Id);
        return player.Call<JoinLeaderboardEventRes>(new JoinLeaderboardEventReq());
    }

    /// <summary>
    /// Whatever has no case of its own is taken as the name of a channel, whose last twelve items
    /// are asked for. The ranked room is no mere reading: the reader wins games and joins the event
    /// himself.
    /// </summary>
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
            // Serves the clubs' ranking and the list of clubs: the club is founded under the
            // searched name before the game is finished, so that its founder's result can count
            // for it.
            default:
                server.FoundClub(ann.Id, Name);
                server.FinishGame(ann.Id, room: "room8");
                break;
        }
    }
}
