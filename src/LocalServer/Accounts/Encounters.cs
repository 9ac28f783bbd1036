namespace LocalServer;

/// <summary>
/// How often people have played each other lately. Beyond what an evening allows, their games move the stake and count for nothing else, or two
/// accounts of one player could earn whatever he likes. All accounts of a place are one opponent.
/// </summary>
public sealed class Encounters(
    Accounts accounts, Places places, Clubs clubs, Rooms rooms, ClashRules clash, Shelf<PlayRecord> records, ServerClock clock)
{
    private const string Anybody = "", Computer = "";
    private const int MostInDay = 120, MostAtOnce = 10, StakesAtOnce = 3, FewestRolls = 3;

    /// <summary>A fifth of what the town's best wins in a day.</summary>
    private const int CoinsAtOnce = 100_000;

    /// <summary>Nobody plays so few games to get there that he is no regular. But levels are for sale.</summary>
    private const int LevelOfRegulars = 8;

    /// <summary>The shortest games that are really played, and how soon two who play with whomever they find meet again.</summary>
    private static readonly TimeSpan ForOneMore = TimeSpan.FromMinutes(1), ForOneByChance = TimeSpan.FromMinutes(15);

    /// <summary>So long it takes to win one from the same person or club again and again.</summary>
    private static readonly TimeSpan ForOneStake = TimeSpan.FromMinutes(30);

    /// <summary>
    /// Behind one address there may be hundreds, so only the second such game with one of them parts him from those who are new there, and the
    /// fourth from all.
    /// </summary>
    private static readonly TimeSpan WithOthersAfterBrief = TimeSpan.FromMinutes(30), MostWithOthers = 4 * WithOthersAfterBrief;

    private readonly Dictionary<(string UserId, string Name), (int Games, DateTime First)> met = [];

    private readonly Burdens<(string UserId, string Name)> contested = new(clock), brief = new(clock);

    /// <summary>Today: by winners in coins, by clubs in points of the clash, which tell what a win in each room is worth.</summary>
    private readonly Dictionary<(string Side, string Name), long> taken = [];

    private DateTime day;

    /// <summary>False for a game that is one too many.</summary>
    public bool Count(FinishedGame game)
    {
        BeginDay();
        if (PeopleIn(game) is not var (winner, loser))
        {
            if (game is { IsDrawn: false, Winner.UserId: { } one }) Meet(one, Computer);
            return true;
        }
        if (game.IsMatched && (clock.Now < game.StartedAt + ForOneMore || game.Seats.Any(seat => seat.Rolls.Count < FewestRolls)))
            Part(winner, loser);
        return Count(winner, loser) & Count(loser, winner);
    }

    /// <summary>
    /// They have found each other, and it came to no game, whoever wanted it so. Now it is the others' turn, or strangers could fill somebody's
    /// evening with that. Nobody else is kept from either, but who plays where the other one does.
    /// </summary>
    public void Part(string userId, string otherId)
    {
        AddBrief(userId, otherId);
        AddBrief(otherId, userId);
    }

    /// <inheritdoc cref="Part"/>
    public bool HaveMetInVain(string userId, string otherId) => HasMetInVain(userId, otherId) || HasMetInVain(otherId, userId);

    /// <summary>
    /// Accounts and coins can be had for nothing, and two who know each other raise as they like. So contests count a few stakes from one
    /// opponent, and more only as fast as honest play brings them; in a dear room nothing from one who has hardly played, and many coins only as
    /// the computer loses them too.
    /// </summary>
    public double TakeShareInContests(FinishedGame game)
    {
        if (PeopleIn(game) is not var (winner, loser))
        {
            if (game is { IsDrawn: false, Winner.UserId: { } one }) Take(one, [Computer], game.CoinsWon);
            return 1;
        }
        if (game.Room.MinLevel >= LevelOfRegulars && !records.Of(loser).IsOfRegular()) return 0;
        string[] names = NamesOf(loser);
        double stakes = game.CoinsWon > 0 ? (double)game.CoinsWon / game.Room.Stake : 1;
        double left = StakesAtOnce - names.Max(name => contested.Of((winner, name)) / ForOneStake);
        if (left < 1) return 0;
        double share = Math.Min(stakes, left) / stakes;
        if (game.CoinsWon > 0) share = Math.Min(share, (double)LeftFor(winner, names, CoinsAtOnce) / game.CoinsWon);
        if (share <= 0) return 0;
        foreach (string name in names) contested.Add((winner, name), share * stakes * ForOneStake);
        Take(winner, names, (long)(share * game.CoinsWon));
        return share;
    }

    /// <summary>
    /// A club has many members, and each would take his own share. So all that it takes in a day from one person or place is worth half a
    /// knockout, and more only as its members win from the computer too, as they do wherever people really play.
    /// </summary>
    /// <returns>False for a win that is too much.</returns>
    public bool TakeForClub(FinishedGame game)
    {
        if (game.IsDrawn || clubs.MemberOf(game.Winner.UserId) is not { UserId: var winner, ClubId: var club } || accounts.Get(winner).IsResident)
            return true;
        string[] names = PeopleIn(game) is var (_, loser) ? NamesOf(loser) : [Computer];
        int points = clash.PointsIn(game.Room, rooms.BetRooms);
        if (!names.Contains(Computer) && points > LeftFor(club, names, clash.KnockoutLead / 2)) return false;
        Take(club, names, points);
        return true;
    }

    /// <summary>They come from one place, or have played each other today.</summary>
    public bool KnowEachOther(string userId, string otherId) =>
        NamesOf(userId).Intersect(NamesOf(otherId)).Any() || HaveMet(userId, otherId, games: 1);

    /// <summary>Today, for what he does in their games to count in contests. Who plays with whomever he finds also wins from the computer.</summary>
    public bool MeetTooOften(string userId, string otherId) =>
        HaveMet(userId, otherId, StakesAtOnce + met.GetValueOrDefault((userId, Computer)).Games, ForOneByChance);

    /// <param name="atOnce">More than that only as the side wins from the computer.</param>
    private long LeftFor(string side, string[] names, long atOnce) =>
        atOnce + taken.GetValueOrDefault((side, Computer)) - names.Max(name => taken.GetValueOrDefault((side, name)));

    private void Take(string side, string[] names, long amount)
    {
        foreach (string name in names) taken[(side, name)] = taken.GetValueOrDefault((side, name)) + amount;
    }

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
            || (places.Of(otherId) is { } place && brief.Of((userId, place)) is var there && there > WithOthersAfterBrief
                && (there > 3 * WithOthersAfterBrief || !records.Of(otherId).IsOfRegular())));

    private (string Winner, string Loser)? PeopleIn(FinishedGame game) =>
        game is { IsDrawn: false, Winner.UserId: { } winner, Loser.UserId: { } loser }
        && !accounts.Get(winner).IsResident && !accounts.Get(loser).IsResident ? (winner, loser) : null;

    private bool Count(string userId, string otherId)
    {
        if (HaveMet(userId, otherId, MostInDay) || HaveMet(userId, otherId, MostAtOnce, ForOneMore)) return false;
        foreach (string name in NamesOf(otherId)) Meet(userId, name);
        return true;
    }

    private void Meet(string userId, string name)
    {
        var (games, first) = met.GetValueOrDefault((userId, name), (0, clock.Now));
        met[(userId, name)] = (games + 1, first);
    }

    private void BeginDay()
    {
        if (day == clock.Now.Date) return;
        day = clock.Now.Date;
        met.Clear();
        taken.Clear();
    }

    /// <param name="games">Today.</param>
    /// <param name="forOneMore">With each such time since the first, it takes one more.</param>
    private bool HaveMet(string userId, string otherId, int games, TimeSpan? forOneMore = null) => day == clock.Now.Date
        && NamesOf(otherId).Any(name => met.TryGetValue((userId, name), out var meetings)
            && meetings.Games >= games + (forOneMore is { } pause ? (int)((clock.Now - meetings.First) / pause) : 0));

    /// <summary>His own, and that of the place from which he came last: neither helps by being changed alone.</summary>
    private string[] NamesOf(string userId) => places.Of(userId) is { } place ? [userId, place] : [userId];
}
