using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>
/// A small panel that slides in from the side when a game earns points in an event. Who derives from it says when, and with which
/// numbers; the scene's queue says when there is room.
/// </summary>
public abstract class GamePointsDisplay : ZuvoBehaviour, IShowable<GamePointsDisplay.ShowData>, IHideable
{
    private const float SlideSeconds = 0.2f, UsualShowSeconds = 3, Rise = 50;

    /// <summary>Beyond the edge of the screen, however wide the panel is when its turn comes.</summary>
    private static readonly Vector2 Aside = new(400, 0);

    [Inject] private readonly IShowQueue leftShowQueue = null!;
    private Vector2 rectStartPos, bgStartPos, bgEndPos;

    /// <summary>Slides. Its parent is switched on and off, so this component stands above that.</summary>
    public required RectTransform Panel { get; init; }

    public required Label FullPointsText { get; init; }

    /// <summary>Written in white, and dyed.</summary>
    public required Label NewPointsText { get; init; }

    public SKColor NormalPointsColor { get; init; } = Theme.SeaDeep;

    public SKColor PremiumPointsColor { get; init; } = Theme.LemonDeep;

    public Button? CloseButton { get; init; }

    public bool IsAbleToShow => this.Exists();

    public virtual float GetHeightForDisplay(ShowData showData) => this.HeightWhileAble(() => Panel.Height);

    public virtual void Show(ShowData showData)
    {
        if (!IsAbleToShow) return;
        LogUtil.Log(Panel.SceneObject.Name);
        Tweens.Kill(this);
        FullPointsText.Text = (showData.AddPlusSignToPoints ? "+" : "") + showData.OldTotalPoints;
        (NewPointsText.Text, NewPointsText.Color) =
            ($"+{showData.OffsetPoints}", showData.UsePremiumColor ? PremiumPointsColor : NormalPointsColor);
        (NewPointsText.Alpha, NewPointsText.Rect.LocalScale, NewPointsText.Rect.AnchoredPosition) = (0, Vector3.One, rectStartPos);
        Panel.AnchoredPosition = bgStartPos;
        Panel.SceneObject.Active = Panel.Parent!.SceneObject.Active = true;
        Animate(showData);
        if (showData.RunAtStart is { } action) ZuvoRun.TryRun("RunAtStart", action);
    }

    public virtual void Hide()
    {
        Tweens.Kill(this);
        Tweens.Sequence().For(this).Append(Slide(bgStartPos)).Call(() => Panel.Parent!.SceneObject.Active = false);
    }

    protected sealed override void OnStarted()
    {
        CloseButton?.Clicked += Hide;
        (rectStartPos, bgEndPos) = (NewPointsText.Rect.AnchoredPosition, Panel.AnchoredPosition);
        bgStartPos = bgEndPos - Aside;
        Panel.Parent!.SceneObject.Active = false;
        PostStart();
    }

    protected sealed override void OnDestroyed() => PostDestroy();

    /// <summary>The place to listen for points.</summary>
    protected virtual void PostStart() { }

    protected virtual void PostDestroy() { }

    protected void ScheduleDisplay(ShowData points) =>
        leftShowQueue.RequestShowAsap(this, this, points.AdditonalStayShownTime + UsualShowSeconds, points);

    private void Animate(ShowData points)
    {
        var news = NewPointsText.Rect;
        var line = Tweens.Sequence().For(this).Append(Slide(bgEndPos));
        if (points.PlayStandardPointsEarningAnimation) line.Interval(0.35f);
        MoveNews(1.4f, Rise, alpha: 1, seconds: 0.5f);
        line.Interval(1.2f).Call(() => FullPointsText.Text = $"{points.OldTotalPoints + points.OffsetPoints}");
        line.Interval(points.AdditonalStayShownTime);
        MoveNews(1, 2 * Rise, alpha: 0, seconds: 0.8f);
        line.Interval(0.8f).Append(Slide(bgStartPos))
            .Call(() => (points.DisableSelfInsteadOfParent ? Panel : Panel.Parent!).SceneObject.Active = false);

        void MoveNews(float scale, float rise, float alpha, float seconds)
        {
            line.Append(news.ScaleTo(scale, seconds).Ease(Ease.OutSine))
                .Join(news.AnchorYTo(rectStartPos.Y + rise, seconds).Ease(Ease.OutSine));
            if (points.PlayStandardPointsEarningAnimation) line.Join(NewPointsText.FadeTo(alpha, seconds).Ease(Ease.OutSine));
        }
    }

    private Tween<Vector2> Slide(Vector2 place) => Panel.AnchorTo(place, SlideSeconds).Ease(Ease.OutSine);

    /// <summary>One popup: the total before, and the points that are added.</summary>
    public sealed record ShowData(int OldTotalPoints, int OffsetPoints)
    {
        public bool UsePremiumColor { get; init; }

        /// <summary>Before the first total.</summary>
        public bool AddPlusSignToPoints { get; init; }

        /// <summary>The new points rise from the panel.</summary>
        public bool PlayStandardPointsEarningAnimation { get; init; } = true;

        public bool DisableSelfInsteadOfParent { get; init; }

        public float AdditonalStayShownTime { get; init; }

        public Action? RunAtStart { get; init; }
    }
}
