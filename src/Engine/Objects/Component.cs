namespace Engine;

/// <summary>
/// A behaviour of a <see cref="SceneObject"/>. Created, started and destroyed are called once, enabled and disabled at
/// every change. Only components that override <see cref="OnUpdated"/> or <see cref="OnLateUpdated"/> cost anything in a frame.
/// </summary>
public abstract class Component : EngineObject
{
    private bool enabled = true;
    private SceneObject? owner;

    /// <summary>Whether the component itself is switched on; see <see cref="IsActive"/> for whether it runs.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            owner?.RefreshComponent(this);
        }
    }

    /// <summary>Runs at present: switched on, on an active object of a running scene.</summary>
    public bool IsActive { get; internal set; }

    public SceneObject SceneObject =>
        owner ?? throw new InvalidOperationException($"{GetType().Name} was not added to a scene object yet.");

    public Transform Transform => SceneObject.Transform;

    /// <summary>The rectangle of a component that stands on a screen.</summary>
    public RectTransform Rect => SceneObject.Rect;

    public World World => SceneObject.World ?? World.Current;

    public string Name => owner?.Name ?? GetType().Name;

    internal bool IsCreated { get; set; }
    internal bool IsStarted { get; set; }
    internal int UpdateSlot { get; set; } = -1;
    internal int LateUpdateSlot { get; set; } = -1;
    internal List<Routine>? Routines { get; set; }
    internal bool HasOwner => owner is not null;

    public T? GetComponent<T>() where T : class => owner?.GetComponent<T>();

    /// <summary>Starts a routine that ends when this component's object is deactivated or destroyed. Its first step runs within the call.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => StartRoutine(new StepRoutine(steps));

    /// <inheritdoc cref="StartRoutine(IEnumerator{Wait})"/>
    public Routine StartRoutine(Routine routine)
    {
        World.Routines.Start(routine, this);
        return routine;
    }

    public void StopAllRoutines()
    {
        if (Routines is null) return;
        // Stopping one may stop others.
        for (int i = Routines.Count - 1; i >= 0; i--)
        {
            if (i < Routines.Count) Routines[i].Stop();
        }
    }

    public override void Destroy()
    {
        if (IsDestroyed) return;
        if (this is Transform) throw new InvalidOperationException("A transform dies with its object.");
        if (owner is null) IsDestroyed = true;
        else owner.RemoveComponent(this);
    }

    /// <summary>The object became active for the first time; injection has happened.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Before the first frame update.</summary>
    protected internal virtual void OnStarted() { }

    protected internal virtual void OnUpdated() { }

    protected internal virtual void OnLateUpdated() { }

    protected internal virtual void OnDisabled() { }

    protected internal virtual void OnDestroyed() { }

    /// <summary>The program went to the background (true) or came back.</summary>
    protected internal virtual void OnPaused(bool paused) { }

    protected internal virtual void OnFocused(bool focused) { }

    protected internal virtual void OnQuitting() { }

    internal void Attach(SceneObject to)
    {
        if (owner is not null) throw new InvalidOperationException($"{GetType().Name} already belongs to {owner.Name}.");
        owner = to;
    }

    internal void MarkDestroyed() => IsDestroyed = true;
}
