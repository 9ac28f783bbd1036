using SkiaSharp;

namespace Engine;

/// <summary>Plays a <see cref="VideoClip"/>. Unless it loops, it stays on its last frame. While the window is hidden, it waits.</summary>
public sealed class VideoPlayer : Component
{
    private Film? film;
    private double position;
    private bool isWanted, isHidden;

    public event Action? Prepared;

    /// <summary>The end is reached, whether it loops or not.</summary>
    public event Action? LoopPointReached;

    public event Action? FrameChanged;

    /// <summary>The path of a file, or a web address.</summary>
    public string? Url { get; set; }

    /// <summary>Prepares and plays by itself.</summary>
    public bool PlaysAtStart { get; init; }

    public bool IsLooping { get; set; }

    public float PlaybackSpeed { get; set; } = 1;

    /// <summary>Null until it is prepared.</summary>
    public VideoClip? Clip { get; private set; }

    public bool IsPrepared => Clip is not null;

    public bool IsPlaying => isWanted && IsPrepared;

    public bool IsPaused { get; private set; }

    public int FrameCount => Clip?.Frames ?? 0;

    public int Frame { get => (int)position; set => MoveTo(value); }

    /// <summary>A file that is missing or bad is logged, and never gets prepared.</summary>
    public void Prepare() => StartRoutine(Load(Url ?? ""));

    public void Play() => (isWanted, IsPaused) = (true, false);

    public void Pause() => (isWanted, IsPaused) = (false, true);

    public void Stop()
    {
        (isWanted, IsPaused) = (false, false);
        MoveTo(0);
    }

    /// <summary>The present frame, in the units of the clip.</summary>
    public void Paint(SKCanvas canvas) => film?.Paint(canvas, Frame / Clip!.Rate);

    protected internal override void OnStarted()
    {
        if (!PlaysAtStart) return;
        Prepare();
        Play();
    }

    protected internal override void OnPaused(bool paused) => isHidden = paused;

    protected internal override void OnUpdated()
    {
        if (!IsPlaying || isHidden) return;
        double next = position + (World.Time.Delta * PlaybackSpeed * Clip!.Rate);
        MoveTo(IsLooping ? next % FrameCount : next);
        if (next < FrameCount) return;
        isWanted = IsLooping;
        LoopPointReached?.Invoke();
    }

    private void MoveTo(double frame)
    {
        int before = Frame;
        position = Math.Clamp(frame, 0, Math.Max(0, FrameCount - 0.001));
        if (Frame != before) FrameChanged?.Invoke();
    }

    private IEnumerator<Wait> Load(string url)
    {
        var reading = url.StartsWith(Uri.UriSchemeHttp, StringComparison.Ordinal) ? Download(url) : ReadFile(url);
        yield return Wait.Frame;
        while (!reading.IsCompleted) yield return Wait.Frame;
        if (!reading.IsCompletedSuccessfully || VideoClip.Read(reading.Result) is not { } clip
            || !Resources.TryLoad(Film.Folder + clip.Painting, out film))
        {
            EngineLog.Info($"The video {url} can't be played.");
            yield break;
        }
        Clip = clip;
        Prepared?.Invoke();
        FrameChanged?.Invoke();
    }

    private static async Task<byte[]> Download(string address) =>
        (await HttpFetcher.Send(new HttpRequest(address) { MaxBytes = VideoClip.MostBytes }).ConfigureAwait(false)).Body;

    /// <summary>A few lines: not worth another thread.</summary>
    private static Task<byte[]> ReadFile(string path)
    {
        try
        {
            return Task.FromResult(new FileInfo(path).Length <= VideoClip.MostBytes ? File.ReadAllBytes(path) : []);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return Task.FromException<byte[]>(exception);
        }
    }
}
