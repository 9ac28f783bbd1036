namespace LocalServer;

/// <summary>
/// How often people have played each other lately. Accounts can be had for nothing, and two of one player could earn whatever he likes. So all
/// accounts of a place are one opponent, with whom as many games count as friends play in an evening, and only a few at a time where contests
/// count wins and deeds. Where they count what is won, <see cref="Takings"/> do the rest.
/// </summary>
public sealed class Encounters(
    Database db, Accounts accounts, AccountRules rules, Rooms rooms, Places places, Shelf<PlayRecord> records, ServerClock clock)
{
    private const string Anybody = "", Newcomers = "newcomers";

    private const int MostInDay = 120, FewestRolls = 3;

    private static readonly TimeSpan ShortestGame = TimeSpan.FromMinutes(1);

    private readonly Recent games = new(clock, db, most: 10, pause: TimeSpan.FromMinutes(1)),
        inContests = new(clock, db, most: 3, pause: TimeSpan.FromMinutes(10)),
        inVain = new(clock, db, most: 4, pause: TimeSpan.FromMinutes(30));

    private readonly Remembered<(string UserId, string Name), int> today = new(db);

    private DateTime day;

    /// <returns>False for a game that is one too many: it moves the stake, and counts for nothing else.</returns>
    public bool Count(FinishedGame game)
    {
        if (!IsPerson(game.Winner) || !IsPerson(game.Loser)) return true;
        var (winner, loser) = (game.Winner.UserId!, game.Loser.UserId!);
        if (game.IsMatched && WasNone(game)) Part(winner, loser);
        return Count(winner, loser) & Count(loser, winner);
    }

    /// <summary>It has just ended, and somebody hardly played.</summary>
    public bool WasNone(FinishedGame game) =>
        (game.PlayedUntil ?? clock.Now) < game.StartedAt + ShortestGame || game.Seats.Any(seat => seat.Rolls.Count < FewestRolls);

    /// <summary>Lately: his wins over the other, and what he does in their games, count no more on the hot board and in ranked events.</summary>
    public bool MeetTooOften(string userId, string otherId) => NamesOf(otherId).Any(name => inContests.AreMost((userId, name)));

    /// <summary>
    /// Where the game would have been on other days: while all rooms are open, or an event has dear ones for everybody, a new account with coins from
    /// the shop plays for more than the town's best win in an evening. The shop sells levels, too, and a friend gives them away: they count as little.
    /// </summary>
    /// <param name="isOfEvent">The event's own ranking takes its rooms as they are: whoever stands there has won in them.</param>
    public Room RoomInContests(FinishedGame game, bool isOfEvent = false) =>
        accounts.Find(game.Winner.UserId) is not { } winner || (isOfEvent && winner.Level >= game.Room.MinLevel)
            ? game.Room
            : RoomInContests(winner, game.Room);

    /// <inheritdoc cref="RoomInContests(FinishedGame, bool)"/>
    public Room RoomInContests(Account account, Room room)
    {
        var dearest = rooms.DearestAt(EarnedLevelOf(account));
        return dearest.Stake < room.Stake ? dearest : room;
    }

    /// <summary>
    /// They have found each other, and it came to no game, whoever wanted it so. Now it is the others' turn, or strangers could fill somebody's
    /// evening with that. Nobody else is kept from either, but who plays where the other one does.
    /// </summary>
    public void Part(string userId, string otherId)
    {
        Note(userId, otherId, places.Of(otherId));
        Note(otherId, userId, places.Of(userId));
    }

    /// <summary>By his own wish he meets the other no more, who may come back with his next account.</summary>
    public void Avoid(string userId, string otherId) => Note(userId, otherId, places.FirstOf(otherId));

    /// <inheritdoc cref="Part"/>
    public bool HaveMetInVain(string userId, string otherId) => HasMetInVain(userId, otherId) || HasMetInVain(otherId, userId);

    /// <summary>Lately, with whomever: the next might be one more of them, from wherever he comes.</summary>
    public int TimesInVain(string userId) => inVain.Of((userId, Anybody));

    /// <summary>They come from one place, or have played each other today.</summary>
    public bool KnowEachOther(string userId, string otherId) =>
        NamesOf(userId).Intersect(NamesOf(otherId)).Any() || NamesOf(otherId).Any(name => GamesToday(userId, name) > 0);

    public bool HavePlayedToday(string userId, string otherId) => GamesToday(userId, otherId) > 0;

    public bool IsPerson(FinishedSeat seat) => seat.UserId is { } userId && !accounts.Get(userId).IsResident;

    /// <summary>His own, and that of the place from which he came last: neither helps by being changed alone.</summary>
    public string[] NamesOf(string userId) => places.Of(userId) is { } place ? [userId, place] : [userId];

    /// <summary>
    /// All who haven't really played, or came so lately, are one, too, wherever they are: a few new accounts once made the first of the day in minutes.
    /// </summary>
    public string[] NamesInContests(string userId, TimeSpan lately) =>
        records.Of(userId).IsOfRegular() && accounts.Get(userId).CreatedAt <= clock.Now - lately ? NamesOf(userId) : [.. NamesOf(userId), Newcomers];

    private int EarnedLevelOf(Account account)
    {
        int level = account.Level;
        for (long xp = account.Xp - records.Of(account.Id).XpApart; xp < 0 && level > 1; xp += rules.XpFor(level)) level--;
        return level;
    }

    private bool Count(string userId, string otherId)
    {
        string[] names = NamesOf(otherId);
        if (names.Any(name => GamesToday(userId, name) >= MostInDay || games.AreMost((userId, name)))) return false;
        foreach (string name in names)
        {
            today[(userId, name)] = GamesToday(userId, name) + 1;
            games.Add((userId, name));
            inContests.Add((userId, name));
        }
        return true;
    }

    private int GamesToday(string userId, string name)
    {
        if (day != clock.Now.Date) today.Clear();
        day = clock.Now.Date;
        return today.Of((userId, name));
    }

    /// <summary>
    /// Behind one address there may be hundreds, so only the second such game with one of them parts him from those who are new there, and the
    /// fourth from all. It is asked for each who waits, so the quickest answer is the first.
    /// </summary>
    private bool HasMetInVain(string userId, string otherId) => inVain.Of((userId, Anybody)) > 0
        && (inVain.Of((userId, otherId)) > 0
            || new[] { places.Of(otherId), places.FirstOf(otherId) }.OfType<string>().Any(place => inVain.Of((userId, place)) > 1
                && (inVain.AreMost((userId, place)) || !records.Of(otherId).IsOfRegular())));

    private void Note(string userId, string otherId, string? place)
    {
        foreach (string name in new[] { otherId, place, Anybody }.OfType<string>()) inVain.Add((userId, name));
    }

    /// <summary>So many at most; after each such pause it is one less.</summary>
    private sealed class Recent(ServerClock clock, Database db, int most, TimeSpan pause)
    {
        private readonly Burdens<(string UserId, string Name)> burdens = new(clock, db);

        public int Of((string, string) pair) => (int)Math.Ceiling(burdens.Of(pair) / pause);

        public bool AreMost((string, string) pair) => Of(pair) >= most;

        public void Add((string, string) pair)
        {
            if (!AreMost(pair)) burdens.Add(pair, pause);
        }
    }
}
