namespace Engine;

/// <summary>
/// Records the player's voice into a clip that goes round: when it is full, the newest sound replaces the oldest. The
/// device is closed with the recording, and at the latest when this component is deactivated.
/// </summary>
public sealed class Microphone : Component
{
    private readonly float[] part = new float[4096];
    private AudioClip? clip;
    private bool goesRound;

    /// <summary>The names of all devices that can record; empty when there is none.</summary>
    public static IReadOnlyList<string> Devices => MicrophoneDevice.Names;

    /// <summary>Where the samples come from; a test brings its own.</summary>
    public IAudioInput Input { get; set; } = new MicrophoneDevice();

    public bool IsRecording { get; private set; }

    /// <summary>The sample of the clip that comes next.</summary>
    public int Position { get; private set; }

    /// <summary>Starts to record. Null, with a line in the log, when no device can.</summary>
    /// <param name="device">One of <see cref="Devices"/>; null for the usual one.</param>
    /// <param name="goesRound">Goes on from the beginning when the clip is full; otherwise the recording ends.</param>
    public AudioClip? Record(int seconds, int frequency, bool goesRound = true, string? device = null)
    {
        Stop();
        if (!IsActive || !Input.Open(device, frequency)) return null;
        clip = new AudioClip("Recording", seconds * frequency, channels: 1, frequency);
        this.goesRound = goesRound;
        Position = 0;
        IsRecording = true;
        return clip;
    }

    public void Stop()
    {
        if (!IsRecording) return;
        Take();
        if (!IsRecording) return;
        IsRecording = false;
        Input.Close();
    }

    protected internal override void OnUpdated()
    {
        if (IsRecording) Take();
    }

    protected internal override void OnDisabled() => Stop();

    private void Take()
    {
        while (Input.Read(part) is > 0 and var count)
        {
            var samples = part.AsSpan(0, count);
            while (samples.Length > 0)
            {
                int fitting = Math.Min(samples.Length, clip!.Count - Position);
                clip.Write(samples[..fitting], Position);
                samples = samples[fitting..];
                Position += fitting;
                if (Position < clip.Count) continue;
                if (!goesRound)
                {
                    IsRecording = false;
                    Input.Close();
                    return;
                }
                Position = 0;
            }
        }
    }
}
