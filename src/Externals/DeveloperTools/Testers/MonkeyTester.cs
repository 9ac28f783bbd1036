/*
 * Plays the game by simulated clicks until an error, F6 or the opened console stops it. OnStarted
 * picks one endless routine by Kind, so Kind must be set before then, while Speed is read in each
 * update and may change at any time. Stopping means destroying the scene object; OnDestroyed then
 * undoes what OnCreated and the routines changed, such as the active flag, the log handler, the
 * wake count, the simulated input and the time scale.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// An automated player who clicks until something fails; F6 and the console stop him too. While he is there, nothing may leave
/// the program or wait for a person.
/// </summary>
public sealed class MonkeyTester : ZuvoBehaviour
{
    private const string Prefix = "[MONKEYTEST] ", HarmlessError = "Some objects were not cleaned up when closing the scene.";
    private const float Pause = 1.2f, LongestIdleness = 60, AfterReload = 3;

    private readonly ClickHistory history = new();
    [Inject] private readonly DebugConsoleEnabler? consoleEnabler = null;
    [Inject] private readonly ScreenSleepController? screenSleep = null;

    /// <summary>Errors are logged on any thread.</summary>
    private volatile bool hasMetError;

    public static event Action? OnMonkeyTesterStarted;

    public enum TestingSpeed { X1 = 0, X2 = 1, X3 = 2, x8 = 3 }

    /// <summary>
    /// Kinds of click routine: one prefers controls not clicked before, one clicks random points,
    /// one calls CustomClickAttempt.
    /// </summary>
    public enum TestingKind { SMART_MONKEY = 0, DUMB_MONKEY = 1, CUSTOM_MONKEY = 2 }

    public static bool MonkeyTesterActive { get; private set; }

    /// <summary>What the custom kind does in every second frame.</summary>
    public static Action? CustomClickAttempt { get; set; }

    /// <summary>An error that holds one of these texts doesn't stop him.</summary>
    public static List<string> IgnoreLogsThatCoinsList { get; } = [];

    public TestingSpeed Speed { get; set; }

    public TestingKind Kind { get; set; }

    protected override void OnCreated()
    {
        MonkeyTesterActive = true;
        EngineLog.Logged += Watch;
        consoleEnabler?.Console?.PanelVisibilityChanged += StopForConsole;
        screenSleep?.IncreaseWakeCount();
    }

    protected override void OnStarted()
    {
        // Raised before the routine starts, so a handler can still put CustomClickAttempt in
        // place.
        OnMonkeyTesterStarted?.Invoke();
        StartRoutine(Kind switch
        {
            TestingKind.SMART_MONKEY => ClickWhatIsNew(),
            TestingKind.DUMB_MONKEY => ClickAnywhere(),
            TestingKind.CUSTOM_MONKEY => ClickAsTold(),
            _ => throw new InvalidOperationException($"Unknown testing kind: {Kind}"),
        });
    }

    protected override void OnUpdated()
    {
        // Set again in every update, so it overrides a scale that others have set. The enum's
        // numbers are not the factors: x8 is 3 but gives 8.
        World.Time.Scale = Speed switch { TestingSpeed.X2 => 2, TestingSpeed.X3 => 3, TestingSpeed.x8 => 8, _ => 1 };
        if (hasMetError) Stop("because of error/exception");
        else if (World.Input.WasPressed(Key.F6)) Stop("pressing F6 stops it");
    }

    protected override void OnDestroyed()
    {
        MonkeyTesterActive = false;
        EngineLog.Logged -= Watch;
        // Removing a handler that was never added does nothing, so this also holds for a console
        // created after the tester.
        consoleEnabler?.Console?.PanelVisibilityChanged -= StopForConsole;
        screenSleep?.DecreaseWakeCount();
        // He may be destroyed between a simulated press and its release, so the simulation is
        // ended here.
        ZuvoInput.TEST_Disable();
        World.Time.Scale = 1;
    }

    /// <summary>
    /// Just raises the flag, as it may run on another thread; OnUpdated does the stopping. Once
    /// raised, the flag stays. Append makes a new sequence and leaves the public list as it is.
    /// </summary>
    private void Watch(LogLine line) => hasMetError |= line.Level == Engine.LogLevel.Error
        && !IgnoreLogsThatCoinsList.Append(HarmlessError).Any(text => line.Text.Contains(text, StringComparison.InvariantCultureIgnoreCase));

    private void StopForConsole(bool isVisible)
    {
        if (isVisible) Stop($"openning {DebugConsole.ConsoleName} stops it");
    }

    private void Stop(string why)
    {
        EngineLog.Warning($"{Prefix}Stopping ({why})");
        // Ends the routine along with the object; the cleaning up follows in OnDestroyed.
        SceneObject.Destroy();
    }

    private IEnumerator<Wait> ClickWhatIsNew()
    {
        double lastClick = World.Time.Now;
        while (true)
        {
            yield return Wait.Seconds(Pause);
            // Game time, so at X3 the sixty seconds pass in about twenty real ones.
            if (World.Time.Now - lastClick > LongestIdleness)
                yield return StartOver("Loading Scene0 because of not being able to click any button for 60 secs (/SpeedMultiplier).");
            // The button is held for a frame before the click and released after it, so that code
            // which polls the mouse sees a press as well.
            ZuvoInput.TEST_SimulateMouseButtonDown();
            yield return Wait.Frame;
            if (TryClick()) lastClick = World.Time.Now;
            ZuvoInput.TEST_SimulateMouseButtonUp();
            yield return Wait.Frame;
            for (int kinds = 1; kinds <= 10; kinds++)
            {
                // Stuck means few different paths in many clicks: 1 in the last 15, at most 2 in
                // the last 30, and so on up to 10 in 150. DistinctAmong gives null until there are
                // enough clicks, and the test then fails.
                if (history.DistinctAmong(15 * kinds) is { } distinct && distinct <= kinds)
                    yield return StartOver($"Loading Scene0. Detected being stuck. Only {distinct} distinct clicks in last {15 * kinds} clicks.");
            }
        }
    }

    private bool TryClick()
    {
        Selectable[] all = [.. World.FindAll<Selectable>()];
        // Controls can share a path, such as the rows of a list. The history knows paths alone, so
        // one control of each group is drawn at random to stand for it.
        var byPath = all.Where(static control => control.IsUsable && AutomatedTestingUtils.IsButtonClickable(control))
            .GroupBy(static control => AutomatedTestingUtils.ObjectPathStr(control.Transform))
            .ToDictionary(static alike => alike.Key, static alike => alike.ElementAt(SharedRandom.Range(0, alike.Count())));
        // Choose draws from the paths it is given and needs at least one.
        if (byPath.Count == 0)
        {
            EngineLog.Info($"{Prefix}No clickable buttons found out of {all.Length} buttons");
            return false;
        }
        string path = history.Choose(byPath.Keys);
        EngineLog.Info($"{Prefix}Clicking button: {AutomatedTestingUtils.ButtonStr(byPath[path])}");
        AutomatedTestingUtils.SimulateButtonClick(byPath[path]);
        history.Add(path);
        return true;
    }

    /// <summary>
    /// The load is asked for at once, but the pause takes effect only when the caller yields the
    /// returned wait.
    /// </summary>
    private Wait StartOver(string why)
    {
        EngineLog.Warning(Prefix + why);
        World.Scenes!.LoadFirst();
        return Wait.Seconds(AfterReload);
    }

    private IEnumerator<Wait> ClickAnywhere()
    {
        const int DragSteps = 5;
        while (true)
        {
            yield return Wait.Seconds(0.1f);
            Vector2 from = AnyPoint(), to = AnyPoint();
            // The upper bound is exclusive, so the draw is 0 or 1 and about half of the rounds
            // drag.
            bool drags = SharedRandom.Range(0, 2) == 0;
            ZuvoInput.TEST_SetMousePosition(from);
            ZuvoInput.TEST_SimulateMouseButtonDown();
            yield return Wait.Frame;
            AutomatedTestingUtils.SimulateButtonClick(from);
            for (int step = 0; drags && step <= DragSteps; step++)
            {
                // Six positions, at 0, 0.2 and so on up to 1. Without the cast, whole-number
                // division would stay at the start until the last step.
                ZuvoInput.TEST_SetMousePosition(Vector2.Lerp(from, to, step / (float)DragSteps));
                yield return Wait.Frame;
            }
            ZuvoInput.TEST_SimulateMouseButtonUp();
            yield return Wait.Frame;
        }

        Vector2 AnyPoint() => new(SharedRandom.Range(0, World.Display.Size.Width), SharedRandom.Range(0, World.Display.Size.Height));
    }

    private static IEnumerator<Wait> ClickAsTold()
    {
        while (true)
        {
            yield return Wait.Frame;
            // Read anew each round, so the action can be set, replaced or removed while the
            // routine runs; with none, the round just passes.
            CustomClickAttempt?.Invoke();
            yield return Wait.Frame;
        }
    }
}
