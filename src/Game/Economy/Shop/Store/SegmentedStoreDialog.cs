/*
 * Runs the longer store once it is built: it wires the buttons, sets up the products and scrolls
 * to a segment. Set and Origin should come before OnStarted, which picks the starting place by the
 * target and passes the origin on. After a short delay ScrollTo eases the row to the target, the
 * same path that the jump buttons take. Progress hides the reading direction from the rest of the
 * code.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The longer stall, along which the player scrolls from one kind of ware to the next.</summary>
public sealed partial class SegmentedStoreDialog : ZuvoBehaviour
{
    public const string Path = "UI/SegmentedStoreDialog";

    private const float ScrollToDelay = 0.25f, ScrollSeconds = 0.5f, RunUp = 0.2f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly IAPStore store = null!;
    private StoreSegment target;
    private Run? scrolling;

    public string? Origin { get; set; }

    public required ScrollView Scroll { get; init; }

    public required IReadOnlyDictionary<StoreSegment, RectTransform> Segments { get; init; }

    public required (Button Button, StoreSegment Segment)[] JumpButtons { get; init; }

    public required SceneObject TimedOffer { get; init; }

    public required Button PromoCodeButton { get; init; }

    /// <summary>From 0 at the first wares to 1 at the last.</summary>
    private float Progress
    {
        // The scroll view counts from the left, but in languages read from the right the first
        // wares are at the right end: a progress of 0.2 is then a position of 0.8.
        get => Reading.IsFromRight ? 1 - Scroll.HorizontalNormalizedPosition : Scroll.HorizontalNormalizedPosition;
        set => Scroll.HorizontalNormalizedPosition = Reading.IsFromRight ? 1 - value : value;
    }

    public void Set(StoreSegment segment) => target = segment;

    protected override void OnCreated()
    {
        PromoCodeButton.Clicked += () => dialogs.CreateDialog(PromoCodeDialog.Path);
        foreach (var (button, segment) in JumpButtons) button.Clicked += () => ScrollTo(segment);
        TimedOffer.Active = FirebaseRemote.Bool(FirebaseRemoteKeys.SegmentedStoreOffersEnabled, true);
    }

    protected override void OnStarted()
    {
        StoreDialogPurchaseButton.SetUp(dialog.SceneObject, store, Origin);
        SceneObject.GetComponentInChildren<WatchAdForRewardStoreItem>(includeInactive: true)?.Set(Origin ?? "");
        // Default ends at 0 and the coins come second, so from 0 there would be little or no
        // movement to see. These two start at 0.2, and the others, which lie further along, at 0.
        Progress = target is StoreSegment.Default or StoreSegment.Coins ? RunUp : 0;
        RunAfter(ScrollToDelay, () => ScrollTo(target));
        Analytics.Event("SegmentedStoreShown");
    }

    /// <summary>
    /// Stops a run that is still going, which would otherwise go on setting the position of a
    /// destroyed scroll view.
    /// </summary>
    protected override void OnDestroyed() => scrolling?.Abort();

    private void ScrollTo(StoreSegment segment)
    {
        // The width that doesn't fit is how far the row can travel. If all of it fits, or the
        // segment is Default or missing, the target stays 0, the first wares.
        float from = Progress, beyond = Scroll.Content.Width - Scroll.Viewport.Width, to = 0;
        if (beyond > 0 && segment != StoreSegment.Default && Segments.TryGetValue(segment, out var place))
        {
            // Takes off the pivot's share to get the left edge: at position 700 with pivot 0.5 and
            // width 400, that is 500.
            float left = place.AnchoredPosition.X - (place.Pivot.X * place.Width);
            // With content of 3000 in a viewport of 1000, 2000 can be scrolled: a left edge at
            // 1200 gives 0.6, and one at 2500 gives 1.25, cut to 1. Read from the right, a segment
            // 400 wide at 1200 has 1400 before it, so 0.7.
            to = Math.Clamp((Reading.IsFromRight ? Scroll.Content.Width - left - place.Width : left) / beyond, 0, 1);
        }
        // Two runs at once would both set Progress, so a new jump ends the former one and starts
        // from wherever the row is now.
        scrolling?.Abort();
        // The cosine makes the run start and end gently: a quarter of the time covers about 0.15
        // of the way, half the time covers half.
        scrolling = Run.Lerp(ScrollSeconds, done => Progress = float.Lerp(from, to, (1 - MathF.Cos(done * MathF.PI)) / 2));
    }
}
