using System.Text;
using System.Text.Json;
using DataMainServer.AuthFacebook;
using DataMainServer.ClubService;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using DataMainServer.User;

namespace LocalServer.Tests;

/// <summary>What anybody can make without end, clubs and logins: it has a bound, and others don't pay for it.</summary>
public sealed class FreeThingsTests
{
    private const string Theirs = "203.0.113.7", Elsewhere = "198.51.100.2";

    /// <summary>
    /// Of thousands of clubs each call and each timer once took its part, and moves waited for half a minute. Then a class lost its own for those that a
    /// program had founded elsewhere.
    /// </summary>
    [Fact]
    public void A_place_founds_few_clubs_a_day_and_they_take_the_room_of_no_others()
    {
        using var server = new TestServer();
        for (int i = 0; i < 20; i++) Found(server, $"10.0.1.{i}", $"Class {i}");
        string[] before = [.. server.Get<Clubs>().All().Select(club => club.Id)];
        for (int day = 0; day < 25; day++)
        {
            int founded = 0;
            while (Found(server, Theirs, $"Spam {day} {founded}") is not null) founded++;
            Assert.InRange(founded, day == 0 ? 10 : 0, 100);
            server.Skip(TimeSpan.FromDays(1));
        }
        Assert.InRange(server.Get<Clubs>().All().Count, 200, 400);
        for (int i = 0; i < 300; i++) Found(server, Theirs, $"Programs {i}", hasPlayed: true);

        Assert.Null(Found(server, Theirs, "One more"));
        Assert.All([Found(server, Elsewhere, "A newcomer's"), Found(server, Theirs, "A neighbour's", hasPlayed: true)], Assert.NotNull);
        Assert.Empty(before.Except(server.Get<Clubs>().All().Select(club => club.Id)));
        server.Skip(TimeSpan.FromDays(200));
        Assert.NotNull(Found(server, Theirs, "One more"));

        var list = server.NewPlayer(level: 12).Call<GetClubsRes>(new GetClubsReq { IgnoreMemberAquireMethod = true, OnlyNotFull = true }).ResultList!;
        Assert.InRange(list.Take(20).Count(item => item.ClubInfo!.ClubName!.StartsWith("Spam", StringComparison.Ordinal)), 0, 3);
    }

    /// <summary>Each resident once waited for ever for a stranger's answer, and whoever founded a club later stayed alone in it.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(false, 6)]
    [InlineData(true, 1)]
    [InlineData(true, 12)]
    public void Residents_come_to_a_newcomers_club_whatever_strangers_have_founded(bool onRequest, int places)
    {
        using var server = new TestServer(lively: true);
        for (int i = 0; i < 18 + (2 * places); i++) Found(server, i % places == 0 ? Theirs : $"10.0.2.{i % places}", $"Trap {i}", onRequest);
        var keeper = server.NewPlayer(place: Theirs);
        server.Run(TimeSpan.FromHours(1));
        keeper.Disconnect();
        string[] honest = [Found(server, Elsewhere, "A newcomer's")!, Found(server, Theirs, "A regular's", hasPlayed: true)!];
        server.Run(TimeSpan.FromHours(1));
        Assert.All(honest, club => Assert.Equal(5, server.Get<Clubs>().SizeOf(club)));
    }

    [Fact]
    public void Clubs_keep_their_residents_whoever_founds_others_and_those_get_some_when_they_are_free()
    {
        using var server = new TestServer(lively: true);
        var clubs = server.Get<Clubs>();
        var town = clubs.Sizes();
        var first = server.NewPlayer(level: 12, place: Theirs);
        string oldest = server.FoundClub(first.Id, "The oldest");
        first.Disconnect();
        string[] honest = [.. Enumerable.Range(0, 9).Select(i => Found(server, $"10.0.0.{i}", $"Class {i}")!)];
        server.Run(TimeSpan.FromHours(1));
        for (int i = 0; i < 30; i++) Found(server, $"10.0.1.{i}", $"Trap {i}");
        server.Run(TimeSpan.FromHours(1));
        var late = server.NewPlayer(level: 12, place: Elsewhere);
        string newest = server.FoundClub(late.Id);
        late.Disconnect();
        server.Run(TimeSpan.FromHours(1));

        Assert.All(honest.Append(oldest), club => Assert.Equal(5, clubs.SizeOf(club)));
        Assert.All(town, before => Assert.InRange(clubs.SizeOf(before.Key), Math.Min(before.Value, 5), before.Value));
        Assert.InRange(clubs.SizeOf(newest), 1, 4);

        server.BecomeRegular(late.Id);
        server.Restart(after: TimeSpan.FromDays(8));
        late.SignIn();
        server.Run(TimeSpan.FromHours(8));
        Assert.Equal(5, server.Get<Clubs>().SizeOf(newest));

        // For a week nobody had come there.
        Assert.InRange(server.Get<Clubs>().SizeOf(oldest), 1, 4);
        server.BecomeRegular(first.Id);
        first.SignIn();
        server.Run(TimeSpan.FromHours(8));
        Assert.Equal((5, 5), (server.Get<Clubs>().SizeOf(oldest), server.Get<Clubs>().SizeOf(newest)));
    }

