using Engine;
using Externals;

namespace Game;

/// <summary>Plays the clash's music while its page is in front, or under another of the clash's dialogs.</summary>
public sealed class ClashPageMusic : Component
{
    public const string Path = "Music/ClubClash";

    private const float Step = 0.19f;

    [Inject] private readonly ClubClashMusic music = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;

    /// <summary>A sailors' dance in six-eight, in which two voices chase one another.</summary>
    public static AudioClip Compose() => new Ensemble(16 * 6 * Step)
        .Pluck("""
            E3 . B3 E4 . B3 | E3 . B3 E4 . B3 | D3 . A3 D4 . A3 | D3 . A3 F#4 . A3
            C3 . G3 C4 . G3 | G2 . D3 G3 . B3 | A2 . E3 A3 . C4 | B2 . F#3 B3 . D#4
            G2 . D3 G3 . B3 | D3 . A3 D4 . A3 | E3 . B3 E4 . B3 | B2 . F#3 B3 . D4
            C3 . G3 C4 . E4 | G2 . D3 G3 . B3 | B2 . F#3 B3 . D#4 | E3 . B3 E4 . .
            """, Step, level: 0.55f, pan: 0)
        .Pluck("""
            E5 . E5 G5 F#5 E5 | B4 . . . . . | D5 . D5 F#5 E5 D5 | A4 . . . . .
            C5 . E5 G5 . E5 | D5 . B4 G4 . . | A4 B4 C5 E5 . C5 | B4 . . . . .
            B4 . D5 G5 . . | . . . . . . | G5 . E5 B5 . . | . . . . . .
            G5 F#5 E5 G5 . E5 | D5 . B4 D5 . . | F#5 . D#5 B4 . D#5 | E5 . . . . .
            """, Step, level: 0.8f, pan: -0.35f)
        .Pluck("""
            . . . . . . | G4 . G4 B4 A4 G4 | . . . . . . | F#4 . F#4 A4 G4 F#4
            . . . . . . | . . . . . . | . . . . . . | . . . D#5 . F#5
            . . . . . . | A4 . D5 F#5 . . | . . . . . . | F#5 . D5 B4 . .
            . . . . . . | . . . . . . | . . . . . . | . . . G4 . B4
            """, Step, level: 0.65f, pan: 0.35f)
        .Hall(0.15f, lasting: 2).ToClip("Club clash", Loudness.Background);

    protected override void OnEnabled()
    {
        dialogManager.OnDialogAdded += FollowDialogs;
        dialogManager.OnDialogRemoved += FollowDialogs;
        music.Play();
    }

    protected override void OnDisabled()
    {
        dialogManager.OnDialogAdded -= FollowDialogs;
        dialogManager.OnDialogRemoved -= FollowDialogs;
        music.Stop();
    }

    private void FollowDialogs(IDialog changed)
    {
        bool isCovered =
            dialogManager.ForemostDialog is not { } foremost || (foremost != dialog && !foremost.SceneObject.Name.Contains("ClubClash"));
        if (isCovered && music.IsPlaying) music.Stop();
        else if (!isCovered && !music.IsPlaying) music.Play();
    }
}
