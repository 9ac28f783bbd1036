namespace LocalServer;

/// <summary>What one can ask of another, and take back again.</summary>
public enum Knock { Friendship, Challenge, CodeGame, Club, Greeting, Watching, Arrival, Returning, Boast, Link }

/// <summary>
/// Whoever asks the same again and again, and takes it back each time, is heard a few times and then only now and then. All accounts of one
/// place have a few more between them; but whoever there hasn't asked before isn't kept from it by the others.
/// </summary>
public sealed class Knocks(Database db, Places places, ServerClock clock)
{
    private const int MoreOfPlace = 4, RefusalsWithoutWait = 2;

    private static readonly TimeSpan FirstWait = TimeSpan.FromMinutes(1), UntilForgotten = TimeSpan.FromHours(1), Regret = TimeSpan.FromMinutes(10);

    private readonly Burdens<(Knock, string From, string At)>
        asked = new(clock, db), waits = new(clock, db), refusals = new(clock, db), takenBack = new(clock, db);

    /// <summary>False when he has asked often enough for now.</summary>
    /// <param name="at">A player or a club.</param>
    public bool TryAt(string at, string userId, Knock what)
    {
        var (atOnce, pause) = BoundOf(what);
        var own = (what, userId, at);
        if (HasAskedEnough(own)) return false;
        if (places.Of(userId) is { } place)
        {
            var all = (what, place, at);
            if (asked.Of(all) <= pause / MoreOfPlace * (Math.Max(Places.LargestClass, atOnce * MoreOfPlace) - 1)) asked.Add(all, pause / MoreOfPlace);
            // A friend, a code or an open door is meant for him, too.
            else if (asked.Of(own) > TimeSpan.Zero || what is not (Knock.Challenge or Knock.CodeGame or Knock.Club)) return false;
        }
        asked.Add(own, pause);
        return true;
    }

    /// <summary>Where he can be let in without a word: then only his own asking counts, not that of his place.</summary>
    public bool TryQuietlyAt(string at, string userId, Knock what)
    {
        var own = (what, userId, at);
        if (HasAskedEnough(own)) return false;
        asked.Add(own, BoundOf(what).Pause);
        return true;
    }

    /// <summary>He was welcome, so others of his place may still ask as often as before.</summary>
    public void Forgive(string at, string userId, Knock what)
    {
        foreach (var burden in (Burdens<(Knock, string, string)>[])[asked, waits, refusals, takenBack]) burden.Remove((what, userId, at));
        if (places.Of(userId) is { } place) asked.Add((what, place, at), -BoundOf(what).Pause / MoreOfPlace);
    }

    /// <summary>
    /// He wasn't. Twice he may ask for something else at once, as friends do who look for a stake; then he waits for a minute, and twice as
    /// long each time. One refusal is forgotten each hour.
    /// </summary>
    public void Refuse(string at, string userId, Knock what)
    {
        var key = (what, userId, at);
        int before = (int)Math.Ceiling(refusals.Of(key) / UntilForgotten);
        refusals.Add(key, UntilForgotten);
        if (before >= RefusalsWithoutWait) waits.Add(key, FirstWait * (1 << Math.Min(before - RefusalsWithoutWait, 6)));
    }

    /// <summary>He has taken it back.</summary>
    public void TakeBack(string at, string userId, Knock what) => takenBack.Add((what, userId, at), Regret);

    /// <summary>Who often takes back what he asks keeps nobody else from asking. Twice is what friends do who look for a stake.</summary>
    public bool GivesWay(string at, string userId, string other, Knock what) =>
        takenBack.Of((what, userId, at)) > takenBack.Of((what, other, at)) + (2 * Regret);

    private bool HasAskedEnough((Knock What, string From, string At) own)
    {
        var (atOnce, pause) = BoundOf(own.What);
        return waits.Of(own) > TimeSpan.Zero || asked.Of(own) > pause * (atOnce - 1);
    }

    private static (int AtOnce, TimeSpan Pause) BoundOf(Knock what) => what switch
    {
        Knock.Friendship => (3, TimeSpan.FromHours(1)),
        Knock.Club or Knock.Greeting => (5, TimeSpan.FromMinutes(30)),
        // A bad line may come back every few seconds for a whole journey.
        Knock.Arrival => (40, TimeSpan.FromSeconds(2)),
        // By then a feed has moved on, and shows him no more.
        Knock.Boast => (1, TimeSpan.FromMinutes(5)),
        // Nobody follows it twice, but his next account can.
        Knock.Link => (1, TimeSpan.FromDays(4)),
        _ => (6, TimeSpan.FromMinutes(1)),
    };
}
