/*
 * Brings samples from a recording device to the holder of an IAudioInput, by way of an SDL audio
 * stream. Open starts the audio subsystem, ties a stream to the device and lets it run; Read then
 * drains the stream, and Close undoes what Open has reached. The fields stream and isInUse tell
 * how far Open came, so Close also fits after a failure halfway.
 */
using SDL;

namespace Engine;

/// <summary>A source of samples of one channel, from -1 to 1.</summary>
public interface IAudioInput
{
    /// <summary>False, with a line in the log, when it can't be opened.</summary>
    bool Open(string? device, int frequency);

    /// <summary>Hands over what came since the last call; 0 when there is nothing left.</summary>
    int Read(Span<float> samples);

    void Close();
}

/// <summary>A microphone of this machine.</summary>
internal sealed unsafe class MicrophoneDevice : IAudioInput
{
    private SDL_AudioStream* stream;
    private bool isInUse;

    public static IReadOnlyList<string> Names
    {
        get
        {
            if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return [];
            using var devices = SDL3.SDL_GetAudioRecordingDevices();
            var names = new List<string>();
            // A null list ends the loop at once, since a comparison with null is false.
            for (int i = 0; i < devices?.Count; i++) names.Add(SDL3.SDL_GetAudioDeviceName(devices[i]) ?? "");
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return names;
        }
    }

    public bool Open(string? device, int frequency)
    {
        isInUse = SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        if (isInUse)
        {
            var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 1, freq = frequency };
            stream = SDL3.SDL_OpenAudioDeviceStream(Find(device), &spec, null, IntPtr.Zero);
            if (stream is not null && SDL3.SDL_ResumeAudioStreamDevice(stream)) return true;
        }
        // The error is read before Close, whose own SDL calls might replace it.
        EngineLog.Warning($"There is no microphone to record with: {SDL3.SDL_GetError()}");
        Close();
        return false;
    }

    public int Read(Span<float> samples)
    {
        if (stream is null) return 0;
        fixed (float* first = samples)
        {
            // SDL counts in bytes: room for 4096 samples asks for 16384. Its -1 for an error
            // becomes 0, the same as nothing left.
            return Math.Max(0, SDL3.SDL_GetAudioStreamData(stream, (IntPtr)first, samples.Length * sizeof(float)) / sizeof(float));
        }
    }

    public void Close()
    {
        if (stream is not null) SDL3.SDL_DestroyAudioStream(stream);
        stream = null;
        if (isInUse) SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        isInUse = false;
    }

    private static SDL_AudioDeviceID Find(string? name)
    {
        // Without a name, or with one that no device bears, the default is taken; among equal
        // names the first wins.
        using var devices = SDL3.SDL_GetAudioRecordingDevices();
        for (int i = 0; name is not null && i < devices?.Count; i++)
        {
            if (SDL3.SDL_GetAudioDeviceName(devices[i]) == name) return devices[i];
        }
        return SDL3.SDL_AUDIO_DEVICE_DEFAULT_RECORDING;
    }
}
