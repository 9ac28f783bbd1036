namespace Engine;

/// <summary>
/// One sounding of a clip. The game sets the wishes at any time, the mixing thread reads them and tells how far it is:
/// each value has one writer, so neither ever waits for the other. What was mixed ahead can be taken back.
/// </summary>
internal sealed class Voice(AudioClip clip, float delay)
{
    /// <summary>What is left of a dying sound after each block, and what nobody hears any more.</summary>
    private const float Dying = 0.93f, Trace = 0.001f;

    private readonly double step = (double)clip.Frequency / VoiceMixer.Frequency;
    private long delayed = (long)(delay * VoiceMixer.Frequency);
    private double at, heardAt;
    private float left, right;
    private bool hasSounded, isOver;
    private Moment[]? kept;
    private Moment? beginning;
    private long begins;
    private float share = 1;
    private double wantedTime = double.NaN;
    private float volume = 1, pitch = 1, pan;
    private bool loops, isPaused;
    private MixerGroup? group;
    private volatile bool mustStop, diesAway, hasEnded;

    public float Volume { get => volume; set => Wish(ref volume, value); }
    public float Pitch { get => pitch; set => Wish(ref pitch, value); }
    public float Pan { get => pan; set => Wish(ref pan, value); }
    public bool Loops { get => loops; set => Wish(ref loops, value); }
    public bool IsPaused { get => isPaused; set => Wish(ref isPaused, value); }
    public MixerGroup? Group { get => group; set => Wish(ref group, value); }

    /// <summary>0 is heard before all others when there are too many.</summary>
    public int Priority { get; set; }

    private string? Kind => clip.Kind;

    /// <summary>Samples of the clip for each frame.</summary>
    private double Pace => step * Math.Max(0, pitch);

    private Moment Present => new(at, delayed, left, right, hasSounded, isOver);

    /// <summary>The neighbour in the chain of those that wait for the mixing thread.</summary>
    public Voice? Next { get; set; }

    /// <summary>Told as soon as the end is certain, even while the last trace fades.</summary>
    public bool HasEnded => hasEnded || mustStop;

    /// <summary>The place in the clip, in seconds.</summary>
    public double Time
    {
        get
        {
            double wanted = Volatile.Read(ref wantedTime);
            return double.IsNaN(wanted) ? Volatile.Read(ref heardAt) / clip.Frequency : wanted;
        }
        set
        {
            Volatile.Write(ref wantedTime, Math.Clamp(value, 0, clip.Length));
            VoiceMixer.HasNews = true;
        }
    }

    /// <param name="gently">Lets it die away within half a second; otherwise it ends as fast as it can without a click.</param>
    public void Stop(bool gently = false)
    {
        if (mustStop) return;
        diesAway = gently;
        mustStop = true;
        VoiceMixer.HasNews = true;
    }

    /// <summary>From now on it can go back by so many blocks.</summary>
    public void KeepMoments(int blocks) => (kept, beginning) = (new Moment[blocks], Present);

    /// <summary>Forgets what it has sounded since the block that was kept here; before it is confirmed, all.</summary>
    public void ReturnTo(int block)
    {
        if (beginning is { } unheard) Array.Fill(kept!, unheard);
        (at, delayed, left, right, hasSounded, isOver) = kept![block];
    }

    /// <summary>Its beginning is on its way to the ear.</summary>
    public void Confirm() => beginning = null;

    /// <summary>This much has been heard by now. False when that was all.</summary>
    public bool Tell(int block)
    {
        var heard = kept![block];
        Volatile.Write(ref heardAt, heard.At);
        hasEnded = heard.IsOver;
        return !hasEnded;
    }

    /// <summary>
    /// Takes its place among the others. Fifteen checkers that are set out at once are heard as many, and not as one that is
    /// fifteen times as strong.
    /// </summary>
    public void Join(List<Voice> others, long now, float together)
    {
        begins = now + delayed;
        if (Kind is not { } kind) return;
        float crowd = 1;
        foreach (var other in others)
        {
            if (other.Kind == kind && !other.isOver) crowd += Math.Max(0, 1 - (Math.Abs(begins - other.begins) / together));
        }
        share = 1 / crowd;
    }

    /// <summary>Goes to where the game wants it to go on.</summary>
    public void Jump()
    {
        double wanted = Interlocked.Exchange(ref wantedTime, double.NaN);
        if (double.IsNaN(wanted)) return;
        Volatile.Write(ref heardAt, at = wanted * clip.Frequency);
        if (beginning is not null) beginning = Present;
    }

