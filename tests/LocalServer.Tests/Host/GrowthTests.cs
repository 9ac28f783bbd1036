using System.Runtime.CompilerServices;
using Board;
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.GiftPurchase;
using DataMainServer.PersistentNotifications;
using DataMainServer.PrivateChat;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace LocalServer.Tests;

public sealed class GrowthTests
{
    private static readonly TimeSpan Evening = TimeSpan.FromMinutes(5);

    [Fact]
    public void Of_too_many_guests_who_never_played_only_those_go_who_were_away_for_a_month()
    {
        using var server = new TestServer();
        var (player, idler, sender) = (server.NewPlayer(), server.NewPlayer(), server.NewPlayer());
        server.FinishGame(player.Id);
        server.Do<Database>(db => db.Run($"INSERT INTO emails VALUES ({sender.Id}, {"sender@example.org"})"));
        foreach (var one in new[] { player, idler, sender }) one.Disconnect();
        server.Do<Database>(db => db.Run($"""
            INSERT INTO accounts SELECT 'guest' || value, is_resident, created_at, name, avatar_data, picture_url, country, language, level, xp,
                coins, max_coins, charges, active_dice_id, avatar_frame_id, last_seen_at + value, consent_at
            FROM accounts, json_each({$"[{string.Join(',', Enumerable.Range(1, 20_000))}]"}) WHERE accounts.id = {idler.Id}
            """));
        Assert.Equal([true, true, true], AreKeptAfterNewcomers());
        server.Run(TimeSpan.FromDays(31));
        Assert.Equal([true, false, true], AreKeptAfterNewcomers());

        bool[] AreKeptAfterNewcomers()
        {
            for (int i = 0; i < 50; i++) server.Do((Accounts accounts) => accounts.Create());
            return [.. new[] { player, idler, sender }.Select(one => server.Get<Accounts>().Find(one.Id) is not null)];
        }
    }

    /// <summary>Programs win thousands of games a day for their clubs, and all of a month went at once.</summary>
    [Fact]
    public void What_was_won_long_ago_goes_bit_by_bit()
    {
        string[] tables = ["winnings", "club_winnings", "clash_scores"];
        using var server = new TestServer();
        int today = DateOnly.FromDateTime(server.Now).DayNumber;
        string days = $"[{string.Join(',', Enumerable.Range(3, 25))}]";
        server.Do<Database>(db =>
        {
            foreach (string table in tables) db.Run(FormattableStringFactory.Create($"DELETE FROM {table}"));
            db.Run($"INSERT INTO winnings SELECT {today} - value, accounts.id, 1, 1 FROM accounts, json_each({days})");
            db.Run($"""
                INSERT INTO club_winnings SELECT club, {server.Now.Date.AddDays(-30)} - value, user, 1 FROM club_members, json_each({days})
                """);
            db.Run($"INSERT INTO clash_scores SELECT club, {server.Now.Date}, user, 1, 1, 1 FROM club_members, json_each({days})");
        });
        server.Clock.Now += TimeSpan.FromDays(35);
        for (int[] before = Left(); before.Sum() > 0;)
        {
            Assert.True(server.Running.UntilNextTimer <= TimeSpan.Zero, $"These stay: {string.Join(' ', before)}");
            server.Running.RunDueTimers(TimeSpan.Zero);
            int[] left = Left();
            Assert.All(before.Zip(left), pair => Assert.InRange(pair.First - pair.Second, 0, 1000));
            before = left;
        }

        int[] Left() => Array.ConvertAll(tables, table => server.Get<Database>().One<int>(FormattableStringFactory.Create($"SELECT count(*) FROM {table}")));
    }

