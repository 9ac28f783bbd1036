namespace LocalServer;

/// <summary>How long each still has to do with what he was given. Who has done with it is forgotten, and so is everybody should they be too many.</summary>
internal sealed class Burdens<T>(ServerClock clock) where T : notnull
{
    private const int Few = 10_000, Most = 500_000;

    private readonly Dictionary<T, DateTime> until = [];
    private int countAtNextLook = Few;

    public TimeSpan Of(T one) => until.GetValueOrDefault(one) is var end && end > clock.Now ? end - clock.Now : TimeSpan.Zero;

    public void Add(T one, TimeSpan time)
    {
        until[one] = clock.Now + Of(one) + time;
        if (until.Count < countAtNextLook) return;
        foreach (var (idle, _) in until.Where(other => other.Value <= clock.Now).ToList()) until.Remove(idle);
        if (until.Count > Most) until.Clear();
        // Not at each call, or who has burdened many would hold up everybody.
        countAtNextLook = Math.Max(Few, 2 * until.Count);
    }

    public void Remove(T one) => until.Remove(one);
}
