/*
 * Darkens parts of the table and flashes the screen for the tutorial. The tint controller turns a
 * mode into two target opacities and fades both groups to them, while the flasher runs one
 * sequence that calls back at its brightest moment.
 */
using Engine;

namespace Game;

public enum TutorialTintMode
{
    FOCUS_BOARD = 0, FOCUS_BOARD_TABLE = 1, FOCUS_TABLE = 2, FOCUS_BOARD_TABLE_READY = 3, FOCUS_PLAYERS = 4, FOCUS_READY = 5,
    FOCUS_NONE = 6, FOCUS_ALL = 7, FOCUS_BOARD_READY = 8,
}

/// <summary>Shades the board, what stands round it, or both.</summary>
public sealed class TutorialTintController : Component
{
    public required GroupAlpha TintBoard { get; init; }

    public required GroupAlpha TintTable { get; init; }

    public void SetTintMode(TutorialTintMode mode)
    {
        // An undefined number would otherwise fall to the last arm below and clear both tints.
        if (!Enum.IsDefined(mode)) return;
        // The pair holds opacities, so the part in focus gets 0: FOCUS_BOARD gives (0, 1), which
        // leaves the board clear and shades what is round it.
        var (board, table) = mode switch
        {
            TutorialTintMode.FOCUS_BOARD or TutorialTintMode.FOCUS_BOARD_READY => (0, 1),
            TutorialTintMode.FOCUS_TABLE => (1, 0),
            TutorialTintMode.FOCUS_PLAYERS or TutorialTintMode.FOCUS_READY or TutorialTintMode.FOCUS_NONE => (1, 1),
            _ => (0, 0),
        };
        TintBoard.FadeTo(board, 0.4f);
        TintTable.FadeTo(table, 0.4f);
    }

    protected override void OnStarted()
    {
        // A display of 1024 by 768 gives 1.333 and counts as 4:3, and both tints are switched off
        // there; 1280 by 800 gives 1.6 and keeps them.
        bool isFourToThree = MathF.Abs(((float)World.Display.Size.Width / World.Display.Size.Height) - (4 / 3f)) < 0.01f;
        TintBoard.SceneObject.Active = TintTable.SceneObject.Active = !isFourToThree;
    }
}

public sealed class TutorialScreenFlasher : Component
{
    /// <summary>White, over the whole screen, and switched off at first.</summary>
    public required Graphic FlashImage { get; init; }

    /// <param name="doneFlash">When the screen is all white.</param>
    public void FlashScreen(Action? doneFlash = null)
    {
        (FlashImage.Alpha, FlashImage.Enabled) = (0, true);
        // One tenth of a second up, the callback, one tenth down; only then is the image disabled
        // again.
        Tweens.Sequence().For(this).Append(FlashImage.FadeTo(1, 0.1f)).Call(() => doneFlash?.Invoke()).Append(FlashImage.FadeTo(0, 0.1f))
            .OnComplete(() => FlashImage.Enabled = false);
    }
}