    /// <summary>Two accomplices can hit each other for ever, and every message at their table reads all of it.</summary>
    [Fact]
    public void A_table_stays_small_however_long_its_game_lasts()
    {
        using var server = new TestServer();
        var (player, referee) = (server.NewPlayer(), server.Get<Referee>());
        SetupElement[] home = [.. Enumerable.Range(0, 6).Select(point => new SetupElement(point, 2))];
        var neitherCanEnter = new BoardPreset
        {
            BlackBoardCheckers = home, BlackBarCheckers = 3, WhiteBoardCheckers = home, WhiteBarCheckers = 3,
        };
        server.Seat(player, server.NewPlayer(), new TableSetup { Position = neitherCanEnter });
        server.Do<Tables>(tables => tables.Change(tables.LastIdOf(player.Id), table =>
        {
            for (int turn = 0; turn < 20_000; turn++)
            {
                Assert.True(table.Turn.IsRolled || referee.Roll(table, table.Turn.Seat));
                Assert.True(referee.EndTurn(table, table.Turn.Seat));
            }
        }));
        Assert.InRange(server.Get<Database>().One<int>($"SELECT length(document) FROM game_tables"), 1000, 20_000);
    }

    /// <summary>They lie all over the database, and to delete them together once wrote eight megabytes while everybody waited.</summary>
    [Fact]
    public void Whom_somebody_has_blocked_goes_bit_by_bit_with_his_account()
    {
        using var server = new TestServer();
        var player = server.NewPlayer();
        string many = $"[{string.Join(',', Enumerable.Range(1, 300))}]";
        server.Do<Database>(db =>
        {
            db.Run($"""
                INSERT INTO blocks (user, blocked, place)
                SELECT {player.Id}, id, x'00' FROM accounts WHERE id <> {player.Id} ORDER BY id LIMIT 200
                """);
            db.Run($"INSERT INTO blocked_and_gone SELECT {player.Id}, x'00', 0, {server.Now}, value FROM json_each({many})");
        });
        int left = Left();
        Assert.Equal(500, left);
        server.Running.Do(() => server.Get<Accounts>().Delete(player.Id));
        for (int before = left; before > 0; before = left)
        {
            left = Left();
            Assert.InRange(before - left, 0, 200);
            server.Running.RunDueTimers(TimeSpan.Zero);
        }
        server.Run(1);
        Assert.Null(server.Get<Accounts>().Find(player.Id));

        int Left() => server.Get<Database>().One<int>($"""
            SELECT (SELECT count(*) FROM blocks WHERE user = {player.Id}) + (SELECT count(*) FROM blocked_and_gone WHERE user = {player.Id})
            """);
    }

    /// <summary>Or each account that goes would hold up everybody the longer, the more is stored.</summary>
    [Fact]
    public void What_refers_to_something_that_goes_is_found_without_a_search()
    {
        using var server = new TestServer();
        var db = server.Get<Database>();
        var references = db.All<(string Table, string Column)>(
            $"SELECT tables.name, \"from\" FROM sqlite_schema AS tables, pragma_foreign_key_list(tables.name) WHERE type = 'table'");
        Assert.InRange(references.Count, 40, 200);
        Assert.All(references, one =>
        {
            var plan = FormattableStringFactory.Create($"EXPLAIN QUERY PLAN SELECT 1 FROM {one.Table} WHERE {one.Column} = 'x'");
            Assert.StartsWith("SEARCH", db.One<(long, long, long, string How)>(plan).How, StringComparison.Ordinal);
        });
    }

