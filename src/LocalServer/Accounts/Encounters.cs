namespace LocalServer;

/// <summary>
/// How often two people have played each other today. Beyond what an evening allows, their games move the stake and count for nothing else,
/// or two accounts of one player could earn whatever he likes; and only the first few count in contests with others. All accounts of one
/// place are one opponent.
/// </summary>
public sealed class Encounters(Accounts accounts, ServerClock clock) : Feature
{
    private const int MostInDay = 60, MostAtOnce = 10, MostInContest = 3;

    /// <summary>The shortest games that are really played.</summary>
    private static readonly TimeSpan ForOneMore = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, string> places = [];
    private readonly Dictionary<(string UserId, string Opponent), (int Games, DateTime First)> met = [];
    private DateTime day;

    public override void SignedIn(Session session)
    {
        if (session.Place is { } place) places[session.UserId] = place;
    }

    public override void Forget(string userId) => places.Remove(userId);

    /// <summary>False for a game that is one too many.</summary>
    public bool Count(FinishedGame game)
    {
        if (game.IsDrawn || game.Players.Select(player => player.UserId).ToList() is not [var one, var other]
            || accounts.Get(one).IsResident || accounts.Get(other).IsResident) return true;
        return Count(one, other) & Count(other, one);
    }

    /// <summary>They have met so often today, or live so near, that they may have chosen each other.</summary>
    public bool AreClose(string userId, string otherId) =>
        OpponentOf(userId) == OpponentOf(otherId)
        || (day == clock.Now.Date && met.GetValueOrDefault((userId, OpponentOf(otherId))).Games >= MostInContest);

    private bool Count(string userId, string otherId)
    {
        if (day != clock.Now.Date) met.Clear();
        day = clock.Now.Date;
        var (games, first) = met.GetValueOrDefault((userId, OpponentOf(otherId)), (0, clock.Now));
        if (games >= Math.Min(MostInDay, MostAtOnce + ((clock.Now - first) / ForOneMore))) return false;
        met[(userId, OpponentOf(otherId))] = (games + 1, first);
        return true;
    }

    private string OpponentOf(string userId) => places.GetValueOrDefault(userId, userId);
}
