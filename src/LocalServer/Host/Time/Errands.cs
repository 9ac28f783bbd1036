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
    private readonly Dictionary<long, Alarm> alarms = [];

    public void After<T>(TimeSpan delay, T errand) => At(clock.Now + delay, errand);

    /// <summary>Sets an errand for this time. If an equal one waits already, it is moved.</summary>
    public void At<T>(DateTime due, T errand)
    {
        if (!runners.ContainsKey(Kind<T>())) throw new InvalidOperationException($"No feature is an IErrandRunner<{typeof(T).Name}>.");
        Cancel(errand);
        long id = db.Insert($"INSERT INTO errands (due, kind, document) VALUES ({due}, {Kind<T>()}, {Documents.Write(errand)})");
        Wait(id, due);
    }

    /// <summary>When an equal errand is due; null when none waits.</summary>
    public DateTime? DueOf<T>(T errand) =>
        db.One<DateTime?>($"SELECT due FROM errands WHERE kind = {Kind<T>()} AND document = {Documents.Write(errand)}");

    public void Cancel<T>(T errand)
    {
        string document = Documents.Write(errand);
        if (db.One<long?>($"SELECT id FROM errands WHERE kind = {Kind<T>()} AND document = {document}") is not { } id) return;
        db.Run($"DELETE FROM errands WHERE id = {id}");
        Set(id, null);
    }

    /// <summary>Deletes all errands that name this account, also those that only a later build understands.</summary>
    internal void Forget(string userId) => db.Run($"DELETE FROM errands WHERE instr(document, {$"\"{userId}\""})");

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
        foreach (var (id, due) in db.All<(long, DateTime)>($"SELECT id, due FROM errands ORDER BY due, id")) Wait(id, due);
    }

    private static string Kind<T>() => Documents.NameOf(typeof(T));

    private static Runner RunnerOf(Feature feature, Type runner)
    {
        var run = MethodInvoker.Create(runner.GetMethods()[0]);
        return new(runner.GenericTypeArguments[0], (errand, due) => run.Invoke(feature, errand, due));
    }

    private void Wait(long id, DateTime due) => Set(id, timers.At(due, () => Run(id)));

    private void Set(long id, Alarm? alarm)
    {
        alarms.Remove(id, out var before);
        before?.Cancel();
        if (alarm is not null) alarms[id] = alarm;
        db.OnRollback(() =>
        {
            alarms.Remove(id);
            if (before is not null) alarms[id] = before;
        });
    }

    private void Run(long id)
    {
        db.OnRollback(() => Wait(id, clock.Now + PauseAfterFailure));
        Set(id, null);
        var (due, kind, text) = db.One<(DateTime, string?, string?)>($"SELECT due, kind, document FROM errands WHERE id = {id}");
        // It may have gone with an account. One that this build doesn't understand stays for a later one.
        if (kind is null || !runners.TryGetValue(kind, out var runner) || Documents.Find(runner.Type, text!, log) is not { } document) return;
        db.Run($"DELETE FROM errands WHERE id = {id}");
        runner.Run(document, due);
    }

    private sealed record Runner(Type Type, Action<object, DateTime> Run);
}
