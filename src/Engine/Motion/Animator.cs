namespace Engine;

/// <summary>
/// Plays named states of motion, one on each layer, starting with the first of each. Deactivated, it forgets where it
/// was and starts anew; what it is told to play meanwhile begins with its next activation.
/// </summary>
public sealed class Animator : Component
{
    private readonly List<AnimationState> states = [];
    private readonly List<Layer> layers = [];
    private readonly List<string> pending = [];
    private readonly HashSet<string> flags = [];
    private float speed = 1;

    /// <summary>An event of a state that is playing.</summary>
    public event Action<string>? Happened;

    public IEnumerable<AnimationState> States
    {
        get => states;
        init
        {
            foreach (var state in value)
            {
                while (layers.Count <= state.Layer) layers.Add(new Layer());
                layers[state.Layer].Current ??= state;
                states.Add(state);
            }
        }
    }

    /// <summary>Plays this many times as fast.</summary>
    public float Speed
    {
        get => speed;
        set
        {
            speed = value;
            foreach (var layer in layers)
            {
                if (layer.Motion is { } motion) motion.Rate = value;
            }
        }
    }

    /// <summary>Runs in real time, also while the game stands still.</summary>
    public bool IsUnscaled { get; init; }

    public AnimationState? Current(int layer = 0) => layer < layers.Count ? layers[layer].Current : null;

    public bool IsIn(string state)
    {
        foreach (var layer in layers)
        {
            if (layer.Current?.Name == state) return true;
        }
        return false;
    }

    /// <summary>Seconds of the present state's motion; 0 when it has none, or has not begun.</summary>
    public double CurrentLength(int layer = 0) => layer < layers.Count ? layers[layer].Length : 0;

    /// <summary>Seconds of a state's motion, if it began now.</summary>
    public double LengthOf(string state)
    {
        if (Find(state) is not { Play: { } play }) return 0;
        var trial = new Sequence();
        play(trial);
        return trial.Seconds;
    }

    /// <summary>How often the present state's motion has run: 0.5 in its middle, 1 and more once it has come to its end.</summary>
    public double Progress(int layer = 0)
    {
        if (layer >= layers.Count || layers[layer].Motion is not { HasEnded: false, Seconds: > 0 } motion) return 1;
        return motion.Age / motion.Seconds;
    }

    /// <summary>Begins a state, from its start also when it is playing already.</summary>
    /// <param name="state">Its name.</param>
    /// <param name="from">The share of its motion that is skipped: 1 shows how it ends.</param>
    public void Play(string state, float from = 0)
    {
        if (Find(state) is { } found) Enter(found, from);
        else EngineLog.Error($"The animator of {Name} has no state \"{state}\".");
    }

    /// <summary>
    /// Brings about the state that waits for this trigger. When none can follow on the present one, the trigger stays until
    /// one can.
    /// </summary>
    public void Trigger(string name)
    {
        if (!Answer(name, isOn: true) && !pending.Contains(name)) pending.Add(name);
    }

    /// <summary>Switches a flag, and so brings about the state that waits for it.</summary>
    public void Set(string flag, bool on)
    {
        if (on ? flags.Add(flag) : flags.Remove(flag)) Answer(flag, on);
    }

    public bool IsSet(string flag) => flags.Contains(flag);

    protected internal override void OnEnabled()
    {
        foreach (var layer in layers)
        {
            if (layer.Current is { } state) Enter(state);
        }
    }

    protected internal override void OnDisabled()
    {
        pending.Clear();
        foreach (var layer in layers) layer.Stop();
        for (int i = states.Count - 1; i >= 0; i--) layers[states[i].Layer].Current = states[i];
    }

    private AnimationState? Find(string name)
    {
        foreach (var state in states)
        {
            if (state.Name == name) return state;
        }
        return null;
    }

    private bool Answer(string name, bool isOn)
    {
        bool answered = false;
        for (int i = 0; i < layers.Count; i++)
        {
            foreach (var state in states)
            {
                if (state.Layer != i || (isOn ? state.On : state.Off) != name || !MayFollow(state)) continue;
                Enter(state);
                answered = true;
                break;
            }
        }
        return answered;
    }

    private bool MayFollow(AnimationState state) =>
        state.From.Count == 0 || (layers[state.Layer].Current is { } now && state.From.Contains(now.Name));

    private void Enter(AnimationState state, float from = 0)
    {
        var layer = layers[state.Layer];
        layer.Stop();
        layer.Current = state;
        if (!IsActive) return;
        if (state.Play is { } play)
        {
            var motion = Tweens.Sequence().For(this);
            layer.Motion = motion;
            motion.Rate = speed;
            play(motion);
            layer.Length = motion.Seconds;
            foreach (var happening in state.Events) motion.CallAt(happening.Time, () => Happened?.Invoke(happening.Name));
            if (state.Loops && motion.Seconds > 0) motion.Loop();
            if (IsUnscaled) motion.Unscaled();
            if (state.Then is { } next) motion.OnComplete(() => Play(next));
            if (from > 0) motion.SkipTo(from * motion.Seconds);
        }
        AnswerPending();
    }

    /// <summary>The new state may be one on which a waiting trigger's state can follow.</summary>
    private void AnswerPending()
    {
        for (int i = 0; i < pending.Count; i++)
        {
            string trigger = pending[i];
            pending.RemoveAt(i);
            if (Answer(trigger, isOn: true)) return;
            pending.Insert(i, trigger);
        }
    }

    private sealed class Layer
    {
        public AnimationState? Current { get; set; }
        public Sequence? Motion { get; set; }
        public double Length { get; set; }

        public void Stop()
        {
            Motion?.Kill();
            Motion = null;
            Length = 0;
        }
    }
}
