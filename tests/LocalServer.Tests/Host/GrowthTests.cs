using System.Runtime.CompilerServices;
using Board;

namespace LocalServer.Tests;

/// <summary>What is stored stays small, however long people play.</summary>
public sealed class GrowthTests
{
    private static readonly TimeSpan Evening = TimeSpan.FromMinutes(5);

    /// <summary>Every message at a table reads all of it.</summary>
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

    /// <summary>Or the deletion of an account would take the longer, the more is stored.</summary>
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
