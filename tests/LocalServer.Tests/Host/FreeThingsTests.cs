using System.Text;
using System.Text.Json;
using DataMainServer.AuthFacebook;
using DataMainServer.ClubService;
using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;

namespace LocalServer.Tests;

/// <summary>What anybody can make without end, clubs and logins: it has a bound, and others don't pay for it.</summary>
public sealed class FreeThingsTests
{
    private const string Theirs = "203.0.113.7", Elsewhere = "198.51.100.2";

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

    /// <summary>Everybody who has signed in during a season is looked at when it ends.</summary>
    [Fact]
    public void Moves_go_between_while_thousands_get_what_a_season_has_left_over()
    {
        using var server = new TestServer();
        var season = server.Begin(GameEventId.BATTLE_PASS, TimeSpan.FromHours(1));
        var players = Enumerable.Range(0, 45).Select(_ => server.NewPlayer(level: 12)).ToList();
        server.Do<BattlePass>(pass => players.ForEach(player => pass.Change(player.Id, progress => progress.Level = 1)));
        server.Clock.Now = season.End.AddSeconds(6);
        var told = new List<int>();
        while (server.Running.UntilNextTimer <= TimeSpan.Zero)
        {
            server.Running.RunDueTimers(most: 1);
            told.Add(players.Count(IsTold));
            if (told[^1] != 20 || players.Count < 45) continue;
            // The one with whom it would go on is no more, and neither are errands that name him.
            var latest = players.Where(IsTold).MaxBy(player => player.Id, StringComparer.Ordinal)!;
            server.Running.Do(() => server.Get<Accounts>().Delete(latest.Id));
            players.Remove(latest);
            told[^1]--;
        }
        Assert.Equal(players.Count, told[^1]);
        Assert.All(told.Prepend(0).Zip(told), step => Assert.InRange(step.Second - step.First, 0, 10));
        Assert.All(players, player => Assert.Single(
            server.Get<Notifications>().Of(player.Id), news => news.Type == PersistentNotificationType.UncollectedBattlePassRewards));

        bool IsTold(TestPlayer player) => server.Get<Shelf<PassProgress>>().Of(player.Id).IsSettled;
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