    [Fact]
    public void Many_logins_cost_those_who_have_one_a_few_news_and_hide_nobody_from_his_friends()
    {
        using var server = new TestServer();
        var ann = Login(server, "Ann", "10.0.0.1")!;
        server.BecomeRegular(Login(server, "Their neighbour", Theirs)!.Id);
        int made = 0;
        for (int day = 0; day < 4; day++)
        {
            for (int i = 0; i < 50; i++) made += Login(server, $"Stranger {day} {i}", Theirs) is null ? 0 : 1;
            server.Skip(TimeSpan.FromDays(1));
        }
        Assert.InRange(made, 51, 150);
        Assert.InRange(server.Get<Notifications>().Of(ann.Id).Count(news => news.Type == PersistentNotificationType.FacebookFriendJoined), 1, 5);

        var ben = Login(server, "Ben", "10.0.0.2")!;
        var known = ben.Call<FindFacebookFriendsRes>(new FindFacebookFriendsReq { FacebookToken = Enter(server, "Ben", "10.0.0.2") }).Friends!;
        Assert.Equal(["Their neighbour", "Ann"], known.ConvertAll(friend => friend.FullName!).FindAll(name => name is "Their neighbour" or "Ann"));
        Assert.Equal(2, known.Count(friend => friend.FullName!.StartsWith("Stranger", StringComparison.Ordinal)));
    }

    /// <summary>Five hundred lines for thirty members once took half a second.</summary>
    [Fact]
    public void Moves_go_between_while_all_that_somebody_has_said_in_a_club_is_deleted()
    {
        using var server = new TestServer();
        string club = server.FoundClub(server.NewPlayer(level: 12).Id);
        var (officer, talker) = (server.NewMember(club, ClubMemberRank.Officer_InvitesExpels), server.NewMember(club));
        for (int i = 0; i < 20; i++) server.Do<ClubChatLog>(log => log.Say(club, talker.Id, $"Spam {i}"));
        officer.Take<NewClubChatMessageEvt>();

        server.Running.Do(() => server.Get<ClubChat>().RemovePlayerMessagesFromClubChat(
            (Session)server.Get<Sessions>().Of(officer.Id), new() { UserId = talker.Id }));
        Assert.All(
            server.Get<ClubChatLog>().Page(club, readerId: null, 20), line => Assert.True(line.MessageData!.MessageDeleted || line.MessageData.Type != MessageType.NORMAL));
        server.Running.RunDueTimers(TimeSpan.Zero);
        Assert.Single(officer.Take<NewClubChatMessageEvt>());
        server.Running.RunDueTimers();
        Assert.Equal(19, officer.Take<NewClubChatMessageEvt>().Count(news => news.NewMessage!.MessageData!.MessageDeleted));
    }

    /// <summary>Each look at the list once sorted all members of all clubs, and with 1,200 full ones moves waited for 0.2 s.</summary>
    [Fact]
    public void What_takes_long_to_gather_is_gathered_anew_only_after_a_while()
    {
        var time = new SteppedTime { Now = TestServer.UsualStart };
        var gathered = new Gathered<string, int>(time);
        int count = 0;
        Assert.Equal([1, 2], [AfterWaiting(0, takes: 0), AfterWaiting(0, takes: 0.2)]);
        Assert.Equal([2, 2, 3], [AfterWaiting(0, takes: 0.2), AfterWaiting(19, takes: 0.2), AfterWaiting(1, takes: 5)]);
        Assert.Equal([3, 4], [AfterWaiting(50, takes: 5), AfterWaiting(5, takes: 5)]);

        int AfterWaiting(double seconds, double takes)
        {
            time.Now += TimeSpan.FromSeconds(seconds);
            return gathered.Of("clubs", () =>
            {
                time.Now += TimeSpan.FromSeconds(takes);
                return ++count;
            });
        }
    }

    [Fact]
    public void A_club_that_goes_while_a_ranking_is_kept_spoils_nobodys_look_at_it()
    {
        using var server = new TestServer(options: options => options with { Time = new SlowTime(options.Time) });
        var (leader, reader) = (server.NewPlayer(level: 12), server.NewPlayer(level: 12));
        string club = server.FoundClub(leader.Id);
        server.Do<ClubWinnings>(winnings => winnings.Add(club, leader.Id, server.Now, 1_000_000));
        Assert.Equal(club, First());
        server.Do<ClubMembership>(membership => membership.Dissolve(club));
        Assert.Equal(club, server.Get<ClubWinnings>().RecentStandings(Days.WeekOf(server.Now))[0].ClubId);
        Assert.NotEqual(club, First());

        string? First() => reader.Call<GetClubLeaderboardsRes>(new GetClubLeaderboardsReq { Id = ClubLeaderboardId.WEEKLY_COINS, TopCount = 1 })
            .Scores![0].BasicClubInfo!.Id;
    }

