using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>
/// Where all sound of the running world ends: in the loudspeakers, mixed by the device's own thread, or nowhere. Without
/// a device time passes for sounds all the same, and they end when they would have ended.
/// </summary>
public sealed unsafe class AudioOutput : Component
{
    /// <summary>How much the device takes at once: 43 ms, which outlast a collection of garbage and most of what other programs do.</summary>
    private const string FramesAtOnce = "2048";

    private static AudioOutput? current;
    private readonly VoiceMixer mixer = new();
    private readonly List<AudioSource> located = [];
    private readonly float[] block = new float[VoiceMixer.Frequency / 50 * 2];
    private GCHandle self;
    private SDL_AudioStream* stream;
    private long passed;
    private bool hasFailed;

    private AudioOutput() { }

    public static AudioOutput Current
    {
        get
        {
            if (current.Exists() && current.World == World.Current) return current;
            current = new AudioOutput();
            var home = new SceneObject("Sound") { Components = [current] };
            home.Transform.SetParent(World.Current.KeptRoot.Transform, keepWorldPlace: false);
            return current;
        }
    }

    /// <summary>Of everything that is heard, from 0 to 1.</summary>
    public float Volume { get => mixer.Volume; set => mixer.Volume = value; }

    public bool HasDevice => stream is not null;

    /// <summary>
    /// Hears each frame's sound, left and right in turns, 48,000 samples a second, as long as there is no device: for
    /// tests and recordings.
    /// </summary>
    public Action<ReadOnlySpan<float>>? Listener { get; set; }

    /// <summary>Opens the loudspeakers. Without any, all goes on silently.</summary>
    public bool Open()
    {
        if (HasDevice) return true;
        HushSystem();
        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            EngineLog.Warning($"There is no sound: {SDL3.SDL_GetError()}");
            return false;
        }
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = VoiceMixer.Frequency };
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesAtOnce);
        self = GCHandle.Alloc(this);
        stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, &Fill, GCHandle.ToIntPtr(self));
        if (HasDevice) return SDL3.SDL_ResumeAudioStreamDevice(stream);
        EngineLog.Warning($"There is no sound: {SDL3.SDL_GetError()}");
        self.Free();
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return false;
    }

    internal void Play(Voice voice) => mixer.Add(voice);

    /// <summary>Lets a source be heard from where it is, for as long as it plays.</summary>
    internal void Follow(AudioSource source)
    {
        if (!located.Contains(source)) located.Add(source);
    }

    protected internal override void OnCreated() => passed = Now;

    protected internal override void OnLateUpdated()
    {
        for (int i = located.Count - 1; i >= 0; i--)
        {
            if (located[i].IsPlaying) located[i].Locate();
            else located.RemoveAt(i);
        }
        long frames = Now - passed;
        passed += frames;
        if (HasDevice) return;
        if (Listener is not { } listener)
        {
            mixer.Pass(frames);
            return;
        }
        for (; frames > 0; frames -= block.Length / 2)
        {
            var sound = block.AsSpan(0, (int)Math.Min(frames, block.Length / 2) * 2);
            mixer.Mix(sound, waits: false);
            listener(sound);
        }
    }

    protected internal override void OnDestroyed()
    {
        if (!HasDevice) return;
        SDL3.SDL_DestroyAudioStream(stream);
        stream = null;
        self.Free();
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    private long Now => (long)(World.Time.UnscaledNow * VoiceMixer.Frequency);

    /// <summary>Where there is no device, Linux' own sound library fills the console with complaints; one line of ours is enough.</summary>
    private static void HushSystem()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(IntPtr output, SDL_AudioStream* stream, int needed, int total) =>
        ((AudioOutput)GCHandle.FromIntPtr(output).Target!).Fill(stream, needed / sizeof(float));

    /// <summary>Called by the device's thread; nothing may be thrown out of it.</summary>
    private void Fill(SDL_AudioStream* stream, int samples)
    {
        try
        {
            for (; samples > 0; samples -= block.Length)
            {
                var sound = block.AsSpan(0, Math.Min(samples + (samples & 1), block.Length));
                mixer.Mix(sound, waits: true);
                fixed (float* first = sound) SDL3.SDL_PutAudioStreamData(stream, (IntPtr)first, sound.Length * sizeof(float));
            }
        }
        catch (Exception exception)
        {
            if (!hasFailed) EngineLog.Exception(exception);
            hasFailed = true;
        }
    }
}
