namespace Engine;

/// <summary>Sounds that are made louder and softer together. A group lies within its parent and follows it.</summary>
public sealed class MixerGroup(string name, MixerGroup? parent = null)
{
    /// <summary>At this level and below, nothing is left to hear.</summary>
    public const float Silence = -80;

    private volatile float gain = 1, mood = 1;
    private float decibels;

    public string Name { get; } = name;

    public MixerGroup? Parent { get; } = parent;

    /// <summary>0 leaves the sounds as they are, -6 halves them, <see cref="Silence"/> mutes them.</summary>
    public float Decibels
    {
        get => decibels;
        set
        {
            decibels = value;
            gain = ToGain(value);
            VoiceMixer.HasNews = true;
        }
    }

    /// <summary>What the present snapshot makes of the group, beside its own level.</summary>
    internal float Mood
    {
        get => mood;
        set
        {
            if (mood == value) return;
            mood = value;
            VoiceMixer.HasNews = true;
        }
    }

    /// <summary>Asked by the mixing thread.</summary>
    internal float TotalGain
    {
        get
        {
            float total = 1;
            for (var at = this; at is not null; at = at.Parent) total *= at.gain * at.mood;
            return total;
        }
    }

    public Tween<float> LevelTo(float decibels, float seconds) =>
        Tweens.To(this, static g => g.Decibels, static (g, v) => g.Decibels = v, decibels, seconds).Ease(Ease.Linear);

    internal static float ToGain(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);
}
