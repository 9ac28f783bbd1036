namespace LocalServer;

/// <summary>What one can ask of another, and take back again.</summary>
public enum Knock { Friendship, Challenge, CodeGame, Club, Greeting, Watching, Returning }

/// <summary>
/// Whoever asks the same again and again, and takes it back each time, is heard a few times and then only now and then. All accounts of one
/// place have a few more between them.
/// </summary>
public sealed class Knocks(Sessions sessions, ServerClock clock)
{
    private const int MoreOfPlace = 4, MostKept = 10_000;

    /// <summary>Until when all that was asked takes its time.</summary>
    private readonly Dictionary<(Knock, string From, string At), DateTime> busy = [];

    /// <summary>False when he has asked often enough for now.</summary>
    /// <param name="at">A player or a club.</param>
    public bool TryAt(string at, string userId, Knock what)
    {
        var (atOnce, pause) = what switch
        {
            Knock.Friendship => (3, TimeSpan.FromHours(1)),
            Knock.Club or Knock.Greeting => (5, TimeSpan.FromMinutes(30)),
            _ => (6, TimeSpan.FromMinutes(1)),
        };
        List<(string From, TimeSpan Pause)> askers = [(userId, pause)];
        if (sessions.PlaceOf(userId) is { } place) askers.Add((place, pause / MoreOfPlace));
        if (askers.Exists(one => BusyUntil(one.From) - clock.Now > pause * (atOnce - 1))) return false;

        if (busy.Count > MostKept)
        {
            foreach (var idle in busy.Where(one => one.Value <= clock.Now).Select(one => one.Key).ToList()) busy.Remove(idle);
        }
        foreach (var one in askers) busy[(what, one.From, at)] = BusyUntil(one.From) + one.Pause;
        return true;

        DateTime BusyUntil(string from) => busy.GetValueOrDefault((what, from, at)) is var until && until > clock.Now ? until : clock.Now;
    }

    /// <summary>He was welcome.</summary>
    public void Forgive(string at, string userId, Knock what) => busy.Remove((what, userId, at));
}
