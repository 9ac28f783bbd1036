/*
 * Times single reads of stored and remote values, and the making and cancelling of timers. Measure
 * first points the static stores at a temporary folder, then runs Reads and Schedules inside a
 * world and collects their figures. Each operation is handed as a delegate to Read or Schedule,
 * which pass it to Cost.Of and judge the outcome. The order within Reads matters, as the remote
 * service is set halfway through.
 */
using Engine;
using Externals;

namespace Bench;

/// <summary>Reading stored and remote values, and scheduling: done everywhere, so it must cost next to nothing.</summary>
internal sealed class LibraryMeasurement : IMeasurement
{
    private const double ReadGoal = 100;

    public string Name => "library";

    public IEnumerable<Figure> Measure()
    {
        var folder = Directory.CreateTempSubdirectory("bench-");
        // The folder must be set before PathOf is asked for a file in it.
        DataFolder.Path = folder.FullName;
        PreferenceStore.Own = new PreferenceStore(DataFolder.PathOf("preferences.json"));
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached("__STAGING__"));
        List<Figure> figures;
        // Both methods are lazy iterators. Spreading them into a list here runs them while the
        // world still exists, which Schedules needs for World.Current.
        using (new World(new SteppedClock())) figures = [.. Reads(), .. Schedules()];
        folder.Delete(recursive: true);
        return figures;
    }

    private static IEnumerable<Figure> Reads()
    {
        // The stored 5 differs from the default 3 given below, so the read has a value of its own
        // to find.
        ZuvoPlayerPrefs.SetInt("ChargesShownInMenu", 5);
        ZuvoPlayerPrefs.SetString("ChosenLanguageOfPlayer", "de");
        // The static lambdas capture nothing, so the bytes counted are those of the read itself.
        yield return Read("a stored number", static () => ZuvoPlayerPrefs.GetInt("ChargesShownInMenu", 3));
        yield return Read("a stored text", static () => ZuvoPlayerPrefs.GetString("ChosenLanguageOfPlayer"));
        yield return Read("a missing value", static () => ZuvoPlayerPrefs.GetBool("TutorialHasBeenSeenBefore", true));
        // No service has been set here yet, so this times the answer given without one. The same
        // key is read again once Values is in place.
        yield return Read("a remote number, last known", static () => FirebaseRemote.Int(FirebaseRemoteKeys.DiceRollChargesCost, 3));
        FirebaseRemote.Service = new Values();
        FirebaseRemote.UpdateFromFirebase();
        yield return Read("a remote number", static () => FirebaseRemote.Int(FirebaseRemoteKeys.DiceRollChargesCost, 3));
        yield return Read("a remote fraction", static () => FirebaseRemote.Float(FirebaseRemoteKeys.CheckerAnimTimeMultiplier, 1));
        yield return Read("a remote switch", static () => FirebaseRemote.Bool(FirebaseRemoteKeys.ShowDiceRollStats, false));
        // Values doesn't hold this key and returns null for it, so the read has to fall back on
        // the 3.
        yield return Read("a remote default", static () => FirebaseRemote.Int(FirebaseRemoteKeys.MinFriendsToShowFriendLimitSuggestion, 3));
    }

    private static IEnumerable<Figure> Schedules()
    {
        var screen = new Screen();
        // The timer of a component needs a live owner, so the screen is hung into the current
        // world first.
        var home = new SceneObject { Components = [screen] };
        home.Transform.SetParent(World.Current.Root.Transform, keepWorldPlace: false);
        // Made once and shared, so the delegate isn't counted as part of a timer.
        Action action = static () => { };
        // Each timer is cancelled at once, so they don't pile up over the many repetitions. The
        // world's clock isn't advanced here, so the action never runs.
        yield return Schedule("Run.After", () => Run.After(1000, action).AbortAndKill());
        yield return Schedule("RunAfter of a component", () => screen.RunAfter(1000, action).Stop());
    }

    private static Figure Read(string name, Action read)
    {
        var cost = Cost.Of(read);
        // Time must stay below the goal, but a single byte fails it. 99.6 ns is shown as 100 ns
        // and still passes.
        var isMet = cost is { Nanoseconds: < ReadGoal, Bytes: 0 };
        return new Figure($"{name}, read", $"{cost.Nanoseconds:N0} ns, {cost.Bytes:N0} bytes", $"{ReadGoal:N0} ns, 0 bytes", isMet);
    }

    /// <summary>The record holds what the caller handed over, and where he stands in the code.</summary>
    private static Figure Schedule(string name, Action schedule)
    {
        const int record = 160;
        var cost = Cost.Of(schedule);
        // Only the bytes decide. The time is shown for information.
        return new Figure(name, $"{cost.Nanoseconds:N0} ns, {cost.Bytes:N0} bytes", "one record", cost.Bytes <= record);
    }

    private sealed class Screen : ZuvoBehaviour;

    /// <summary>
    /// Holds its values as text, as a remote service delivers them, and leaves out one key that is
    /// read above.
    /// </summary>
    private sealed class Values : IRemoteConfigService
    {
        private readonly Dictionary<string, string> values = new()
        {
            [FirebaseRemoteKeys.DiceRollChargesCost] = "25",
            [FirebaseRemoteKeys.CheckerAnimTimeMultiplier] = "0.75",
            [FirebaseRemoteKeys.ShowDiceRollStats] = "true",
        };

        public IReadOnlyCollection<string> Keys => values.Keys;
        public Task<bool> CheckAndFixDependenciesAsync() => Task.FromResult(true);
        public Task FetchAndActivateAsync() => Task.CompletedTask;
        public string? GetRemoteValue(string key) => values.GetValueOrDefault(key);
    }
}
