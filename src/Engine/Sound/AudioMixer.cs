namespace Engine;

/// <summary>A mood of a mixer: how loud some groups are in it. Groups it doesn't name keep their own level.</summary>
public sealed class MixerSnapshot(string name, params (MixerGroup Group, float Decibels)[] levels)
{
    public string Name { get; } = name;

    internal (MixerGroup Group, float Decibels)[] Levels { get; } = levels;

    internal float GainOf(MixerGroup group)
    {
        foreach (var level in Levels)
        {
            if (level.Group == group) return MixerGroup.ToGain(level.Decibels);
        }
        return 1;
    }
}

/// <summary>Groups with moods: it goes from one snapshot to another, and lets levels be set by name.</summary>
public sealed class AudioMixer(string name)
{
    private readonly Dictionary<MixerGroup, float> starts = [];

    public string Name { get; } = name;

    public IReadOnlyList<MixerSnapshot> Snapshots { get; init; } = [];

    /// <summary>Groups whose level can be set under a name of its own.</summary>
    public IReadOnlyDictionary<string, MixerGroup> Parameters { get; init; } = new Dictionary<string, MixerGroup>();

    /// <summary>The snapshot it is in, or on the way to.</summary>
    public MixerSnapshot? Current { get; private set; }

    public MixerSnapshot? FindSnapshot(string name)
    {
        foreach (var snapshot in Snapshots)
        {
            if (snapshot.Name == name) return snapshot;
        }
        return null;
    }

    /// <summary>Takes all groups of this mixer's snapshots to what they are in this one, in real time.</summary>
    public void TransitionTo(MixerSnapshot snapshot, float seconds)
    {
        Current = snapshot;
        Tweens.Kill(this);
        foreach (var known in Snapshots)
        {
            foreach (var (group, _) in known.Levels) starts[group] = group.Mood;
        }
        if (seconds <= 0) Blend(snapshot, 1);
        else Tweens.Value(0f, 1f, seconds, share => Blend(snapshot, share)).Ease(Ease.Linear).Unscaled().For(this);
    }

    /// <summary>The level under this name, in decibels; null when there is none.</summary>
    public float? GetLevel(string parameter) => Parameters.TryGetValue(parameter, out var group) ? group.Decibels : null;

    public void SetLevel(string parameter, float decibels)
    {
        if (Parameters.TryGetValue(parameter, out var group)) group.Decibels = decibels;
        else EngineLog.Warning($"The mixer {Name} has no level \"{parameter}\".");
    }

    /// <summary>Takes the level under this name to another, in place of any way it is on.</summary>
    public void LevelTo(string parameter, float decibels, float seconds)
    {
        if (!Parameters.TryGetValue(parameter, out var group))
        {
            SetLevel(parameter, decibels);
            return;
        }
        Tweens.Kill(group);
        group.LevelTo(decibels, seconds);
    }

    private void Blend(MixerSnapshot snapshot, float share)
    {
        foreach (var (group, start) in starts) group.Mood = float.Lerp(start, snapshot.GainOf(group), share);
    }
}