    /// <summary>Friends come and go, and what they have written or given stays. Everybody's moves wait while somebody's call goes through all of it.</summary>
    [Fact]
    public void However_much_has_gathered_for_an_account_no_call_goes_through_all_of_it()
    {
        const int Many = 30_000, MostSteps = 80_000;
        using var server = new TestServer();
        var (ann, ben, cleo) = (server.NewPlayer(), server.NewPlayer(), server.NewPlayer());
        foreach (var friend in new[] { ben, cleo }) server.Do((Friendships friendships) => friendships.Begin(ann.Id, friend.Id));
        ben.Send(new SendMessageToUserReq { TargetUserId = ann.Id, Message = "Hello" });
        ben.Send(new DeclareGiftReq { RecipientUserId = ann.Id });
        ben.Buy("backgammon.gift.coinpack1");
        string many = $"[{string.Join(',', Enumerable.Range(1000, Many))}]";
        server.Do<Database>(db =>
        {
            db.Run($"""
                INSERT INTO accounts SELECT 'friend' || value, is_resident, created_at, name, avatar_data, picture_url, country, language, level, xp,
                    coins, max_coins, charges, active_dice_id, avatar_frame_id, last_seen_at, consent_at
                FROM accounts, json_each({many}) WHERE accounts.id = {ben.Id}
                """);
            db.Run($"INSERT INTO conversations SELECT value, 'friend' || value, {ann.Id} FROM json_each({many})");
            db.Run($"""
                INSERT INTO conversation_sides (conversation, user, partner, latest)
                SELECT value, {ann.Id}, 'friend' || value, value FROM json_each({many})
                UNION ALL SELECT value, 'friend' || value, {ann.Id}, value FROM json_each({many})
                """);
            db.Run($"""
                INSERT INTO private_messages (conversation, sender, stamp, text)
                SELECT value, 'friend' || value, value, 'Hello' FROM json_each({many})
                """);
            db.Run($"""
                INSERT INTO notifications SELECT 'gift' || value, user, record, prize, reason, 'friend' || value
                FROM notifications, json_each({many}) WHERE user = {ann.Id} AND sender = {ben.Id}
                """);
            db.Run($"INSERT INTO blocks (user, blocked, place) SELECT 'friend' || value, {ann.Id}, x'00' FROM json_each({many})");
            db.Run($"INSERT INTO player_reports SELECT 'friend' || value, {ann.Id}, 0, '' FROM json_each({many})");
        });

        var stepsOf = StepCounter(server);
        var calls = new Dictionary<string, Action>
        {
            ["sign-in"] = () => ann.SignIn(),
            ["conversations"] = () => ann.Send(new GetConversationsReq { Filter = ConversationFilter.NORMAL }),
            ["archived ones"] = () => ann.Send(new GetConversationsReq { Filter = ConversationFilter.ARCHIVED }),
            ["both"] = () => ann.Send(new GetConversationsReq { Filter = ConversationFilter.NORMAL_OR_ARCHIVED }),
            ["conversation"] = () => ann.Send(new GetMessagesReq { ConversationId = 1000, Count = 10 }),
            ["not read"] = () => ann.Send(new GetUnreadConversationCountReq()),
            ["messages not read"] = () => ann.Send(new GetTotalUnreadMessageCountReq()),
            ["notifications"] = () => ann.Send(new GetNotificationsReq()),
            ["opened gift"] = () => ann.Send(new RemoveNotificationReq { Id = "gift1000" }),
            ["gift"] = () => cleo.Send(new DeclareGiftReq { RecipientUserId = ann.Id }),
            ["second gift"] = () => ben.IsRefused(new DeclareGiftReq { RecipientUserId = ann.Id }),
            ["end"] = () => server.Running.Do(() => server.Get<Accounts>().Delete(ann.Id)),
        };
        var costs = calls.ToDictionary(call => call.Key, call => stepsOf(call.Value));
        while (server.Get<Accounts>().Find(ann.Id) is not null)
            costs["end"] = Math.Max(costs["end"], stepsOf(() => server.Running.RunDueTimers(TimeSpan.Zero)));
        Assert.All(costs, cost => Assert.InRange(cost.Value, 0, MostSteps));
    }

