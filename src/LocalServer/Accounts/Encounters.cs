namespace LocalServer;

/// <summary>
/// How often two people have played each other today. Beyond what an evening allows, their games move the stake and count for nothing else,
/// or two accounts of one player could earn whatever he likes. In contests with others much less counts, and nothing within one place. All
/// accounts of a place are one opponent.
/// </summary>
public sealed class Encounters(Accounts accounts, Places places, Shelf<PlayRecord> records, ServerClock clock)
{
    private const int MostInDay = 60, MostAtOnce = 10, MostInContest = 3;

    /// <summary>Nobody plays so few games to get there that he is no regular. But levels are for sale.</summary>
    private const int LevelOfRegulars = 8;

    /// <summary>The shortest games that are really played.</summary>
    private static readonly TimeSpan ForOneMore = TimeSpan.FromMinutes(1);

    private readonly Dictionary<(string UserId, string Name), (int Games, DateTime First)> met = [];

    /// <summary>The stakes that contests have counted today.</summary>
    private readonly Dictionary<(string UserId, string Name), double> contested = [];

    private DateTime day;

    /// <summary>False for a game that is one too many.</summary>
    public bool Count(FinishedGame game) =>
        PeopleIn(game) is not var (winner, loser) || (Count(winner, loser) & Count(loser, winner));

    /// <summary>
    /// Accounts and coins can be had for nothing, and two who know each other raise as they like. So from one opponent contests count a few
    /// stakes a day, and in a dear room nothing from one who has hardly played.
    /// </summary>
    public double TakeShareInContests(FinishedGame game)
    {
        if (PeopleIn(game) is not var (winner, loser)) return 1;
        if (ShareName(winner, loser) || (game.Room.MinLevel >= LevelOfRegulars && !records.Of(loser).IsOfRegular())) return 0;
        BeginDay();
        string[] names = NamesOf(loser);
        double stakes = game.CoinsWon > 0 ? (double)game.CoinsWon / game.Room.Stake : 1;
        double taken = Math.Min(stakes, MostInContest - names.Max(name => contested.GetValueOrDefault((winner, name))));
        foreach (string name in names) contested[(winner, name)] = contested.GetValueOrDefault((winner, name)) + taken;
        return taken / stakes;
    }

    /// <summary>They come from one place, or have met so often today, and so may have chosen each other.</summary>
    public bool AreClose(string userId, string otherId, int games = MostInContest) => ShareName(userId, otherId)
        || (day == clock.Now.Date && NamesOf(otherId).Any(name => MeetingsOf(userId, name).Games >= games));

    /// <summary>As it stood while they played: to be asked before this game is counted.</summary>
    public bool AreClose(FinishedGame game) => PeopleIn(game) is var (winner, loser) && AreClose(winner, loser);

    private (string Winner, string Loser)? PeopleIn(FinishedGame game) =>
        game is { IsDrawn: false, Winner.UserId: { } winner, Loser.UserId: { } loser }
        && !accounts.Get(winner).IsResident && !accounts.Get(loser).IsResident ? (winner, loser) : null;

    private bool ShareName(string userId, string otherId) => NamesOf(userId).Intersect(NamesOf(otherId)).Any();

    private void BeginDay()
    {
        if (day == clock.Now.Date) return;
        met.Clear();
        contested.Clear();
        day = clock.Now.Date;
    }

    private bool Count(string userId, string otherId)
    {
        BeginDay();
        string[] names = NamesOf(otherId);
        if (names.Any(name => IsEnough(MeetingsOf(userId, name)))) return false;
        foreach (string name in names)
        {
            var (games, first) = MeetingsOf(userId, name);
            met[(userId, name)] = (games + 1, first);
        }
        return true;
    }

    private bool IsEnough((int Games, DateTime First) meetings) =>
        meetings.Games >= Math.Min(MostInDay, MostAtOnce + ((clock.Now - meetings.First) / ForOneMore));

    private (int Games, DateTime First) MeetingsOf(string userId, string name) => met.GetValueOrDefault((userId, name), (0, clock.Now));

    /// <summary>His own, and that of the place from which he came last: neither helps by being changed alone.</summary>
    private string[] NamesOf(string userId) => places.Of(userId) is { } place ? [userId, place] : [userId];
}
