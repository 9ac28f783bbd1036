/*
 * Starts the program's own scripts as real processes on a virtual screen and judges them by the
 * lines they write, by pixels and by what the server has stored. xUnit makes a new instance for
 * each test, so no test sees another's folder or screen. A test opens a Sitting, waits with Until
 * for a line or a stored state, then ends the process and expects exit code 0. The stored table is
 * read straight from the database file, and only once a line has shown that the player sits at
 * one.
 */
using System.Text.Json.Nodes;
using Engine.Tests;
using Microsoft.Data.Sqlite;

namespace Desktop.Tests;

/// <summary><c>./play</c> as a new user meets it: built from the source, in a real window, with its own server and empty folders.</summary>
public sealed class FirstStartTests : IDisposable
{
    /// <summary>
    /// The player's points at the start: 2 + 5 + 3 + 5 = 15 checkers on 24 points. It is compared
    /// as text with what ToJsonString writes, so it must contain no spaces.
    /// </summary>
    private const string Opening = "[2,0,0,0,0,0,0,0,0,0,0,5,0,0,0,0,3,0,5,0,0,0,0,0]";
    /// <summary>
    /// A test's first wait covers the build too, hence half an hour instead of Until's usual 300
    /// seconds.
    /// </summary>
    private const int SecondsToBuild = 1800;

    private readonly string home = Directory.CreateTempSubdirectory("first-start-").FullName;
    private readonly VirtualScreen screen = new();