    /// <summary>Each change in a club once asked for each member who of five hundred strangers in its chat was shunned, and everybody waited.</summary>
    [Fact]
    public void However_many_strangers_have_written_in_a_club_its_news_are_cheap()
    {
        const string Theirs = "198.51.100.1";
        using var server = new TestServer();
        string club = server.FoundClub(server.NewPlayer(level: 12).Id);
        var pests = Enumerable.Range(0, 4).Select(_ => server.NewPlayer(level: 12, place: Theirs)).ToList();
        pests[3].Send(new JoinClubReq { ClubId = club });
        pests[3].Send(new SendClubChatMessageReq { Id = "line", Text = "Hello" });
        for (int i = 0; i < 20; i++)
        {
            var member = server.NewMember(club);
            foreach (var pest in pests.Take(3)) member.Send(new BlockUserReq { TargetUserId = pest.Id }, id: 404);
        }
        string many = $"[{string.Join(',', Enumerable.Range(1000, 500))}]";
        server.Do<Database>(db =>
        {
            db.Run($"""
                INSERT INTO accounts SELECT 'pest' || value, is_resident, created_at, name, avatar_data, picture_url, country, language, level, xp,
                    coins, max_coins, charges, active_dice_id, avatar_frame_id, last_seen_at, consent_at
                FROM accounts, json_each({many}) WHERE accounts.id = {pests[3].Id}
                """);
            db.Run($"INSERT INTO places SELECT 'pest' || value, place, born FROM places, json_each({many}) WHERE user = {pests[3].Id}");
            db.Run($"""
                INSERT INTO club_messages (club, id, user, stamp, record, name)
                SELECT club, 'pest' || value, 'pest' || value, stamp + value, record, name FROM club_messages, json_each({many})
                WHERE club_messages.id = 'line'
                """);
        });
        server.Run(TimeSpan.FromMinutes(5));
        var stepsOf = StepCounter(server);
        Assert.InRange(stepsOf(() => server.Do((ClubViews views) => views.TellMembers(club))), 1, 200_000);
    }

    /// <summary>All of them hear that he waits for them no more. With thirty members here in each of sixty clubs, everybody's moves waited for 0.4 s.</summary>
    [Fact]
    public void However_many_clubs_have_invited_somebody_moves_go_between_what_they_are_told_when_he_joins_one()
    {
        using var server = new TestServer();
        var guest = server.NewPlayer(level: 12);
        List<TestPlayer> leaders = [];
        foreach (string name in new[] { "Red Roofs", "White Walls", "Green Gates", "Blue Shutters" })
        {
            leaders.Add(server.NewPlayer(level: 12));
            string club = server.FoundClub(leaders[^1].Id, name);
            server.Do<Database>(db => db.Run($"INSERT INTO club_invitations VALUES ({club}, {guest.Id}, {leaders[^1].Id}, NULL)"));
        }
        leaders.ForEach(leader => leader.Pushes.Clear());

        server.Running.Do(() => server.Get<ClubMembership>().TryAdmit(server.Get<Clubs>().Of(leaders[0].Id)!, guest.Id));
        int told = Told();
        Assert.Equal(1, told);
        while (server.Running.UntilNextTimer <= TimeSpan.Zero)
        {
            server.Running.RunDueTimers(TimeSpan.Zero);
            Assert.InRange(Told() - told, 0, 1);
            told = Told();
        }
        Assert.Equal(leaders.Count, told);

        int Told() => leaders.Count(leader => leader.Pushes.OfType<ClubInfoChangedEvt>().Any());
    }

    /// <returns>What tells how many steps the database takes for something.</returns>
    private static Func<Action, int> StepCounter(TestServer server)
    {
        const int Hundred = 100;
        int steps = 0;
        raw.sqlite3_progress_handler(ConnectionOf(server.Get<Database>()).Handle, Hundred, Count, null);
        return call =>
        {
            steps = 0;
            call();
            return steps;
        };

        int Count(object nothing)
        {
            steps += Hundred;
            return 0;
        }
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "connection")]
    private static extern ref SqliteConnection ConnectionOf(Database db);

    /// <summary>The first weeks fill what is kept for some time; after them as much goes as comes, from month to month.</summary>
    [Fact]
    public void A_lively_town_hardly_grows_any_more_after_a_month()
    {
        using var server = new TestServer(lively: true);
        var player = server.NewPlayer(level: 12, coins: 100_000);
        server.Admit(server.Get<Clubs>().All().First(club => club.RequiredLevel <= 12).Id, player.Id);
        Spend(days: 33);
        long before = server.Get<Database>().Size;
        Spend(days: 30);
        Assert.InRange(server.Get<Database>().Size - before, -200_000, 200_000);

        void Spend(int days)
        {
            for (int day = 0; day < days; day++)
            {
                player.SignIn();
                server.FinishGame(player.Id);
                server.Run(Evening);
                player.Disconnect();
                server.Skip(TimeSpan.FromDays(1) - Evening);
            }
        }
    }
}
