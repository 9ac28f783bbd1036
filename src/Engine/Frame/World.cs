namespace Engine;

/// <summary>
/// The running engine: one tree of objects, one clock, one frame after the other. There is one in a process at a time;
/// it belongs to the thread that made it.
/// </summary>
public sealed class World : IDisposable
{
    private static World? current;
    private readonly List<Action>[] steps = [.. Enum.GetValues<FramePhase>().Select(_ => new List<Action>())];
    private readonly int thread = Environment.CurrentManagedThreadId;

    public World(IClock? clock = null)
    {
        if (current is not null) throw new InvalidOperationException("There is a running world already; dispose of it first.");
        current = this;
        Time = new FrameClock(clock ?? new SystemClock());
        Routines = new RoutineRunner(Time);
        Layout = new LayoutQueue(this);
        Input = new InputModule(this);
        Root = new SceneObject("World");
        Root.EnterWorld(this);
        Root.RefreshActivity();
        KeptRoot = new SceneObject("Kept");
        KeptRoot.Transform.SetParent(Root.Transform, keepWorldPlace: false);
    }

    /// <summary>Raised, from any thread, when something waits for the next frame; an idle program then need not sleep on.</summary>
    public static event Action? Woken;

    /// <summary>The program ends and every component was told; objects and services still live.</summary>
    public event Action? Ending;

    public static World Current => current ?? throw new InvalidOperationException("No world is running.");

    public static bool IsRunning => current is not null;

    /// <summary>Called from a thread that must not touch anything of the running world.</summary>
    public static bool IsOtherThread => current is { IsMainThread: false };

    public FrameClock Time { get; }

    public RoutineRunner Routines { get; }

    public InputModule Input { get; }

    /// <summary>Null in a world that runs no scenes.</summary>
    public SceneLoader? Scenes { get; internal set; }

    /// <summary>What the world is shown on.</summary>
    public Display Display { get; } = new();

    public OpenedLinks Links { get; } = new();

    /// <summary>Above all scenes and all kept objects.</summary>
    public SceneObject Root { get; }

    /// <summary>Holds what survives a change of scene.</summary>
    public SceneObject KeptRoot { get; }

    /// <summary>Something that can be seen changed since the last painting.</summary>
    public bool NeedsPainting { get; private set; } = true;

    public bool IsMainThread => Environment.CurrentManagedThreadId == thread;

    public bool IsQuitting { get; private set; }

    /// <summary>Set when the program shall end; the window asks after each frame.</summary>
    public bool QuitRequested { get; private set; }

    /// <summary>Counts the changes of all that stands in space, cameras included.</summary>
    internal long SpaceVersion { get; private set; }

    internal Lifecycle Lifecycle { get; } = new();

    internal LayoutQueue Layout { get; }

    /// <summary>Asks for a frame soon. Can be called from any thread.</summary>
    public static void Wake() => Woken?.Invoke();

    /// <summary>Adds a step to a phase of every frame, after those already there.</summary>
    public void OnFrame(FramePhase phase, Action step) => steps[(int)phase].Add(step);

    public void RemoveOnFrame(FramePhase phase, Action step) => steps[(int)phase].Remove(step);

    /// <summary>Asks for a painting at the end of this frame, or of the next.</summary>
    public void Invalidate() => NeedsPainting = true;

    /// <summary>The same where cameras look.</summary>
    internal void InvalidateSpace()
    {
        SpaceVersion++;
        Invalidate();
    }

    /// <summary>Runs one frame. What is painted, and where, is the business of the steps in <see cref="FramePhase.Painted"/>.</summary>
    public void Frame()
    {
        Time.Advance();
        Run(FramePhase.Input);
        Lifecycle.StartNew();
        Run(FramePhase.Started);
        Lifecycle.Update();
        Run(FramePhase.Updated);
        Routines.Run();
        Run(FramePhase.Routines);
        Run(FramePhase.Motion);
        Lifecycle.LateUpdate();
        Run(FramePhase.LateUpdated);
        Run(FramePhase.Layout);
        // What follows the sizes, such as a list that moves on, may have changed some.
        Layout.Run();
        if (NeedsPainting && steps[(int)FramePhase.Painted].Count > 0)
        {
            NeedsPainting = false;
            Run(FramePhase.Painted);
        }
        Routines.RunFrameEnd();
        Run(FramePhase.FrameEnd);
    }

    /// <summary>The first live component of this type, or interface, anywhere.</summary>
    public T? Find<T>(bool includeInactive = false) where T : class => Root.GetComponentInChildren<T>(includeInactive);

    public IEnumerable<T> FindAll<T>(bool includeInactive = false) where T : class => Root.GetComponentsInChildren<T>(includeInactive);

    /// <summary>Tells every live component that the program went to the background or came back.</summary>
    public void Pause(bool paused) => Tell(component => component.OnPaused(paused));

    public void Focus(bool focused) => Tell(component => component.OnFocused(focused));

    public void RequestQuit() => QuitRequested = true;

    /// <summary>Tells everybody that the program ends, destroys all objects and saves the program's store.</summary>
    public void Dispose()
    {
        if (current != this) return;
        IsQuitting = true;
        Tell(static component => component.OnQuitting());
        Ending?.Invoke();
        Root.Destroy();
        PreferenceStore.SaveOwn();
        current = null;
    }

    private void Tell(Action<Component> news)
    {
        foreach (var component in Root.GetComponentsInChildren<Component>().ToArray())
        {
            if (component.IsCreated && !component.IsDestroyed) Lifecycle.Guard(component, news);
        }
    }

    private void Run(FramePhase phase)
    {
        var all = steps[(int)phase];
        for (int i = 0; i < all.Count; i++)
        {
            try
            {
                all[i]();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
    }
}
