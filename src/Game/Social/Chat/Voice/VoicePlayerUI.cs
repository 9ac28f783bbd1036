/*
 * Plays one voice clip at a time behind a button for play and pause. Set takes the encoded bytes
 * and shows an estimated length; the first click decodes them, and the decoded clip then stays in
 * Source for later clicks. Play takes a lock on the audio transition, which Pause and
 * StopAudioIfSet give back. Show copies the source's state to button, bar and time, and OnUpdated
 * repeats it while the sound runs.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Plays a voice clip, and keeps all other sound down meanwhile. The clip is decoded at the first press.</summary>
public sealed partial class VoicePlayerUI : ZuvoBehaviour
{
    private const float SpinnerSeconds = 0.35f;

    [Inject] private readonly RecordingAudioTransition recordingAudioTransition = null!;
    [Inject] private readonly GameAudioMixerGroupsData mixerGroups = null!;
    [Inject] private readonly IAudioClipDecoder decoder = null!;
    private byte[]? recordingBytesEncoded, beingDecoded;
    private Guid audioTransitionLock;
    private bool isPaused, showsPlaying;

    public required GlazedButton PlayPauseButton { get; init; }

    public required IFillable Progress { get; init; }

    public required Label TimeText { get; init; }

    public required AudioSource Source { get; init; }

    public required ImageFadeOutFadeIn LoadingSpinner { get; init; }

    /// <summary>
    /// Above one second it rounds up, so 1.2 gives 2; from 0 to 1 it keeps one decimal, so 0.44
    /// gives 0.4. A negative length gives no text.
    /// </summary>
    public static string GetRoundedSecondsStr(float seconds) => seconds switch
    {
        < 0 => "",
        > 1 => ShortTime.Seconds($"{MathF.Ceiling(seconds):0}"),
        _ => ShortTime.Seconds($"{seconds:0.0}"),
    };

    public void Set(byte[]? clip)
    {
        // Stopping comes first because it ends in Show, which writes the old clip's time if there
        // is one; the estimate below then replaces it.
        StopAudioIfSet();
        (recordingBytesEncoded, Source.Clip) = (clip, null);
        TimeText.Text = clip is null ? "" : GetRoundedSecondsStr(AudioEncodingUtils.EstimateTimeSeconds(clip));
    }

    public void OnPlayPauseClick()
    {
        if (Source.IsPlaying) Pause();
        else if (Source.Clip is not null) Play();
        else if (recordingBytesEncoded is { } clip && beingDecoded is null) Decode(clip);
    }

    public void StopAudioIfSet()
    {
        if (beingDecoded is not null) LoadingSpinner.Hide(0);
        (beingDecoded, isPaused) = (null, false);
        ReleaseLock();
        Source.Stop();
        Show();
    }

    protected override void OnCreated()
    {
        Source.Group = mixerGroups.AudioRecording;
        PlayPauseButton.Clicked += OnPlayPauseClick;
    }

    protected override void OnUpdated()
    {
        // showsPlaying dates from the last Show, so the first update after the clip has run out
        // still gets through and turns the button back to play.
        if (showsPlaying) Show();
    }

    protected override void OnDisabled() => StopAudioIfSet();

    private void Decode(byte[] clip)
    {
        beingDecoded = clip;
        LoadingSpinner.Show(SpinnerSeconds, SpinnerSeconds);
        decoder.Decode(clip, decoded =>
        {
            // Arrays are compared by reference. StopAudioIfSet clears beingDecoded, so an answer
            // that comes after a stop is dropped instead of being played.
            if (beingDecoded != clip) return;
            (beingDecoded, Source.Clip) = (null, decoded);
            LoadingSpinner.Hide(SpinnerSeconds);
            if (decoded is not null) Play();
            else InGameNotificationManagerSingleton.DisplayNotification(LocText.CHAT_VOICE_BROKEN);
        });
    }

    private void Play()
    {
        if (isPaused) Source.Resume();
        else Source.Play();
        isPaused = false;
        // The lock is asked for what is left of the clip: one of 12 seconds, resumed at 5, takes
        // it for 7.
        audioTransitionLock = recordingAudioTransition.TransitionToAudioRecordingSnapshot(Source.Clip!.Length - Source.Time);
        Show();
    }

    private void Pause()
    {
        ReleaseLock();
        Source.Pause();
        isPaused = true;
        Show();
    }

    private void ReleaseLock()
    {
        if (audioTransitionLock != Guid.Empty) recordingAudioTransition.OrNull()?.TransitionBackToNormalSnapshot(audioTransitionLock);
        audioTransitionLock = Guid.Empty;
    }

    private void Show()
    {
        showsPlaying = Source.IsPlaying;
        PlayPauseButton.Sign = showsPlaying ? Signs.Pause : Signs.Play;
        Progress.FillAmount = Source.Clip is null ? 0 : Source.Time / Source.Clip.Length;
        if (Source.Clip is { } clip) TimeText.Text = GetRoundedSecondsStr(clip.Length - Source.Time);
    }
}
