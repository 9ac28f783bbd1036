namespace LocalServer;

/// <summary>
/// How long each still has to do with what he was given. Who has done with it is forgotten, and so is whoever has least to do should they be too
/// many. What is taken back in the database was never given here either.
/// </summary>
internal sealed class Burdens<T>(ServerClock clock, Database db) where T : notnull
{
    private const int Few = 10_000, Most = 500_000;

    private readonly Remembered<T, DateTime> until = new(db);
    private int countAtNextLook = Few;

    public TimeSpan Of(T one) => until.Of(one) is var end && end > clock.Now ? end - clock.Now : TimeSpan.Zero;

    public void Add(T one, TimeSpan time)
    {
        until[one] = clock.Now + Of(one) + time;
        if (until.Count < countAtNextLook) return;
        until.Forget(end => end <= clock.Now);
        for (var soon = TimeSpan.FromMinutes(1); until.Count > Most; soon *= 2) until.Forget(end => end <= clock.Now + soon);
        // Not at each call, or who has burdened many would hold up everybody.
        countAtNextLook = Math.Max(Few, 2 * until.Count);
    }

    public void Remove(T one) => until.Remove(one);
}
