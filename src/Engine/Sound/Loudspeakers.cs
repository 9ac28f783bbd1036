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
    private const int Block = VoiceMixer.BlockFrames * 2, KeptBlocks = 160, BlocksAhead = 100, MostAttempts = 4;

    /// <summary>Each piece of memory costs the device some work; more at once would come late to one that waits.</summary>
    private const int BlocksAtOnce = 20;

    /// <summary>While nobody looks, the thread sleeps longer, in milliseconds, and what lies ahead outlasts that as well.</summary>
    private const int Pause = 50, RestingPause = 200, RestingBlocksAhead = 130;

    /// <summary>How much the device takes at once: 43 ms, which outlast most of what other programs do. A click waits as long.</summary>
    private const int FramesAtOnce = 2048;

    private readonly VoiceMixer mixer;
    private readonly SDL_AudioStream* stream;
    private readonly float[] mixed = GC.AllocateArray<float>(KeptBlocks * Block, pinned: true), block = new float[Block];
    private readonly float[] next = new float[((FramesAtOnce / VoiceMixer.BlockFrames) + 2) * Block];
    private readonly AutoResetEvent news = new(false);
    private readonly Thread thread;
    private long given;
    private volatile bool isClosing, rests;

    private Loudspeakers(VoiceMixer mixer, SDL_AudioStream* stream)
    {
        this.mixer = mixer;
        this.stream = stream;
        mixer.KeepMoments(KeptBlocks);
        thread = new(Run) { Name = "Sound", IsBackground = true };
        thread.Start();
    }

    /// <summary>So many frames has the device taken by now.</summary>
    private long Heard => given - (SDL3.SDL_GetAudioStreamQueued(stream) / (2 * sizeof(float)));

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
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{FramesAtOnce}");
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

    /// <summary>Nobody watches how far a sound is: it may be told more seldom. What begins or changes is heard as soon as ever.</summary>
    public bool Rests { set => rests = value; }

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
        for (bool hasFailed = false; !isClosing; news.WaitOne(rests ? RestingPause : Pause))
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
        long heard = Heard;
        mixer.Tell(heard);
        if (hasNews) MixNews(ref heard);
        // What the device was given already is never left as it was before the news.
        long end = Math.Max(given, heard + ((rests ? RestingBlocksAhead : BlocksAhead) * VoiceMixer.BlockFrames));
        while (mixer.Now < end)
        {
            mixer.MixAhead(block);
            Keep(block);
            if (mixer.Now >= end || mixer.Now - given >= BlocksAtOnce * VoiceMixer.BlockFrames) Give();
        }
    }

    /// <summary>
    /// What the device takes next is mixed aside, and put in its way all at once. If it has helped itself meanwhile, what is
    /// new begins once more behind that: no click loses its beginning.
    /// </summary>
    private void MixNews(ref long heard)
    {
        for (int attempt = 1; ; attempt++)
        {
            mixer.ReturnTo(heard);
            for (int at = 0; at < next.Length; at += Block) mixer.MixAhead(next.AsSpan(at, Block));
            long before = heard;
            heard = Heard;
            if (heard == before || attempt == MostAttempts) break;
        }
        Keep(next);
        Give();
        mixer.Confirm();
    }

    /// <summary>Puts what was mixed last where the device finds it, if it has been given so much already.</summary>
    private void Keep(ReadOnlySpan<float> sound)
    {
        for (long from = mixer.Now - (sound.Length / 2); from < mixer.Now; from += VoiceMixer.BlockFrames, sound = sound[Block..])
            sound[..Block].CopyTo(mixed.AsSpan(PlaceOf(from)));
    }

    /// <summary>Tells the device of all that it doesn't know yet.</summary>
    private void Give()
    {
        while (given < mixer.Now)
        {
            int place = PlaceOf(given), length = (int)Math.Min((mixer.Now - given) * 2, mixed.Length - place);
            fixed (float* first = &mixed[place]) SDL3.SDL_PutAudioStreamDataNoCopy(stream, (IntPtr)first, length * sizeof(float), null, IntPtr.Zero);
            given += length / 2;
        }
    }

    private int PlaceOf(long frame) => (int)(frame * 2 % mixed.Length);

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
