namespace LocalServer;

/// <summary>
/// Counts how often somebody lets a match with a person lapse: he doesn't accept it, or doesn't come to the table. For a moment after that his searches
/// find only residents, and for longer each time.
/// </summary>
public sealed class Lapses(Tables tables, ServerClock clock) : Feature
{
    /// <summary>The first pause is shorter than a search usually takes, so that nobody notices a single lapse. It doubles with each further one.</summary>
    private static readonly TimeSpan
        FirstPause = TimeSpan.FromSeconds(5), LongestPause = TimeSpan.FromMinutes(5), UntilForgotten = TimeSpan.FromMinutes(30);

    private readonly Dictionary<string, (int Times, DateTime Last)> lapses = [];

    public override void Start() => tables.CalledOff += table =>
    {
        if (table.IsPrivate || table.Seats.Any(seat => seat.Computer is not null)) return;
        foreach (var seat in table.Seats.Where(seat => !seat.IsReady)) Count(seat.UserId!);
    };

    public void Count(string userId)
    {
        foreach (var (other, (_, last)) in lapses)
            if (clock.Now >= last + UntilForgotten) lapses.Remove(other);
        lapses[userId] = (lapses.GetValueOrDefault(userId).Times + 1, clock.Now);
    }

    public bool MayMeetPeople(string userId) =>
        !lapses.TryGetValue(userId, out var lapse) || clock.Now >= lapse.Last + PauseAfter(lapse.Times);

    private static TimeSpan PauseAfter(int times) => TimeSpan.FromSeconds(
        Math.Min(FirstPause.TotalSeconds * Math.Pow(2, times - 1), LongestPause.TotalSeconds));
}
