/*
 * Builds the recorder's object tree: the idle content, a strip for a running recording and a strip
 * for a finished one, laid over each other. Each has a fader of its own, and VoiceRecordUI fades
 * them in and out by its state. Controls are made first as locals because they are needed twice,
 * as components in the tree and as properties of VoiceRecordUI.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class VoiceRecordUI
{
    /// <param name="idle">What stands there while nothing is recorded, with the button that starts it.</param>
    public static ScreenObject Build(ScreenObject idle, Button start, PulseScale sendPulse)
    {
        FadeInOut off = new() { DisableByDefault = false }, inProgress = new(), presend = new();
        // Each strip has its own bin, hence two buttons; both go into CancelButtons and do the
        // same.
        GlazedButton stop = new() { Sign = ChatSigns.Stop, Kind = ButtonKind.Terracotta }, cancel = new() { Sign = Signs.Bin },
            discard = new() { Sign = Signs.Bin };
        var bar = new ProgressBar { Tone = Theme.Terracotta };
        var seconds = Writing.Line("", Theme.Round(18), At.Center);
        var spinner = new ImageFadeOutFadeIn();
        var player = VoicePlayerUI.Build(isOnSea: false);
        // The caller's object is itself changed and becomes a child of the recorder, so it can't
        // serve a second Build.
        idle.AddComponent(new GroupAlpha());
        idle.AddComponent(off);
        // Measured from the right edge, the stop button takes 5 to 49, the seconds 56 to 122, and
        // the bar ends at 128; a change to one moves the others. The encoding spinner has the same
        // place as the stop button and covers it.
        return new ScreenObject("Recorder")
        {
            Components =
            [
                new VoiceRecordUI
                {
                    StartButton = start, StopButton = stop, CancelButtons = [cancel, discard], RecordingOff = off,
                    RecordingInProgress = inProgress, RecordingPresend = presend, Progress = bar, ProgressText = seconds,
                    Player = player.GetComponent<VoicePlayerUI>()!, LoadingSpinner = spinner, SendPulse = sendPulse,
                },
            ],
            Children =
            [
                idle,
                Strip(
                    "Recording", inProgress, Theme.Terracotta, cancel,
                    new ScreenObject("Microphone")
                    {
                        Place = (At.Left, 74, 0, 26, 26),
                        Components = [new SignGraphic { Sign = Signs.Microphone, Ink = Theme.TerracottaDeep }, new PulseScale()],
                    },
                    new ScreenObject("Elapsed") { Fill = new(112, 19, 128, 19), Components = [bar] },
                    new ScreenObject("Seconds") { Place = (At.Right, -56, 0, 66, 30), Components = [seconds] },
                    new ScreenObject("StopRecording") { Place = (At.Right, -5, 0, 44, 44), Components = [stop] },
                    new ScreenObject("Encoding")
                    {
                        Active = false, Place = (At.Right, -5, 0, 44, 44), Components = [new GroupAlpha(), spinner],
                        Children = [new ScreenObject("Spinner") { Fill = new(0), Components = [new Spinner()] }],
                    }),
                Strip(
                    "Recorded", presend, Theme.Sea, discard, new ScreenObject("Player") { Fill = new(66, 4, 18, 4), Children = [player] }),
            ],
        };
    }

    /// <summary>
    /// It starts inactive, so nothing of it shows before its first fade. The bin is 50 wide and the
    /// well begins at 60, which leaves a gap of 10.
    /// </summary>
    private static ScreenObject Strip(string name, FadeInOut fade, SKColor tone, Button bin, params ScreenObject[] parts) => new(name)
    {
        Active = false, Fill = new(0), Components = [new GroupAlpha(), fade],
        Children =
        [
            new ScreenObject("Well") { Fill = new(60, 0, 0, 0), Components = [new Well { Tone = tone, Radius = 26 }] },
            new ScreenObject("DiscardRecording") { Place = (At.Left, 0, 0, 50, 50), Components = [bin] }, .. parts,
        ],
    };
}
