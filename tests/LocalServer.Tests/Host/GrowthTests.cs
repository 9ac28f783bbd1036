using System.Runtime.CompilerServices;
using Board;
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
        long before = Size();
        Spend(days: 30);
        Assert.InRange(Size() - before, -200_000, 200_000);

        // What is free to be used again doesn't count.
        long Size() => server.Get<Database>().One<long>(
            $"SELECT (page_count - freelist_count) * page_size FROM pragma_page_count, pragma_freelist_count, pragma_page_size");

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