    public void Dispose()
    {
        screen.Dispose();
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public void A_new_user_gets_to_his_first_match_closes_the_window_and_comes_back_to_the_same_table()
    {
        Seat left;
        // The block ends the first process before the second one starts on the same folder.
        using (var first = new Sitting(screen, home))
        {
            first.Until(() => first.HasWritten("Authentication success"), "sign-in", seconds: SecondsToBuild);
            first.Until(() => first.HasWritten("Starting tutorial: GameFirst"), "consent", () => first.TryClickYellow());
            first.Until(() => first.HasWritten("Starting tutorial: MenuFirst"), "way out of the first game", () =>
            {
                // With no red button in sight it clicks a fixed place near the upper right corner,
                // and looks for red again at the next attempt.
                if (!first.TryClickRed()) first.Click(1210, 110);
            });
            first.Until(() => first.HasWritten("FindMatch"), "end of the menu's tour", () =>
            {
                if (!first.TryClickYellow()) first.Click(185, 498);
            });
            first.Until(() => first.HasWritten("UserState: IN_GAME"), "table");
            Assert.Equal("IE", CountryOfPlayer());

            // The dice, and in turn each of his four points.
            var places = new Queue<(int X, int Y)>([(1215, 625), (295, 80), (700, 640), (525, 640), (990, 80)]);
            // Each attempt clicks the foremost place and puts it back at the end, so all five come
            // round again after about two seconds. The wait ends only when the server has stored a
            // changed board.
            first.Until(() => SeatOfPlayer().Checkers != Opening, "move", () =>
            {
                first.Click(places.Peek().X, places.Peek().Y);
                places.Enqueue(places.Dequeue());
            });
            Assert.Equal(0, first.CloseWindow());
            Assert.DoesNotContain("Exception", first.Output);
            left = SeatOfPlayer();
        }

        using var second = new Sitting(screen, home);
        // The order matters: SeatOfPlayer fails the test when there is no open table, so the line
        // must have come first.
        second.Until(() => second.HasWritten("UserState: IN_GAME") && SeatOfPlayer().IsPresent && IsWood(), "return to the table");
        Assert.Equal((left.Table, left.Checkers), (SeatOfPlayer().Table, SeatOfPlayer().Checkers));
        Assert.False(second.HasWritten("Created new guest account"));
        Assert.Equal(0, second.CloseWindow());

        // In the middle of the board, but for where the two dice lie.
        bool IsWood() => new[] { 350, 540, 930 }.Any(x => second.ColorAt(x, 352) is { Red: > 215, Green: > 165 and < 225, Blue: < 185 });
    }

    /// <summary>The line once seemed cut for good, because the same words weren't written twice; and who was ended from outside said nothing.</summary>
    [Fact]
    public void A_developer_reads_each_time_that_the_line_to_the_server_is_back_and_what_ended_the_game()
    {
        using var sitting = new Sitting(screen, home, "--staging");
        sitting.Until(() => TimesThere() == 1, "line", seconds: SecondsToBuild);
        // F8 is pressed only until the loss has been written; from then on the wait leaves the
        // line to come back by itself.
        sitting.Until(() => TimesThere() == 2, "way back", seconds: 60, attempt: () =>
        {
            if (!sitting.HasWritten("CONNECTED -> DISCONNECTED")) screen.Do("key F8");
        });
        Assert.Equal(0, sitting.Terminate());
        Assert.True(sitting.HasWritten("SIGTERM"));

        // Two occurrences cut the text into three pieces, so the count is one less than the
        // pieces.
        int TimesThere() => sitting.Output.Split("CONNECTING -> CONNECTED").Length - 1;
    }

    [Fact]
    public void A_server_alone_runs_until_it_is_ended()
    {
        // The space shows whether the script hands the path on as one word; split in two, it would
        // put no server.db here. Port 0 lets the system pick a free one.
        string folder = $"{home}/of two words";
        using var serving = new Sitting(screen, home, $"--data \"{folder}\" --listen ws://127.0.0.1:0", Sitting.Script("serve"));
        serving.Until(() => serving.HasWritten("Listening on"), "server", seconds: SecondsToBuild);
        Assert.True(File.Exists($"{folder}/server.db"));
        Assert.Equal(0, serving.Terminate());
    }

    /// <summary>So does Windows with whole ranges, and Linux with those below 1024 for whoever lacks the right.</summary>
    [Fact]
    public void A_server_to_which_the_system_refuses_its_port_takes_another()
    {
        File.WriteAllText($"{home}/port", "80");
        var (program, arguments) = (Sitting.Script("serve"), $"--data {home}");
        // Root may open port 80, so the script is then started without that capability and is
        // refused like an ordinary user.
        if (Environment.IsPrivilegedProcess) (program, arguments) = ("setpriv", $"--bounding-set -net_bind_service \"{program}\" {arguments}");
        using var serving = new Sitting(screen, home, arguments, program);
        serving.Until(() => serving.HasWritten("Listening on"), "server", seconds: SecondsToBuild);
        Assert.Equal(0, serving.Terminate());
    }

    private string CountryOfPlayer()
    {
        using var db = OpenDatabase();
        using var query = new SqliteCommand("SELECT country FROM accounts WHERE NOT is_resident", db);
        return (string)query.ExecuteScalar()!;
    }

    private SqliteConnection OpenDatabase()
    {
        // Read-only, so that looking can neither create nor change the file. Without pooling the
        // file is closed with the connection, before the folder is deleted.
        var db = new SqliteConnection($"Data Source={home}/backgammon-server/server.db;Mode=ReadOnly;Pooling=False");
        db.Open();
        return db;
    }

    /// <summary>As the server has stored it. There is one person in its town.</summary>
    private Seat SeatOfPlayer()
    {
        using var db = OpenDatabase();
        using var query = new SqliteCommand(
            """
            SELECT user, document FROM last_tables JOIN game_tables AS game ON game.id = game_table JOIN accounts ON accounts.id = user
            WHERE NOT is_resident AND ended_at IS NULL
            """,
            db);
        using var row = query.ExecuteReader();
        Assert.True(row.Read(), "He sits at no table.");
        var table = JsonNode.Parse(row.GetString(1))!;
        // The board lists its seats in the same order as the table, so the index of the player's
        // seat also finds his points.
        var seat = table["Seats"]!.AsArray().Single(seat => (string?)seat!["UserId"] == row.GetString(0))!;
        return new((string)table["Id"]!, table["Board"]!["Seats"]![seat.GetElementIndex()]!["Points"]!.ToJsonString(), seat["AwayUntil"] is null);
    }

    private sealed record Seat(string Table, string Checkers, bool IsPresent);
}