    /// <summary>Adds its next samples to the mix, left and right in turns. False when it has come to its end.</summary>
    /// <param name="waits">Holds on until a clip has been read so far; otherwise plays on with silence.</param>
    /// <param name="block">Where it keeps the moment before, if it keeps any.</param>
    public bool Mix(Span<float> mix, bool isAudible, bool waits, int block)
    {
        if (kept is not null) kept[block] = Present;
        if (isOver) return false;
        bool goesOn = Mix(mix, isAudible, waits);
        isOver = !goesOn;
        if (kept is not null) return goesOn;
        Volatile.Write(ref heardAt, at);
        hasEnded = isOver;
        return goesOn;
    }

    /// <summary>Goes on unheard for any time at once. False when it has come to its end.</summary>
    public bool Pass(long frames)
    {
        (left, right, hasSounded) = (0, 0, true);
        if (isPaused && !mustStop) return true;
        long silent = Math.Min(delayed, frames);
        delayed -= silent;
        isOver = mustStop || (frames > silent && !Advance((frames - silent) * Pace));
        Volatile.Write(ref heardAt, at);
        hasEnded = isOver;
        return !isOver;
    }

    private bool Mix(Span<float> mix, bool isAudible, bool waits)
    {
        if (mustStop && !hasSounded) return false;
        if (isPaused && !mustStop && left == 0 && right == 0) return true;

        int frames = mix.Length / 2, silent = (int)Math.Min(delayed, frames);
        delayed -= silent;
        frames -= silent;
        if (frames == 0) return true;

        double pace = Pace;
        if (waits && clip.Ready < clip.Count && at + (frames * pace) + 2 >= clip.Ready) return !mustStop;
        float gain = mustStop || isPaused || !isAudible ? 0 : share * volume * (group?.TotalGain ?? 1);
        float toLeft = gain * Math.Min(1, 1 - pan), toRight = gain * Math.Min(1, 1 + pan);
        if (mustStop && diesAway && !isPaused && left + right > Trace) (toLeft, toRight) = (left * Dying, right * Dying);
        if (!hasSounded) (left, right, hasSounded) = (toLeft, toRight, true);

        bool goesOn = left == 0 && right == 0 && toLeft == 0 && toRight == 0
            ? Advance(frames * pace)
            : Add(mix[(silent * 2)..], pace, toLeft, toRight);
        return goesOn && (!mustStop || toLeft + toRight > 0);
    }

    private bool Advance(double samples)
    {
        double next = at + samples;
        if (next >= clip.Count)
        {
            if (!loops) return false;
            next %= clip.Count;
        }
        at = next;
        return true;
    }

    /// <summary>Levels glide from where they were to where they shall be: a jump would click.</summary>
    private bool Add(Span<float> mix, double pace, float toLeft, float toRight)
    {
        int frames = mix.Length / 2, right1 = clip.Channels > 1 ? 1 : 0;
        float leftStep = (toLeft - left) / frames, rightStep = (toRight - right) / frames;
        double place = at;
        bool goesOn = true;
        for (int i = 0; i < frames; i++)
        {
            if (place >= clip.Count)
            {
                if (!loops)
                {
                    goesOn = false;
                    break;
                }
                place %= clip.Count;
            }
            int sample = (int)place;
            float between = (float)(place - sample);
            left += leftStep;
            right += rightStep;
            float heard = Sample(sample, 0, between);
            mix[2 * i] += heard * left;
            mix[(2 * i) + 1] += (right1 == 0 ? heard : Sample(sample, 1, between)) * right;
            place += pace;
        }
        (left, right) = (toLeft, toRight);
        at = place;
        return goesOn && (loops || place < clip.Count);
    }

    /// <summary>A smooth curve through the neighbouring samples: other pitches and frequencies stay clear.</summary>
    private float Sample(int at, int channel, float t)
    {
        const float scale = 1f / short.MaxValue;
        float a, b, c, d;
        if (at > 0 && at + 2 < clip.Count)
        {
            var near = clip.Data.AsSpan(((at - 1) * clip.Channels) + channel);
            (a, b, c, d) = (near[0], near[clip.Channels], near[2 * clip.Channels], near[3 * clip.Channels]);
        }
        else
        {
            (a, b, c, d) = (Raw(at - 1, channel), Raw(at, channel), Raw(at + 1, channel), Raw(at + 2, channel));
        }
        return scale * (b + (0.5f * t * (c - a + (t * ((2 * a) - (5 * b) + (4 * c) - d + (t * ((3 * (b - c)) + d - a)))))));
    }

    private short Raw(int at, int channel)
    {
        if ((uint)at >= (uint)clip.Count)
        {
            if (!loops) return 0;
            at = (at + clip.Count) % clip.Count;
        }
        return clip.Data[(at * clip.Channels) + channel];
    }

    private static void Wish<T>(ref T wish, T value)
    {
        if (EqualityComparer<T>.Default.Equals(wish, value)) return;
        wish = value;
        VoiceMixer.HasNews = true;
    }

    private readonly record struct Moment(double At, long Delayed, float Left, float Right, bool HasSounded, bool IsOver);
}
