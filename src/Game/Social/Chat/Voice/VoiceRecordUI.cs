/*
 * Runs a voice message through its states: not started, recording, and presend, where a clip waits
 * to be heard or sent. StartRecording leads to Record, Stop waits for the encoded clip and passes
 * it to Offer or Send, and Cancel leads back to the beginning from anywhere. GoTo makes the state
 * changes and ShowState turns the state into fades. The owner calls Set first, then
 * TrySendRecordedClip when its send button is pressed. The recorder is shared, so its own flag is
 * read together with CurrentState.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Records a voice message, lets the player hear it, and hands it to its chat.</summary>
public sealed partial class VoiceRecordUI : ZuvoBehaviour
{
    /// <summary>
    /// It is the limit, the full length of the bar and the time for which the audio lock is asked.
    /// </summary>
    public const int MAX_RECORDING_TIME_SECONDS = 43;

    private const float FadeSeconds = 0.25f, SpinnerSeconds = 0.35f, LongestStopSeconds = 10;

    [Inject] private readonly RecordingAudioTransition recordingAudioTransition = null!;
    [Inject] private readonly IMicrophoneClipRecorder recorder = null!;
    [Inject] private readonly IMicrophoneAccessRequester accessRequester = null!;
    /// <summary>
    /// Until Set has run, this refuses and a press on the start button does nothing.
    /// </summary>
    private Func<bool> checkIfCanStartRecording = static () => false;
    private Action<byte[]>? onRecordingSend, onRecordingLeft;
    /// <summary>
    /// Holds a clip from Offer until Cancel, and is null otherwise.
    /// </summary>
    private byte[]? recordingBytesEncoded;
    private Guid audioTransitionLock;
    /// <summary>
    /// The watchdog is more than a timer: while it is set, a stop is under way, and its identity
    /// tells one stop from another.
    /// </summary>
    private Routine? transition, watchdog;
    /// <summary>
    /// Starts at -1 so that second 0 differs from it and gets written too.
    /// </summary>
    private int lastRecordingTimeSec = -1;

    /// <summary>
    /// A transitioning state lasts as long as one fade, FadeSeconds. The first member is the
    /// default value, and so the state in which CurrentState begins.
    /// </summary>
    public enum State
    {
        RECORDING_NOT_STARTED,
        TRANSITIONING_TO_RECORDING_IN_PROGRESS,
        RECORDING_IN_PROGRESS,
        TRANSITIONING_TO_RECORDING_PRESEND,
        RECORDING_PRESEND,
        TRANSITIONING_TO_RECORDING_NOT_STARTED,
    }

    public State CurrentState { get; private set; }

    /// <summary>The sound is being encoded.</summary>
    public bool StoppingRecordingNow => watchdog is not null;

    public required Button StartButton { get; init; }

    public required Button StopButton { get; init; }

    public required Button[] CancelButtons { get; init; }

    public required FadeInOut RecordingOff { get; init; }

    public required FadeInOut RecordingInProgress { get; init; }

    public required FadeInOut RecordingPresend { get; init; }

    public required IFillable Progress { get; init; }

    public required Label ProgressText { get; init; }

    public required VoicePlayerUI Player { get; init; }

    public required ImageFadeOutFadeIn LoadingSpinner { get; init; }

    public required PulseScale SendPulse { get; init; }

    /// <summary>The recorder is everybody's; this one has started it.</summary>
    private bool IsRecording =>
        CurrentState is State.TRANSITIONING_TO_RECORDING_IN_PROGRESS or State.RECORDING_IN_PROGRESS && recorder.IsRecordingNow();

    /// <param name="checkIfCanStartRecording">It tells the player why he can't.</param>
    /// <param name="onRecordingSend">Gets the clip.</param>
    /// <param name="onRecordingLeft">Gets one that was neither sent nor discarded when the chat closed.</param>
    public void Set(Func<bool> checkIfCanStartRecording, Action<byte[]> onRecordingSend, Action<byte[]> onRecordingLeft) =>
        (this.checkIfCanStartRecording, this.onRecordingSend, this.onRecordingLeft) =
        (checkIfCanStartRecording, onRecordingSend, onRecordingLeft);

    /// <summary>Whether a press of the chat's send button was meant for a clip.</summary>
    public bool TrySendRecordedClip()
    {
        // A stop under way already knows where its clip goes, so the press isn't taken. True means
        // that the press was used, not that a clip goes out: a recording that turns out too short
        // is cancelled in Stop.
        if (StoppingRecordingNow) return false;
        if (recordingBytesEncoded is { } clip) Send(clip);
        else if (CurrentState == State.RECORDING_IN_PROGRESS) Stop(Send);
        else return false;
        return true;
    }

    /// <summary>Lays a clip ready to be heard and sent: a new one, or one that didn't get through.</summary>
    public void Offer(byte[] clip)
    {
        Player.Set(recordingBytesEncoded = clip);
        GoTo(State.TRANSITIONING_TO_RECORDING_PRESEND, State.RECORDING_PRESEND);
    }

    public void Cancel()
    {
        // This has to precede GoTo, because IsRecording reads CurrentState and would be false
        // afterwards, leaving the microphone running.
        if (IsRecording) recorder.StopRecording(null);
        EndStopping();
        Player.Set(recordingBytesEncoded = null);
        if (CurrentState != State.RECORDING_NOT_STARTED) GoTo(State.TRANSITIONING_TO_RECORDING_NOT_STARTED, State.RECORDING_NOT_STARTED);
    }

    protected override void OnCreated()
    {
        StartButton.Clicked += StartRecording;
        StopButton.Clicked += () => Stop(Offer);
        foreach (var button in CancelButtons) button.Clicked += Cancel;
    }

    protected override void OnEnabled() => ShowState(seconds: 0);

    protected override void OnDisabled()
    {
        // A finished clip is handed over at once, a running recording when it is encoded and if it
        // is long enough. Cancel comes last because it drops the clip.
        if (recordingBytesEncoded is { } clip) onRecordingLeft?.Invoke(clip);
        else if (IsRecording && onRecordingLeft is { } leave)
        {
            recorder.StopRecording(spoken =>
            {
                if (IsSpoken(spoken)) leave(spoken);
            });
        }
        Cancel();
    }

    protected override void OnUpdated()
    {
        if (!IsRecording) return;
        float elapsed = (float)(TimeGetter.UtcNow - recorder.GetRecordingStartTime()).TotalSeconds;
        // The text is written once a second, while the bar moves at each update: at 21.5 seconds
        // they show 21/43 and one half.
        if ((int)elapsed != lastRecordingTimeSec) ProgressText.Text = $"{lastRecordingTimeSec = (int)elapsed}/{MAX_RECORDING_TIME_SECONDS}";
        Progress.FillAmount = elapsed / MAX_RECORDING_TIME_SECONDS;
        // This may be reached again while the sound is being encoded; Stop ignores the repeats.
        if (elapsed >= MAX_RECORDING_TIME_SECONDS) Stop(Offer);
    }

    /// <summary>
    /// A clip no longer than one encoded frame counts as nothing said.
    /// </summary>
    private static bool IsSpoken(byte[] clip) => clip.Length > AudioEncodingUtils.BYTES_IN_ENCODED_FRAME;

    private static void TellOfNoMicrophone() =>
        InGameNotificationManagerSingleton.DisplayNotification(
            LocText.CHAT_NO_MICROPHONE, notificationType: InGameNotificationType.NEGATIVE);

    private void StartRecording()
    {
        // These silent checks come before checkIfCanStartRecording, which speaks to the player and
        // should do so just when a recording could otherwise start.
        if (MonkeyTester.MonkeyTesterActive || CurrentState != State.RECORDING_NOT_STARTED || recorder.IsRecordingNow()) return;
        if (!checkIfCanStartRecording()) return;
        if (accessRequester.HasAccess()) Record();
        else accessRequester.TryRequestMicrophoneAccess(Record, TellOfNoMicrophone);
    }

    private void Record()
    {
        recorder.StartRecording();
        // Whether the start worked is read back from the recorder; if not, neither the lock nor
        // the state is touched.
        if (!recorder.IsRecordingNow())
        {
            TellOfNoMicrophone();
            return;
        }
        audioTransitionLock = recordingAudioTransition.TransitionToAudioRecordingSnapshot(MAX_RECORDING_TIME_SECONDS);
        GoTo(State.TRANSITIONING_TO_RECORDING_IN_PROGRESS, State.RECORDING_IN_PROGRESS);
    }

    private void Stop(Action<byte[]> then)
    {
        if (StoppingRecordingNow) return;
        if (!IsRecording)
        {
            LogUtil.LogError("Tried to stop recording while mic was not recording anything.");
            Cancel();
            return;
        }
        // The local keeps this stop's watchdog while the field may be cleared or replaced, and the
        // callback compares the two. It is set before StopRecording so that even an immediate
        // answer finds it.
        var ownWatchdog = watchdog = RunAfter(LongestStopSeconds, () =>
        {
            LogUtil.LogError("Stopping recording took more than 10 seconds. Recording will be cancelled. Most likely a bug.");
            Cancel();
        });
        StopButton.Interactable = false;
        LoadingSpinner.Show(SpinnerSeconds, SpinnerSeconds);
        recorder.StopRecording(clip =>
        {
            // It was cancelled meanwhile.
            if (watchdog != ownWatchdog) return;
            // Without this before the handover, an offered clip would still count as being
            // encoded, and the watchdog would cancel it later.
            EndStopping();
            if (IsSpoken(clip)) then(clip);
            else Cancel();
        });
    }

    private void EndStopping()
    {
        if (watchdog is null) return;
        watchdog.Stop();
        (watchdog, StopButton.Interactable) = (null, true);
        // An inactive object gets no fade; the spinner goes at once.
        LoadingSpinner.Hide(IsActive ? SpinnerSeconds : 0);
    }

    private void Send(byte[] clip)
    {
        // Cancelling first clears the field but not the parameter. In the other order, a clip
        // offered again from within the callback would be thrown away.
        Cancel();
        onRecordingSend?.Invoke(clip);
    }

    /// <summary>From wherever it is, also from the middle of another change.</summary>
    private void GoTo(State onTheWay, State goal)
    {
        // Otherwise the earlier change would still reach its goal: a cancel 0.1 seconds into the
        // fade to recording would be followed by the recording state.
        transition?.Stop();
        if (goal == State.RECORDING_NOT_STARTED) recordingAudioTransition.OrNull()?.TransitionBackToNormalSnapshot(audioTransitionLock);
        // While inactive it jumps straight to the goal without any fade; OnEnabled draws that
        // state later.
        CurrentState = IsActive ? onTheWay : goal;
        if (!IsActive) return;
        ShowState(FadeSeconds);
        transition = RunAfter(FadeSeconds, () =>
        {
            CurrentState = goal;
            ShowState(FadeSeconds);
        });
    }

    private void ShowState(float seconds)
    {
        // The presend strip counts as shown from the start of its transition, so it fades in while
        // the recording fades out. The recording strip waits for its final state: the idle content
        // goes during the first 0.25 seconds, and the strip comes after that.
        bool isReady = CurrentState is State.TRANSITIONING_TO_RECORDING_PRESEND or State.RECORDING_PRESEND;
        Show(RecordingOff, CurrentState is State.TRANSITIONING_TO_RECORDING_NOT_STARTED or State.RECORDING_NOT_STARTED);
        Show(RecordingInProgress, CurrentState is State.RECORDING_IN_PROGRESS);
        Show(RecordingPresend, isReady);
        if (isReady) SendPulse.StartPulse();
        else SendPulse.StopPulse();

        void Show(FadeInOut group, bool isShown)
        {
            if (isShown) group.FadeIn(seconds);
            else group.FadeOut(seconds);
        }
    }
}
