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
    private readonly Dictionary<(string UserId, string Name), (int Games, DateTime First)> met = [];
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

    /// <summary>They have met so often today that they may have chosen each other.</summary>
    public bool HaveMetOften(string userId, string otherId) =>
        day == clock.Now.Date && NamesOf(otherId).Any(name => MeetingsOf(userId, name).Games >= MostInContest);

    public bool AreClose(string userId, string otherId) =>
        NamesOf(userId).Intersect(NamesOf(otherId)).Any() || HaveMetOften(userId, otherId);

    private bool Count(string userId, string otherId)
    {
        if (day != clock.Now.Date) met.Clear();
        day = clock.Now.Date;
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
    private string[] NamesOf(string userId) => places.TryGetValue(userId, out string? place) ? [userId, place] : [userId];
}