    [Fact]
    public void A_new_club_is_found_at_once_and_one_that_goes_while_the_list_is_kept_spoils_no_search()
    {
        using var server = new TestServer(options: options => options with { Time = new SlowTime(options.Time) });
        var (leader, reader) = (server.NewPlayer(level: 12), server.NewPlayer(level: 12));
        string first = server.FoundClub(leader.Id, "Very first dice");
        Assert.Equal([first], Search());
        string second = reader.Call<CreateClubRes>(TestClubs.Charter("Very second dice")).ClubId!;
        Assert.Equal([first, second], Search());
        server.Do<ClubMembership>(membership => membership.Dissolve(first));
        Assert.Equal([first, second], Search());
        server.Skip(TimeSpan.FromMinutes(1));
        Assert.Equal([second], Search());

        IEnumerable<string?> Search() => reader.Call<SearchClubRes>(new SearchClubReq { TextToSearch = "very" }).ResultList!.Select(item => item.ClubInfo!.Id);
    }

    /// <summary>Whoever had written to 1,500 others once held everybody up for half a second.</summary>
    [Fact]
    public void Moves_go_between_while_the_words_of_a_deleted_account_go()
    {
        using var server = new TestServer();
        var (ann, ben) = (server.NewPlayer(), server.NewPlayer());
        var readers = Enumerable.Range(0, 120).Select(_ => server.NewPlayer()).ToList();
        foreach (var reader in readers)
        {
            reader.Send(new SetFirebaseInstanceIdReq { FirebaseInstanceId = reader.Id });
            reader.Disconnect();
            server.Do<Friendships>(friendships => friendships.Begin(ann.Id, reader.Id));
            foreach (var giver in new[] { ann, ben })
            {
                server.Do<PushMessages>(messages => messages.Send(reader.Id, "Hello", "", new() { [FriendPushMessages.OpenChatKey] = giver.Id }));
                var gift = new NotificationGiftReceived { SenderUserRep = server.Get<Accounts>().RepOf(giver.Id), SenderMessage = giver.Id };
                server.Do((Notifications notifications) => notifications.Leave(
                    reader.Id, PersistentNotificationType.GiftReceived, gift, new Prize { Coins = 1 }, sender: giver.Id));
            }
            ann.Send(new SendMessageToUserReq { TargetUserId = reader.Id, Message = "Hello" });
            // Also whoever is no friend any more.
            server.Do<Friendships>(friendships => friendships.End(ann.Id, reader.Id));
        }
        var left = new List<int> { WordsOf(ann) };
        server.Running.Do(() => server.Get<Accounts>().Delete(ann.Id));
        for (; left.Count == 1 || server.Running.UntilNextTimer <= TimeSpan.Zero; server.Running.RunDueTimers(TimeSpan.Zero)) left.Add(WordsOf(ann));

        Assert.Equal((3 * readers.Count, 0), (left[0], WordsOf(ann)));
        Assert.All(left.Zip(left.Skip(1)), step => Assert.InRange(step.First - step.Second, 0, 50));
        Assert.Equal(2 * readers.Count, WordsOf(ben));

        int WordsOf(TestPlayer writer) => readers.Sum(reader =>
            server.Get<Shelf<PushMessages.Mailbox>>().Of(reader.Id).Waiting.Count(message => message.Data.ContainsValue(writer.Id))
            + server.Get<Database>().One<int>($"""
                SELECT count(*) FROM notifications WHERE user = {reader.Id} AND instr(record, CAST({writer.Id} AS BLOB))
                """));
    }

    /// <returns>Null when it was refused.</returns>
    private static string? Found(TestServer server, string place, string name, bool onRequest = false, bool hasPlayed = false)
    {
        var founder = server.NewPlayer(level: 12, place: place);
        if (hasPlayed) server.Do<Shelf<PlayRecord>>(records => records.Put(founder.Id, new() { Wins = 5, Losses = 5 }));
        string? id = founder.TryCall<CreateClubRes>(TestClubs.Charter(name, onRequest))?.ClubId;
        founder.Disconnect();
        return id;
    }

    private static TestPlayer? Login(TestServer server, string name, string place)
    {
        if (Enter(server, name, place) is not { } access) return null;
        var player = server.NewPlayer(place: place);
        Assert.True(player.Call<UpgradeToFacebookAuthRes>(new UpgradeToFacebookAuthReq { FacebookToken = access, AuthToken = player.Token }).Success);
        return player;
    }

    private static string? Enter(TestServer server, string name, string place)
    {
        byte[] entry = JsonSerializer.SerializeToUtf8Bytes(new { Name = name, Password = "my dog likes cheese" });
        var answer = server.Web("/test-network/enter", "POST", entry, place);
        return answer.Status == 200 ? Encoding.UTF8.GetString(answer.Body) : null;
    }
}
