/*
 * Makes the tab of one set, with its picture, its progress and the marks for news and rewards. A
 * tab comes from one of the two templates and is then tied to its set by Set, which subscribes
 * Refresh to three sources; each change there recomputes the progress and marks. SetTabRow
 * separately dims or lights the picture and lets it pop in. OnDestroyed ends the subscriptions.
 */
using Engine;
using Externals;
using SkiaSharp;
using static Game.ISetRewards;

namespace Game;

/// <summary>The tab of one set: its finest item, how much of it the player has, and whether something waits there.</summary>
public sealed class TopSetBtn : Component
{
    public static readonly Template<TopSetBtn> WithProgress = new(static () => Build(78, 88, hasProgress: true));

    /// <summary>
    /// Without progress the whole State object is inactive, so the chest and the tick aren't seen
    /// here either, though Refresh still sets them.
    /// </summary>
    public static readonly Template<TopSetBtn> Small = new(static () => Build(72, 52, hasProgress: false));

    private const float Dimmed = 0.72f, FadeSeconds = 0.25f;

    [Inject] private readonly ISetsNewMark setsNewMark = null!;
    [Inject] private readonly ISetRewards setRewards = null!;
    [Inject] private readonly Container container = null!;
    private readonly ItemGraphic header = new() { TakesPointer = false };
    private readonly SignGraphic recentSign = new() { Sign = Signs.Clock, Ink = Theme.SeaDeep, TakesPointer = false };
    private readonly Label progressText = Writing.Line("", Theme.Strong(15, Theme.InkSoft), At.Center);
    private readonly Painted newMark = new() { Draw = PaintNewMark, Reach = 4, TakesPointer = false };
    private readonly ThingGraphic rewardMark = new() { Thing = Things.Chest, TakesPointer = false };
    private readonly SignGraphic claimedMark = new() { Sign = Signs.Done, Ink = Theme.LeafDeep, TakesPointer = false };
    private readonly ScaleInAtEnable popIn = new();
    /// <summary>
    /// Null until Set. Refresh may rely on it, since nothing calls it earlier.
    /// </summary>
    private ICollectableManager? manager;

    public Button Button { get; } = new();

    public int SetId { get; private set; }

    /// <summary>
    /// Read from the mark itself, so it is as recent as the last Refresh.
    /// </summary>
    public bool IsMarkedNew => newMark.Enabled;

    /// <param name="representative">None for the tab of what was used lately.</param>
    public void Set(string collectionId, int setId, Collectable? representative)
    {
        (SetId, SceneObject.Name) = (setId, representative is null ? "RecentSet" : $"Set {setId}");
        (header.Item, recentSign.Enabled) = (representative, representative is null);
        // Call Set once for each tab: it adds its handlers without removing earlier ones, and
        // OnDestroyed takes off one of each.
        manager = container.Resolve<ICollectableManager>(collectionId);
        manager.OnOwnedCollectableInfoChange += Refresh;
        setsNewMark.OnModified += Refresh;
        setRewards.OnModified += Refresh;
        // The events tell only of later changes, so the first state has to be fetched here.
        Refresh();
    }

    public void PopIn(float delay) => popIn.Set(delay);

    /// <summary>The look of a tab that can be selected: any but the shown set's.</summary>
    public void SetUiSelectedTab() => FadeTo(Dimmed);

    /// <summary>The look of the shown set's tab.</summary>
    public void SetUiNotSelectedTab() => FadeTo(1);

    protected override void OnCreated() => Button.AddClickSound();

    /// <summary>
    /// The three sources can outlive the tab and would go on calling Refresh on it. The manager may
    /// still be null if the tab goes before Set; removing a handler that was never added does
    /// nothing.
    /// </summary>
    protected override void OnDestroyed()
    {
        manager?.OnOwnedCollectableInfoChange -= Refresh;
        setsNewMark.OnModified -= Refresh;
        setRewards.OnModified -= Refresh;
    }

    private static ScreenObject Build(float width, float height, bool hasProgress)
    {
        var tab = new TopSetBtn();
        return new ScreenObject("SetTab")
        {
            Components =
            [
                tab, tab.Button, new Painted { Live = true },
                new LayoutElement { MinWidth = width, PreferredWidth = width, PreferredHeight = height },
            ],
            Children =
            [
                new ScreenObject("Item")
                {
                    // The 25 at the bottom keeps the picture clear of the State strip, which is 22
                    // high and starts at 3. Without progress the margin is 4 all round.
                    Fill = new(4, 4, 4, hasProgress ? 25 : 4), Rect = { Hub = At.Center }, Components = [tab.header, tab.popIn],
                },
                new ScreenObject("Recent") { Place = (At.Center, 0, 0, 30, 30), Components = [tab.recentSign] },
                new ScreenObject("State")
                {
                    Active = hasProgress, Place = (At.Bottom, 0, 3, width, 22), Components = [tab.progressText],
                    Children =
                    [
                        new ScreenObject("Reward") { Place = (At.Center, 0, 3, 28, 28), Components = [tab.rewardMark] },
                        new ScreenObject("Claimed") { Place = (At.Center, 0, 0, 20, 20), Components = [tab.claimedMark] },
                    ],
                },
                new ScreenObject("NewMark") { Place = (At.TopRight, -5, -4, 14, 14), Components = [tab.newMark] },
            ],
        };
    }

    private static void PaintNewMark(SKCanvas canvas, SKSize size)
    {
        using var dot = Shape.Oval(SKRect.Create(size));
        // The line is drawn first and centred on the edge, so the fill covers its inner half and a
        // white rim of 2 remains.
        canvas.Line(dot, 4, SKColors.White);
        canvas.Fill(dot, Theme.Bloom);
    }

    /// <summary>
    /// Fades only the picture; progress and marks keep their full strength.
    /// </summary>
    private void FadeTo(float alpha)
    {
        // Stops a fade that is still running, so that a quick change of sets goes on from the
        // present alpha towards the new one.
        Tweens.Kill(header);
        if (header.Alpha != alpha) header.FadeTo(alpha, FadeSeconds);
    }

    /// <summary>
    /// Asks anew for everything it shows, so it can serve all three events, whichever of them
    /// fired.
    /// </summary>
    private void Refresh()
    {
        var state = setRewards.GetRewardState(manager!.CollectionId, SetId, out int all, out int owned);
        // With 3 of 12 owned it reads "3/12"; with 12 of 12 it is empty, which leaves the place to
        // the chest or the tick. The tick also wants the set to be full, so if a claimed set is no
        // longer complete, the count is seen instead. Ids of 0 and below get no count.
        progressText.Text = SetId > 0 && owned < all ? $"{owned}/{all}" : "";
        (rewardMark.Enabled, claimedMark.Enabled) = (state == RewardState.CanClaim, state == RewardState.AlreadyClaimed && owned == all);
        // On a device that remembers nothing, a set of which he has nothing is no news.
        newMark.Enabled = SetId >= 0 && owned > 0 && setsNewMark.HasNewItems(manager.CollectionId, SetId);
    }
}
