namespace LocalServer;

/// <summary>
/// How often people have played each other lately. Beyond what an evening allows, their games move the stake and count for nothing else, or two
/// accounts of one player could earn whatever he likes. All accounts of a place are one opponent.
/// </summary>
public sealed class Encounters(Accounts accounts, Places places, Shelf<PlayRecord> records, ServerClock clock)
{
    private const string Anybody = "";
    private const int MostInDay = 120, MostAtOnce = 10, StakesAtOnce = 3, FewestRolls = 3;

    /// <summary>Nobody plays so few games to get there that he is no regular. But levels are for sale.</summary>
    private const int LevelOfRegulars = 8;

    /// <summary>The shortest games that are really played, and the usual ones.</summary>
    private static readonly TimeSpan ForOneMore = TimeSpan.FromMinutes(1), UsualGame = TimeSpan.FromMinutes(5);

    /// <summary>So long it takes to win one from the same person or club again and again.</summary>
    private static readonly TimeSpan ForOneStake = TimeSpan.FromMinutes(30);

    /// <summary>Behind one address there may be hundreds, so only the second such game with one of them parts him from those who are new there.</summary>
    private static readonly TimeSpan WithOthersAfterBrief = TimeSpan.FromMinutes(30), MostWithOthers = 2 * WithOthersAfterBrief;

    private readonly Dictionary<(string UserId, string Name), (int Games, DateTime First)> met = [];

    private readonly Burdens<(string UserId, string Name)> contested = new(clock), brief = new(clock);

    private DateTime day;

    /// <summary>False for a game that is one too many.</summary>
    public bool Count(FinishedGame game)
    {
        if (PeopleIn(game) is not var (winner, loser)) return true;
        if (game.IsMatched && (clock.Now < game.StartedAt + ForOneMore || game.Seats.Any(seat => seat.Rolls.Count < FewestRolls)))
        {
            AddBrief(winner, loser);
            AddBrief(loser, winner);
        }
        return Count(winner, loser) & Count(loser, winner);
    }

    /// <summary>
    /// A game of theirs was over before it was one, whoever wanted it so. Now it is the others' turn, or strangers could fill somebody's evening
    /// with such games. Nobody else is kept from either, but who is new where the other one plays.
    /// </summary>
    public bool HaveMetInVain(string userId, string otherId) => HasMetInVain(userId, otherId) || HasMetInVain(otherId, userId);

    /// <summary>
    /// Accounts and coins can be had for nothing, and two who know each other raise as they like. So contests count a few stakes from one
    /// opponent, and more only as fast as honest play brings them; in a dear room nothing from one who has hardly played.
    /// </summary>
    public double TakeShareInContests(FinishedGame game)
    {
        if (PeopleIn(game) is not var (winner, loser)) return 1;
        if (game.Room.MinLevel >= LevelOfRegulars && !records.Of(loser).IsOfRegular()) return 0;
        string[] names = NamesOf(loser);
        double stakes = game.CoinsWon > 0 ? (double)game.CoinsWon / game.Room.Stake : 1;
        double left = StakesAtOnce - names.Max(name => contested.Of((winner, name)) / ForOneStake);
        if (left < 1) return 0;
        double taken = Math.Min(stakes, left);
        foreach (string name in names) contested.Add((winner, name), taken * ForOneStake);
        return taken / stakes;
    }

    /// <summary>They come from one place, or have played each other today.</summary>
    public bool KnowEachOther(string userId, string otherId) =>
        NamesOf(userId).Intersect(NamesOf(otherId)).Any() || HaveMet(userId, otherId, games: 1);

    /// <summary>They have met more often today than real games allow.</summary>
    public bool MeetTooOften(string userId, string otherId) => HaveMet(userId, otherId, StakesAtOnce, UsualGame);

    /// <summary>As it stood while they played: to be asked before this game is counted.</summary>
    public bool MeetTooOften(FinishedGame game) => PeopleIn(game) is var (winner, loser) && MeetTooOften(winner, loser);

    private void AddBrief(string userId, string otherId)
    {
        foreach (var who in NamesOf(otherId).Append(Anybody).Select(name => (userId, name)))
        {
            if (brief.Of(who) + WithOthersAfterBrief <= MostWithOthers) brief.Add(who, WithOthersAfterBrief);
        }
    }

    /// <summary>It is asked for each who waits, so the quickest answer is the first.</summary>
    private bool HasMetInVain(string userId, string otherId) => brief.Of((userId, Anybody)) > TimeSpan.Zero
        && (brief.Of((userId, otherId)) > TimeSpan.Zero
            || (places.Of(otherId) is { } place && brief.Of((userId, place)) > WithOthersAfterBrief && !records.Of(otherId).IsOfRegular()));

    private (string Winner, string Loser)? PeopleIn(FinishedGame game) =>
        game is { IsDrawn: false, Winner.UserId: { } winner, Loser.UserId: { } loser }
        && !accounts.Get(winner).IsResident && !accounts.Get(loser).IsResident ? (winner, loser) : null;

    private bool Count(string userId, string otherId)
    {
        if (day != clock.Now.Date) met.Clear();
        day = clock.Now.Date;
        if (HaveMet(userId, otherId, MostInDay) || HaveMet(userId, otherId, MostAtOnce, ForOneMore)) return false;
        foreach (string name in NamesOf(otherId))
        {
            var (games, first) = met.GetValueOrDefault((userId, name), (0, clock.Now));
            met[(userId, name)] = (games + 1, first);
        }
        return true;
    }

    /// <param name="games">Today.</param>
    /// <param name="forOneMore">With each such time since the first, it takes one more.</param>
    private bool HaveMet(string userId, string otherId, int games, TimeSpan? forOneMore = null) => day == clock.Now.Date
        && NamesOf(otherId).Any(name => met.TryGetValue((userId, name), out var meetings)
            && meetings.Games >= games + (forOneMore is { } pause ? (int)((clock.Now - meetings.First) / pause) : 0));

    /// <summary>His own, and that of the place from which he came last: neither helps by being changed alone.</summary>
    private string[] NamesOf(string userId) => places.Of(userId) is { } place ? [userId, place] : [userId];
}
