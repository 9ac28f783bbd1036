/*
 * Remembers the level and points it last dealt with and, when they have grown, schedules an
 * animation from the old state to the new. Changes of the pass and the win dialog of an online
 * game both lead to TryDisplay, which works out the gain and hands AnimateBar to the base class to
 * run at the start of the display. The sequence is tied to the points' label, and killing the
 * label's tweens stops it.
 */
using System.Numerics;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows the points of a game arriving on the season's bar. They come before the end dialog, and wait for it.</summary>
public sealed partial class BattlePassPointsDisplay : GamePointsDisplay
{
    [Inject] private readonly BattlePassRepresentation pass = null!;
    [Inject] private readonly BattlePassHelper helper = null!;
    [Inject] private readonly GameController? gameController = null;
    private (int Level, int Points) lastKnown;
    /// <summary>
    /// At a table, changes of the pass are held back until the win dialog has made the first
    /// attempt.
    /// </summary>
    private bool didTryToDisplayAtLeastOnce;

    private (int Level, int Points) Now => (helper.GetCurrentLevel(), helper.GetCurrentPointsInCurrentLevel());

    /// <summary>Lets a point swell on another popup and fly to this one, if it is showing.</summary>
    public void Catch(RectTransform source)
    {
        if (!Panel.SceneObject.ActiveInHierarchy) return;
        var point = FlyingPoint().Rect;
        point.SetParent(Panel, keepWorldPlace: false);
        // Set after the new parent, so that the point starts over its source. It swells for 0.3
        // seconds, rests for 0.12 and flies for 0.3.
        point.Position = source.Position;
        Tweens.Sequence().For(point)
            .Append(point.AnchorTo(point.AnchoredPosition + new Vector2(50), 0.3f).Ease(Ease.OutSine)).Join(point.ScaleTo(2, 0.3f))
            .Interval(0.12f)
            .Append(point.AnchorTo(Vector2.Zero, 0.3f).Ease(Ease.OutSine)).Join(point.ScaleTo(0, 0.3f))
            .OnComplete(point.SceneObject.Destroy);
    }

    public override void Hide()
    {
        // Stops the running count, which would otherwise go on writing to a hidden bar.
        Tweens.Kill(progressText);
        base.Hide();
    }

    protected override void PostStart()
    {
        // Without an event nothing is subscribed; removing the handlers in PostDestroy does no
        // harm then.
        if (!helper.CanDisplayEvent()) return;
        (seasonalImage.Thing, lastKnown) = (helper.GetCurrentSeasonData().Logo, Now);
        pass.OnChanged += OnChanged;
        (gameController as NetworkGameController)?.OnWinDialogShown += TryDisplay;
    }

    protected override void PostDestroy()
    {
        pass.OnChanged -= OnChanged;
        (gameController as NetworkGameController)?.OnWinDialogShown -= TryDisplay;
    }

    private void OnChanged(bool onlyLocalChange, BattlePassRepresentation.ChangeReason reason)
    {
        if (!onlyLocalChange && (gameController is null || didTryToDisplayAtLeastOnce)) TryDisplay();
    }

    private void TryDisplay()
    {
        // Set even if nothing has grown yet, so that a server answer arriving after the win dialog
        // is shown at once.
        didTryToDisplayAtLeastOnce = true;
        var (before, now) = (lastKnown, Now);
        // Tuples compare the level first, so level 3 with 10 points is more than level 2 with 90.
        if (now.CompareTo(before) <= 0) return;
        // Moved on before the check below, so a gain that is skipped there is not shown later.
        lastKnown = now;
        if (!helper.DidPurchaseBoost() && before.Level >= helper.Levels.Count - 2) return;

        // Full sizes of the levels left behind, plus the new points, less the old. From 80 of 100
        // in level 2 to 30 in level 3 gives 100 + 30 - 80 = 50.
        int gained = Enumerable.Range(before.Level, now.Level - before.Level).Sum(helper.GetPointsInLevel) + now.Points - before.Points;
        ScheduleDisplay(new ShowData(before.Points, gained) { RunAtStart = SafeClosure(() => AnimateBar(before, now)) });
    }

    /// <summary>However many levels were gained, the bar fills and empties once.</summary>
    private void AnimateBar((int Level, int Points) before, (int Level, int Points) now)
    {
        Tweens.Kill(progressText);
        int oldBase = helper.GetPointsInLevel(before.Level), newBase = helper.GetPointsInLevel(now.Level);
        levelUpFlash.Alpha = 0;
        WriteLevel(before.Level);
        WritePoints(before.Points, oldBase);
        var line = Tweens.Sequence().For(progressText).Interval(0.35f);
        if (now.Level == before.Level)
        {
            line.Append(Count(before.Points, now.Points, newBase, 0.5f));
            return;
        }
        // Fills the old level, changes the label, empties the bar behind the flash, then counts up
        // against the new level's size.
        line.Append(Count(before.Points, oldBase, oldBase, 0.4f))
            .Call(() =>
            {
                WriteLevel(now.Level);
                GameSounds.Named("Success").Play();
            })
            .Append(levelUpFlash.FadeTo(1, 0.3f)).Append(Count(oldBase, 0, oldBase, 0.25f))
            .Interval(0.15f).Append(levelUpFlash.FadeTo(0, 0.3f))
            .Append(Count(0, now.Points, newBase, 0.4f));
    }

    private Tween Count(float from, float to, int needed, float seconds) =>
        Tweens.Value(from, to, seconds, points => WritePoints(points, needed)).Ease(Ease.OutSine);

    /// <summary>
    /// Levels count from 0 in the code and from 1 on the screen.
    /// </summary>
    private void WriteLevel(int level) => levelText.Text = Translator.T(LocKey.LEVEL_LABEL, level + 1);

    /// <summary>
    /// The text cuts off fractions while the bar moves smoothly. The lower limit of 1 prevents a
    /// division by zero.
    /// </summary>
    private void WritePoints(float points, int needed) =>
        (progressText.Text, progressFill.FillAmount) = ($"{(int)points}/{needed}", points / Math.Max(1, needed));
}
