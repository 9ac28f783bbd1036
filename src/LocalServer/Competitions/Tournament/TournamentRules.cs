using System.Globalization;

namespace LocalServer;

/// <param name="Points">So many complete it.</param>
public sealed record TournamentRank(Room Room, int Points, long Fee, long Reward);

/// <param name="Rings">The weeks take them in turn, as they do the boards.</param>
/// <param name="ResumePrice">In charges, for a point that was just lost.</param>
[DataFile("tournament.json")]
public sealed record TournamentRules(TournamentRank[] Ranks, string[] Rings, string[] Boards, int ResumePrice) : IChecked
{
    public const int RankCount = 5;

    /// <summary>A Monday. The weeks are stored by their number from here on.</summary>
    private static readonly DateTime FirstWeek = new(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc);

    public static int WeekAt(DateTime time) => (int)Math.Floor((time - FirstWeek).TotalDays / 7) + 1;

    public static DateTime EndOf(int week) => FirstWeek.AddDays(7 * week);

    /// <summary>The number that a calendar gives this week, which clients show.</summary>
    public static int CalendarWeekOf(int week) => ISOWeek.GetWeekOfYear(EndOf(week).AddDays(-1));

    public string RingOf(int week) => InTurn(Rings, week);

    public List<string> BoardsOf(int week) => [.. Enumerable.Range(week, RankCount).Select(turn => InTurn(Boards, turn))];

    public void Check(DataCheck check)
    {
        check.That(Ranks.Length == RankCount, nameof(Ranks), $"the screen shows {RankCount}");
        check.That(Boards.Distinct().Count() >= RankCount && Rings.Length > 0, nameof(Boards), "a week needs a ring, and a board for each rank");
        foreach (var rank in Ranks)
            check.That(rank is { Points: >= 1 and <= 5, Fee: >= 0, Room.Kind: RoomKind.Tournament }, rank.Room.Id, "it needs 1 to 5 points, a fee and the kind Tournament");
        foreach (string ring in Rings) new Prize { Trophy = ring }.Check(check);
    }

    private static string InTurn(string[] all, int turn) => all[((turn % all.Length) + all.Length) % all.Length];
}
