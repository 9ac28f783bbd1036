using Engine;

namespace Externals;

/// <summary>Lets an object beat like a heart, to be noticed.</summary>
public sealed class PulseScale : Component
{
    private Sequence? sequence;

    /// <summary>Seconds of rest between two beats.</summary>
    public float Interval { get; set; } = 1.5f;

    /// <summary>Shifts the beat, in seconds, so that neighbours don't beat together.</summary>
    public float Offset { get; set; }

    /// <summary>The largest scale.</summary>
    public float Amplitude { get; set; } = 1.2f;

    public bool DoublePulse { get; set; } = true;

    /// <summary>Beats by itself whenever it is switched on; otherwise only after <see cref="StartPulse"/> or <see cref="Set"/>.</summary>
    public bool PlayOnAwake { get; set; } = true;

    /// <summary>Beats in this way from now on.</summary>
    public void Set(float interval, float offset, float amplitude, bool doublePulse)
    {
        (Interval, Offset, Amplitude, DoublePulse) = (interval, offset, amplitude, doublePulse);
        Compose();
        StartPulse();
    }

    public void StartPulse() => sequence?.IsPaused = false;

    public void StopPulse()
    {
        sequence?.Rewind();
        sequence?.IsPaused = true;
    }

    protected override void OnCreated()
    {
        // Code may have set it going before its object was first switched on.
        if (sequence is not null) return;
        Compose();
        // Whether it beats is decided when it is switched on, and it may never be.
        StopPulse();
    }

    protected override void OnEnabled()
    {
        if (PlayOnAwake) StartPulse();
    }

    protected override void OnDisabled() => StopPulse();

    private void Compose()
    {
        NormalizeValues();
        if (Transform is RectTransform rect) rect.Hub ??= At.Center;
        StopPulse();
        sequence?.Kill();
        sequence = Tweens.Sequence().For(this).Loop().Interval(Interval - Offset);
        Beat(Amplitude, 0.175f);
        if (DoublePulse) Beat(Amplitude * 0.95f, 0.3f);
        sequence.Interval(Offset);
    }

    private void Beat(float scale, float secondsBack) => sequence!
        .Append(Transform.ScaleTo(scale, 0.125f).Ease(Ease.OutSine))
        .Append(Transform.ScaleTo(1, secondsBack).Ease(Ease.OutSine));

    private void NormalizeValues()
    {
        if (Interval <= 0) Interval = 1;
        while (Offset < 0) Offset += Interval;
        while (Offset > Interval) Offset -= Interval;
    }
}
