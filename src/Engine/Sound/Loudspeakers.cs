using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>
/// The device that lets a mixer be heard. A collection of garbage stops every thread that runs managed code, and on a busy
/// machine for longer than any device can wait. So the device takes its sound from memory, where half a second lies mixed
/// ahead; what begins or changes meanwhile is mixed into it at once.
/// </summary>
internal sealed unsafe class Loudspeakers : IDisposable
{
    private const int Block = VoiceMixer.BlockFrames * 2, KeptBlocks = 128, BlocksAhead = 100;

    /// <summary>How much the device takes at once: 43 ms, which outlast most of what other programs do. A click waits as long.</summary>
    private const string FramesAtOnce = "2048";

    private readonly VoiceMixer mixer;
    private readonly SDL_AudioStream* stream;
    private readonly float[] mixed = GC.AllocateArray<float>(KeptBlocks * Block, pinned: true), block = new float[Block];
    private readonly AutoResetEvent news = new(false);
    private readonly Thread thread;
    private long given;
    private volatile bool isClosing;

    private Loudspeakers(VoiceMixer mixer, SDL_AudioStream* stream)
    {
        this.mixer = mixer;
        this.stream = stream;
        mixer.KeepMoments(KeptBlocks);
        thread = new(Run) { Name = "Sound", IsBackground = true };
        thread.Start();
    }

    /// <summary>Null, with a line in the log, where there are none.</summary>
    public static Loudspeakers? TryOpen(VoiceMixer mixer)
    {
        HushSystem();
        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            EngineLog.Warning($"There is no sound: {SDL3.SDL_GetError()}");
            return null;
        }
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = VoiceMixer.Frequency };
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, FramesAtOnce);
        var stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, null, IntPtr.Zero);
        if (stream is null)
        {
            EngineLog.Warning($"There is no sound: {SDL3.SDL_GetError()}");
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return null;
        }
        var opened = new Loudspeakers(mixer, stream);
        SDL3.SDL_ResumeAudioStreamDevice(stream);
        return opened;
    }

    /// <summary>Lets what has begun or changed be heard now.</summary>
    public void Update() => news.Set();

    public void Dispose()
    {
        isClosing = true;
        news.Set();
        thread.Join();
        SDL3.SDL_DestroyAudioStream(stream);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        news.Dispose();
    }

    private void Run()
    {
        SDL3.SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_HIGH);
        PreferSoundServer();
        for (bool hasFailed = false; !isClosing; news.WaitOne(50))
        {
            try
            {
                MixAhead();
            }
            catch (Exception exception)
            {
                if (!hasFailed) EngineLog.Exception(exception);
                hasFailed = true;
            }
        }
    }

    private void MixAhead()
    {
        bool hasNews = VoiceMixer.HasNews;
        // Only then: what comes right now must not be forgotten.
        if (hasNews) VoiceMixer.HasNews = false;
        long heard = given - (SDL3.SDL_GetAudioStreamQueued(stream) / (2 * sizeof(float)));
        mixer.Tell(heard);
        if (hasNews) mixer.ReturnTo(heard);
        while (mixer.Now < heard + (BlocksAhead * VoiceMixer.BlockFrames))
        {
            int place = (int)(mixer.Now * 2 % mixed.Length);
            mixer.MixAhead(block);
            // The device never finds half a mix.
            block.CopyTo(mixed, place);
            if (mixer.Now <= given) continue;
            fixed (float* first = &mixed[place]) SDL3.SDL_PutAudioStreamDataNoCopy(stream, (IntPtr)first, Block * sizeof(float), null, IntPtr.Zero);
            given = mixer.Now;
        }
    }

    /// <summary>
    /// The threads that talk to Linux' sound server share a lock, and one of them runs with the lowest priority of all: on a
    /// busy machine the others would wait for it. Where the system doesn't allow it, all stays as it was.
    /// </summary>
    private static void PreferSoundServer()
    {
        const string threads = "/proc/self/task";
        const int urgent = (int)SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL;
        if (!OperatingSystem.IsLinux() || !Directory.Exists(threads)) return;
        foreach (string thread in Directory.EnumerateDirectories(threads))
        {
            try
            {
                if (File.ReadAllText($"{thread}/comm").StartsWith("Pulse", StringComparison.Ordinal))
                    SDL3.SDL_SetLinuxThreadPriorityAndPolicy(long.Parse(Path.GetFileName(thread)), urgent, 0);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // It has ended meanwhile, or is hidden.
            }
        }
    }

    /// <summary>Where there is no device, Linux' own sound library fills the console with complaints; one line of ours is enough.</summary>
    private static void HushSystem()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var library)) return;
        if (!NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
