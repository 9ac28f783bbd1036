namespace LocalServer;

/// <summary>
/// News of what somebody can change again and again. A few in a row are told at once, as nobody honest has more; then they fall together, and
/// what was changed back meanwhile isn't told at all. The more people hear of it, the fewer they are.
/// </summary>
public sealed class Spaced(Database db, Timers timers, ServerClock clock)
{
    private const int AtOnce = 20;

    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    private readonly Burdens<string> told = new(clock, db);
    private readonly Dictionary<string, Alarm> owed = [];

    /// <param name="news">Its kind, and whom it is about.</param>
    /// <param name="tell">Tells how things are by then.</param>
    /// <param name="listeners">So many are told, where it can be hundreds.</param>
    public void Tell(string news, Action tell, int listeners = 0)
    {
        if (owed.GetValueOrDefault(news)?.Due > clock.Now) return;
        var wait = told.Of(news) - ((AtOnce - 1) * Pause);
        told.Add(news, Pause * (1 + (listeners / AtOnce)));
        if (wait <= TimeSpan.Zero)
        {
            tell();
            return;
        }
        owed[news] = timers.After(wait, () =>
        {
            owed.Remove(news);
            tell();
        });
    }
}
