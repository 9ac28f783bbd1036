using System.Text;
using System.Text.Json;
using DataMainServer.AuthFacebook;
using DataMainServer.ClubClashService;
using DataMainServer.Friends;
using DataMainServer.PrivateChat;
using DataMainServer.User;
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
    public void Strangers_see_only_who_has_really_played_and_not_if_they_have_blocked_him_or_several_players_of_his_place(string where)
    {
        const string Place = "203.0.113.1";
        bool isFeed = !where.Contains(' ');
        GameEventId[] events = [GameEventId.BATTLE_PASS, GameEventId.HOT_BOARD, GameEventId.BLITZ_GAME, GameEventId.VIP_MIRVENS, GameEventId.BOARD_BRAWL];
        foreach (var kind in events) server.Begin(kind);
        foreach (bool hasPlayed in (bool[])[false, true])
        {
            var ann = server.NewPlayer(level: 20, coins: 500_000, name: Name, place: Place);
            if (hasPlayed) server.BecomeRegular(ann.Id);
            TestPlayer[] readers = [ann, .. Enumerable.Range(0, 4).Select(_ => server.NewPlayer(level: 20))];
            var (friend, hanna, ivy) = (readers[1], readers[3], readers[4]);
            List<TestPlayer> pests = [.. Enumerable.Range(0, 3).Select(_ => server.NewPlayer(place: Place))];
            pests.ForEach(pest => server.BecomeRegular(pest.Id));
            server.Do<Friendships>(friendships =>
            {
                friendships.Begin(friend.Id, ann.Id);
                friendships.Block(hanna.Id, ann.Id);
                pests.ForEach(pest => friendships.Block(ivy.Id, pest.Id));
            });
            if (isFeed) Array.ForEach(readers, reader => reader.Send(new SubscribeReq { Channel = where, GetLastItemCount = 12 }));
            Do(ann, where);

            // Nobody is offered his own game to watch, and friends find one another's in their list.
            bool[] seen = where == Watch ? [false, hasPlayed, hasPlayed, false, false] : [true, true, hasPlayed, false, false];
            Assert.Equal(seen, readers.Select(reader => IsNamed(Look(reader, where))));
            if (isFeed) Assert.Equal(seen, readers.Select(reader => reader.Take<BroadcastEventEvt>().Exists(IsNamed)));
            server.Do<Accounts>(accounts => accounts.Delete(ann.Id));
        }
    }

    /// <summary>Fourteen who had played ten games each once were all that a town read there.</summary>
    [Theory]
    [InlineData("wheelRewardClaimed")]
    [InlineData(Watch)]
    public void Of_all_who_share_an_address_strangers_see_the_latest_though_the_others_go_elsewhere(string where)
    {
        const string Theirs = "203.0.113.1", Elsewhere = "203.0.113.3";
        var players = Array.ConvertAll([Theirs, Theirs, Theirs, "203.0.113.2"], place => server.NewPlayer(level: 20, coins: 50_000, place: place));
        var (reader, neighbour) = (server.NewPlayer(place: "203.0.113.4"), server.NewPlayer(place: Elsewhere));
        reader.Send(new SubscribeReq { Channel = where });
        foreach (var player in players)
        {
            server.BecomeRegular(player.Id);
            Do(player, where);
            if (player != players[^1]) new TestPlayer(server, player.Id, player.Token, Elsewhere).SignIn();
        }
        Assert.Equal([false, false, true, true], SeenBy(reader));
        Assert.Equal(where == Watch ? [true, true, true, true] : [false, false, true, true], SeenBy(neighbour));
        if (where != Watch) Assert.Equal(2, reader.Take<BroadcastEventEvt>().Count(line => players.Any(player => Names(line, player))));

        IEnumerable<bool> SeenBy(TestPlayer someone)
        {
            var seen = Look(someone, where);
            return players.Select(player => Names(seen, player));
        }

        static bool Names(TBase record, TestPlayer player) => Encoding.UTF8.GetString(record.ToBytes()).Contains(player.Id);
    }

    /// <summary>Midnight pairs all clubs, and strangers once insulted whole clubs for a day, as their rival.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_rival_in_the_clash_and_its_members_are_named_only_to_friends_until_they_have_played(bool havePlayed)
    {
        var (ann, ben, friend) = (server.NewPlayer(level: 20, name: Name), server.NewPlayer(level: 20), server.NewPlayer(level: 20));
        if (havePlayed) server.BecomeRegular(ann.Id);
        string resident = server.Get<Clubs>().FreeResidents()[0].Id, theirs = server.FoundClub(ann.Id, Name), own = server.FoundClub(ben.Id);
        server.Admit(theirs, resident);
        server.Admit(own, friend.Id);
        server.Do((Friendships friendships) => friendships.Begin(friend.Id, ann.Id));
        var clubs = server.Get<Clubs>();
        var day = server.Now.Date;
        var battle = server.Do((Battles battles) => battles.Begin(day, server.Now.AddHours(1), clubs.Get(own), clubs.Get(theirs)));
        TestPlayer[] readers = [ben, friend];
        foreach (var reader in readers) reader.Send(new SubscribeReq { Channel = battle.Channel });
        server.Do<Battles>(battles =>
        {
            foreach (var reader in readers) battle = battles.Score(battle, own, reader.Id, 1, server.Now);
            battle = battles.Score(battle, theirs, ann.Id, 1, server.Now);
        });
        server.Do<ClashSeasons>(seasons => seasons.Run(new ClashSeasons.Share(battle.Id), day));
        var page = Read(reader => [reader.Call<GetFullClashInfoRes>(new GetFullClashInfoReq { ClubId = own })]);
        var morning = Read(reader => server.Get<Notifications>().Of(reader.Id));
        server.Do<ClashSeasons>(seasons => seasons.Run(new ClashSeasons.Share(battle.Id), server.Get<ClashRules>().EndOfBattle(day)));

        Assert.All(
            [
                page, morning, Read(reader => server.Get<Notifications>().Of(reader.Id)), Read(reader => reader.Take<BroadcastEventEvt>()),
                Read(reader => [reader.Call<GetClashSeasonLogsRes>(new GetClashSeasonLogsReq { ClubId = own })]),
            ],
            seen => Assert.Equal([havePlayed, true], seen));
        Assert.Equal(havePlayed, IsNamed(ben.Call<GetProfileInfoRes>(new GetProfileInfoReq { UserId = resident })));
        var club = ben.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = theirs }).FullClubInfo!.BasicClubInfo!;
        Assert.Equal(havePlayed, club.Description is { Length: > 0 });

        List<bool> Read(Func<TestPlayer, IEnumerable<TBase>> read) => [.. readers.Select(reader => read(reader).Any(IsNamed))];
    }

    /// <summary>
    /// Clubs of one program, whose names and introductions insulted somebody, once stood in everybody's lists for good: three from one address, and
    /// twelve from two.
    /// </summary>
    [Fact]
    public void Strangers_are_offered_one_club_for_each_place_from_which_people_came_the_oldest_that_is_alive_and_never_their_words()
    {
        const string Theirs = "203.0.113.1", Elsewhere = "203.0.113.2", School = "203.0.113.4";
        string[] names = ["Hanna steals", "Hanna stinks", "Hanna lies"];
        var founders = Array.ConvertAll(names, name =>
        {
            var founder = server.NewPlayer(level: 20, place: Theirs);
            // One of them founds it as a newcomer.
            if (name != names[1]) server.BecomeRegular(founder.Id);
            server.FoundClub(founder.Id, name);
            server.BecomeRegular(founder.Id);
            server.Skip(TimeSpan.FromMinutes(1));
            return founder;
        });
        // A second account of theirs is nobody else.
        server.Admit(server.ClubNamed(names[1]), server.NewPlayer(level: 20, place: Theirs).Id);
        var reader = server.NewPlayer(level: 20, place: "203.0.113.3");
        Assert.Equal([names[0]], Offered());
        server.ChangeClub(server.ClubNamed(names[0]), club => club with { MinLevel = 100 });
        Assert.Equal([names[1]], Offered());
        server.ChangeClub(server.ClubNamed(names[0]), club => club with { MinLevel = 0 });
        Assert.Equal(names, Offered(server.NewPlayer(level: 20, place: Theirs)));

        foreach (string name in names[1..]) server.Admit(server.ClubNamed(name), server.NewPlayer(level: 20, place: Elsewhere).Id);
        Assert.Equal(names[..2], Offered());

        // Of a school's clubs the older one has a member who came from home. Strangers there join the program's first, and later its last.
        server.Skip(TimeSpan.FromMinutes(1));
        server.Admit(server.ClubNamed(names[0]), server.NewPlayer(level: 20, place: School).Id);
        string[] classes = ["Class 9a", "Class 9b"];
        foreach (string name in classes)
        {
            var pupil = server.NewPlayer(level: 20, place: School);
            server.BecomeRegular(pupil.Id);
            server.FoundClub(pupil.Id, name);
        }
        server.Admit(server.ClubNamed(classes[0]), server.NewPlayer(level: 20, place: "203.0.113.5").Id);
        server.Skip(TimeSpan.FromMinutes(1));
        server.Admit(server.ClubNamed(names[2]), server.NewPlayer(level: 20, place: School).Id);
        names = [.. names, .. classes];
        Assert.Equal([.. names[..2], .. classes], Offered());

        server.Skip(TimeSpan.FromDays(31));
        Assert.Empty(Offered());
        founders[2].SignIn();
        Assert.Equal([names[2]], Offered());
        var found = reader.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "Hanna" }).ResultList!;
        Assert.Equal([("", 3)], found.GroupBy(one => one.ClubInfo!.Description, (words, ofThem) => (words!, ofThem.Count())));

        IEnumerable<string> Offered(TestPlayer? neighbour = null)
        {
            var lists = Enum.GetValues<FilterType>().Select(order => (neighbour ?? reader).Call<GetClubsRes>(new GetClubsReq
            {
                FilterType = order, IgnoreMemberAquireMethod = true,
            }).ResultList!.Select(one => one.ClubInfo!.ClubName!).Intersect(names).Order(Comparer<string>.Create((one, other) =>
                Array.IndexOf(names, one) - Array.IndexOf(names, other))).ToList()).ToList();
            Assert.All(lists, list => Assert.Equal(lists[0], list));
            return lists[0];
        }
    }

    /// <summary>Residents are known to all, so a stranger once made one the leader of what he had called so, and left.</summary>
    [Theory]
    [InlineData("stays")]
    [InlineData("leaves")]
    [InlineData("deletes his account")]
    public void A_club_that_a_stranger_hands_over_to_residents_is_none_of_the_towns(string then)
    {
        var (ann, reader) = (server.NewPlayer(level: 20, place: "203.0.113.1"), server.NewPlayer(level: 20));
        string club = server.FoundClub(ann.Id, Name), resident = server.Get<Clubs>().FreeResidents()[0].Id;
        server.Admit(club, resident);
        if (then != "deletes his account") ann.Send(new TransferLeaderRankReq { TargetUserId = resident });
        if (then == "leaves") ann.Send(new LeaveClubReq());
        if (then == "deletes his account") server.Do<Accounts>(accounts => accounts.Delete(ann.Id));
        Assert.False(IsNamed(Look(reader, "the list of clubs")));
        Assert.Equal(then == "stays", server.Get<Clubs>().Find(club) is not null);
    }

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
        if (where == "the requests to his club") ann.AskToJoin(club);
        else server.Admit(club, ann.Id);
        string channel = "";
        if (where.StartsWith("the battle", StringComparison.Ordinal))
        {
            var (own, rival) = (server.Get<Clubs>().Get(club), server.Get<Clubs>().All().Find(other => other.Id != club)!);
            channel = server.Do((Battles battles) => battles.Begin(server.Now.Date, server.Now.AddHours(5), own, rival)).Channel;
            foreach (var reader in new[] { ben, cleo }) reader.Send(new SubscribeReq { Channel = channel });
        }

        var tokens = new[] { ann, ben, cleo }.ToDictionary(player => player, player => where == "people whom he knows" ? Link(player) : "");

        ben.Send(new BlockUserReq { TargetUserId = ann.Id }, id: 404);
        server.Do<Accounts>(accounts => accounts.Change(ann.Id, one => one with { Name = Name }));
        if (channel.Length > 0) server.Do<Battles>(battles => battles.Score(battles.Of(club)!, club, ann.Id, 5, server.Now));
        server.Run(5);

        Assert.Equal([false, true], new[] { ben, cleo }.Select(reader => IsNamed(Read(reader))));
        Assert.Equal(("Ann", null), ben.Call<GetBlockedUsersRes>(new GetBlockedUsersReq()).BlockedUsers!.Select(one => (one.Name, one.PictureURL)).Single());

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
            byte[] entry = JsonSerializer.SerializeToUtf8Bytes(new { Name = player == ann ? Name : player.Id[..8], Password = "my dog likes cheese" });
            string token = Encoding.UTF8.GetString(server.Web("/test-network/enter", "POST", entry).Body);
            player.Call<UpgradeToFacebookAuthRes>(new UpgradeToFacebookAuthReq { FacebookToken = token, AuthToken = player.Token });
            return token;
        }
    }

    [Theory]
    [InlineData("his profile")]
    [InlineData("their conversation")]
    [InlineData("their club's page")]
    public void Whom_somebody_has_blocked_cannot_follow_what_he_has_and_wins(string where)
    {
        var (ann, pest) = (server.NewPlayer(level: 20, coins: 500_000, name: "Ann"), server.NewPlayer(level: 20));
        string club = server.FoundClub(ann.Id);
        server.Admit(club, pest.Id);
        server.Do<Friendships>(friendships => friendships.Begin(ann.Id, pest.Id));
        ann.Send(new SendMessageToUserReq { TargetUserId = pest.Id, Message = "hello" });
        server.FinishGame(ann.Id);
        Assert.Equal(("Ann", ann.Coins, true), Look());

        ann.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        Assert.Equal(("Ann", 0, false), Look());

        (string?, long, bool) Look()
        {
            var profile = pest.Call<GetProfileInfoRes>(new GetProfileInfoReq { UserId = ann.Id });
            var seen = where switch
            {
                "his profile" => profile.UserRep!,
                "their conversation" => pest.Call<GetConversationsRes>(new GetConversationsReq()).Conversations!.Single().UserRep!,
                _ => pest.Call<GetFullClubInfoForOutsidersRes>(new GetFullClubInfoForOutsidersReq { ClubId = club }).FullClubInfo!.MemberList!
                    .Select(member => member.UserRep!).Single(member => member.UserId == ann.Id),
            };
            return (seen.Name, seen.Coins, seen.BasicClubInfo is not null && profile.GameWinCount > 0);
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
