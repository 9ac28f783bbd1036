using System.Reflection;

namespace LocalServer;

/// <summary>Implemented by the feature that does errands of this kind.</summary>
/// <typeparam name="T">A small record, with the name of its errands: <see cref="StoredAsAttribute"/>.</typeparam>
public interface IErrandRunner<in T>
{
    /// <param name="due">Can be long ago: reckon from here, not from now, and a chain of errands catches up in order.</param>
    void Run(T errand, DateTime due);
}

/// <summary>
/// Timers that outlast the process: <c>errands.At(midnight, new SettleDay())</c>. Each is done once, in the order of their times,
/// and after a pause before any message, as far as a second allows. One that fails is kept, and tried again a minute later.
/// </summary>
public sealed class Errands(Database db, ServerClock clock, Timers timers, Features features, ServerLog log)
{
    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, Runner> runners = [];
    private readonly HashSet<long> failed = [];
    private Alarm? alarm;

    public void After<T>(TimeSpan delay, T errand) => At(clock.Now + delay, errand);

    /// <summary>An equal errand that still waits is moved to this time.</summary>
    public void At<T>(DateTime due, T errand)
    {
        if (!runners.ContainsKey(Kind<T>())) throw new InvalidOperationException($"No feature is an IErrandRunner<{typeof(T).Name}>.");
        db.Run($"INSERT OR REPLACE INTO errands (due, kind, document) VALUES ({due}, {Kind<T>()}, {Documents.Write(errand)})");
        if (alarm is null || due < alarm.Due) Wait();
    }

    /// <summary>When an equal errand is due; null when none waits.</summary>
    public DateTime? DueOf<T>(T errand) =>
        db.One<DateTime?>($"SELECT due FROM errands WHERE kind = {Kind<T>()} AND document = {Documents.Write(errand)}");

    public void Cancel<T>(T errand) => db.Run($"DELETE FROM errands WHERE kind = {Kind<T>()} AND document = {Documents.Write(errand)}");

    internal void Start()
    {
        foreach (var feature in features.All)
        {
            foreach (var runner in feature.GetType().GetInterfaces())
            {
                if (runner.IsGenericType && runner.GetGenericTypeDefinition() == typeof(IErrandRunner<>))
                    runners.Add(Documents.NameOf(runner.GenericTypeArguments[0]), RunnerOf(feature, runner));
            }
        }
        Wait();
    }

    private static string Kind<T>() => Documents.NameOf(typeof(T));

    private static Runner RunnerOf(Feature feature, Type runner)
    {
        var run = MethodInvoker.Create(runner.GetMethods()[0]);
        return new(runner.GenericTypeArguments[0], (errand, due) => run.Invoke(feature, errand, due));
    }

    private Errand? First() =>
        db.All<Errand>($"SELECT id, due, kind, document FROM errands ORDER BY due, id LIMIT {failed.Count + 1}")
            .Find(errand => !failed.Contains(errand.Id));

    /// <param name="earliest">Of thousands that are overdue, each lets pass whatever else fell due before it.</param>
    private void Wait(DateTime earliest = default)
    {
        var before = alarm;
        db.OnRollback(() => alarm = before);
        alarm?.Cancel();
        alarm = First() is { } first ? timers.At(first.Due > earliest ? first.Due : earliest, () => Run(first.Id)) : null;
    }

    private void Run(long id)
    {
        db.OnRollback(() => Postpone(id));
        if (db.One<Errand>($"SELECT id, due, kind, document FROM errands WHERE id = {id}") is { } errand)
        {
            if (runners.TryGetValue(errand.Kind, out var runner) && Documents.Find(runner.Type, errand.Document, log) is { } document)
            {
                db.Run($"DELETE FROM errands WHERE id = {id}");
                runner.Run(document, errand.Due);
            }
            else failed.Add(id); // A later build may know what to do.
        }
        Wait(earliest: clock.Now);
    }

    private void Postpone(long id)
    {
        failed.Add(id);
        Wait();
        timers.After(PauseAfterFailure, () =>
        {
            failed.Remove(id);
            Wait();
        });
    }

    private sealed record Runner(Type Type, Action<object, DateTime> Run);

    private sealed record Errand(long Id, DateTime Due, string Kind, string Document);
}
