namespace LocalServer;

/// <summary>
/// Whoever finds a match with a person and lets it go, or later lets his time pass, has taken that person's time. He goes on with residents,
/// longer each time, and then meets others last: whose line is poor waits no longer than anybody else. So do new accounts of his place, which
/// may be his too; and whom he has let down, for his next game, and for one more each time it goes on: whatever strangers do, most are played.
/// </summary>
public sealed class Lapses(
    Database db, Tables tables, Places places, Accounts accounts, Encounters encounters, Shelf<PlayRecord> records, ServerClock clock) : Feature
{
    private const int MostOfPlace = 4, MostKept = 10_000;

    private static readonly TimeSpan
        FirstPause = TimeSpan.FromSeconds(5), LongestPause = TimeSpan.FromMinutes(5), Kept = TimeSpan.FromMinutes(30);

    private static readonly TimeSpan ShortestInCompetition = TimeSpan.FromMinutes(3);

    /// <summary>By account, and by place.</summary>
    private readonly Remembered<string, (int Times, DateTime Last)> lapses = new(db);

    /// <summary>So many games with residents come next.</summary>
    private readonly Remembered<string, (int Games, DateTime Last)> letDown = new(db);

    /// <summary>
    /// Who was ready for a table that never began was let down by who wasn't. If both were, but one when the other had waited for long, nobody can
    /// tell whose fault it was: a slow computer's, or a stranger's who lets others wait.
    /// </summary>
    public override void Start() => tables.CalledOff += table =>
    {
        if (table.IsPrivate || table.Seats.Any(seat => seat.Computer is not null)) return;
        var (one, other) = (table.Seats[0], table.Seats[1]);
        if (!one.IsReady) Count(one.UserId!, other.UserId!);
        if (!other.IsReady) Count(other.UserId!, one.UserId!);
        if (!one.IsReady || !other.IsReady) return;
        encounters.Part(one.UserId!, other.UserId!);
        LetDown(one.UserId!);
        LetDown(other.UserId!);
    };

    public override void GameBegan(Table table)
    {
        foreach (string userId in table.Seats.Select(seat => seat.UserId).OfType<string>())
            if (letDown.Of(userId) is { Games: > 0 } left) letDown[userId] = left with { Games = left.Games - 1 };
    }

    public override void SpareGameFinished(FinishedGame game) => GameFinished(game);

    /// <summary>
    /// A win in a competition that came so soon is one, but was no game. Accomplices could else lose a whole arena in a second; so residents are
    /// next. So they are, from the second time on, for whom strangers from ever other places leave no game.
    /// </summary>
    public override void GameFinished(FinishedGame game)
    {
        if (game is not { IsDrawn: false, IsMatched: true, Winner.UserId: { } winner, Loser.UserId: { } loser }) return;
        if (game.HasKeptWaiting) Count(loser, winner, hasPlayed: !encounters.WasNone(game));
        else if (Pairings.IsCompetition(game.Room) && clock.Now < game.StartedAt + ShortestInCompetition && !accounts.Get(loser).IsResident)
            LetDown(winner);
        if (!encounters.HaveMetInVain(winner, loser)) return;
        foreach (string userId in new[] { winner, loser }.Where(userId => encounters.TimesInVain(userId) > 1)) LetDown(userId);
    }

    /// <param name="hasPlayed">And then left. When a school's line fails, or the bell rings, many there do, and the others aren't to blame.</param>
    public void Count(string userId, string otherId, bool hasPlayed = false)
    {
        encounters.Part(userId, otherId);
        LetDown(otherId);
        Count(userId);
        if (!hasPlayed && PlaceOf(userId) is { } place) Count(place);
    }

    public int TimesOf(string who) => lapses.Of(who) is var known && clock.Now < known.Last + Kept ? known.Times : 0;

    public bool MeetsPeople(string userId) =>
        !Pauses(userId)
        && !WasLetDown(userId)
        && (PlaceOf(userId) is not { } place || TimesOf(place) < MostOfPlace || (TimesOf(userId) == 0 && records.Of(userId).IsOfRegular()));

    /// <summary>His next game is with a resident.</summary>
    public bool WasLetDown(string userId) => letDown.Of(userId) is { Games: > 0, Last: var last } && clock.Now < last + Kept;

    /// <summary>He may have gone, and his account with him.</summary>
    private string? PlaceOf(string userId) => places.Of(userId) ?? places.FirstOf(userId);

    private void Count(string who)
    {
        if (lapses.Count > MostKept) lapses.Forget(known => clock.Now >= known.Last + Kept);
        lapses[who] = (TimesOf(who) + 1, clock.Now);
    }

    private bool Pauses(string userId) => TimesOf(userId) is > 0 and var times
        && clock.Now < lapses.Of(userId).Last + TimeSpan.FromSeconds(Math.Min(FirstPause.TotalSeconds * Math.Pow(2, times - 1), LongestPause.TotalSeconds));

    private void LetDown(string userId)
    {
        if (letDown.Count > MostKept) letDown.Forget(known => known.Games <= 0 || clock.Now >= known.Last + Kept);
        letDown[userId] = (Math.Max(1, encounters.TimesInVain(userId) - 1), clock.Now);
    }
}
