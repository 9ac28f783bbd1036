using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class SetView
{
    public static readonly Template<SetView> Template = new(Build);

    private const float HintHeight = 34;

    private readonly FadeInOut fade = new();
    private readonly ScrollRectPosition scroll = new();
    private readonly GridLayout grid = new() { Alignment = At.Center, IsFromRight = Reading.IsFromRight };
    private SetRewardView rewardView = null!;
    private SetIapPurchasingBtn buySet = null!;
    private ScreenObject shelves = null!, list = null!, hint = null!;

    private static ScreenObject Build()
    {
        var view = new SetView();
        var offer = SetIapPurchasingBtn.Build();
        var reward = SetRewardView.Build(offer);
        (reward.Active, reward.Rect.AnchorMin, reward.Rect.AnchorMax) = (false, At.BottomLeft, At.TopLeft);
        (reward.Rect.Pivot, reward.Rect.SizeDelta, reward.Rect.AnchoredPosition) = (At.Left, new(SetRewardView.Width, 0), default);
        (view.rewardView, view.buySet) = (reward.GetComponent<SetRewardView>()!, offer.GetComponent<SetIapPurchasingBtn>()!);
        view.list = new ScreenObject("List")
        {
            Fill = new(0), Components = [new ScrollList(), view.scroll, new SwipeToChangeSets()],
            Children = [new ScreenObject("Items") { Components = [view.grid] }],
        };
        view.hint = new ScreenObject("Hint")
        {
            Place = (At.Bottom, 0, 10, 640, HintHeight - 6),
            Components = [Writing.Line(LocText.CLICK_AN_ITEM_TO_UNLOCK_IT_COLLECTIONDIALOG_BUY, Theme.Note, At.Center)],
        };
        view.shelves = new ScreenObject("Shelves") { Fill = new(0), Components = [new Panel()], Children = [view.list, view.hint] };
        view.list.Rect.Reshaped += view.FitCells;
        return new ScreenObject("Set")
        {
            Fill = new(0), Components = [new GroupAlpha(), view.fade, view, new ReadingOrder()], Children = [reward, view.shelves],
        };
    }

    private CollectableMenuItem AddItem(string name, float popDelay)
    {
        var item = ItemTiles.Add<CollectableMenuItem>(grid.Transform, ItemTiles.Lively());
        item.SceneObject.Name = name;
        item.SelectableButton.AddClickSound();
        item.SceneObject.AddComponent(new ScaleInAtEnable()).Set(popDelay);
        return item;
    }

    private void Arrange(bool hasReward, bool hasHint)
    {
        (rewardView.SceneObject.Active, hint.Active) = (hasReward, hasHint);
        Stretch(shelves, start: hasReward ? SetRewardView.Width + Theme.BetweenPanels : 0, top: 0, end: 0, bottom: 0);
        Stretch(list, start: ScrollList.Lane + 4, top: 12, end: 4, bottom: hasHint ? HintHeight + 4 : 12);
        FitCells();

        static void Stretch(ScreenObject part, float start, float top, float end, float bottom) =>
            part.Rect.Stretch(Reading.IsFromRight ? end : start, top, Reading.IsFromRight ? start : end, bottom);
    }

    /// <summary>A numbered set stands in two rows and is seen whole; longer lists scroll.</summary>
    private void FitCells()
    {
        const int mostInTwoRows = 10, leastHeight = 170;
        int count = items.Count + toSpawn.Count;
        float width = list.Rect.Width - ScrollList.Lane, height = list.Rect.Height;
        if (count == 0 || width <= 0) return;
        grid.Columns = count <= mostInTwoRows ? Math.Max(3, (count + 1) / 2) : Math.Max(1, (int)(width / 146));
        float rows = MathF.Ceiling((float)count / grid.Columns), most = height / rows >= leastHeight ? height / rows : height / 2.5f;
        float across = MathF.Floor(MathF.Min(width / grid.Columns, (most - CollectableMenuItem.NameHeight) * 1.14f));
        grid.CellSize = new(across, MathF.Floor(MathF.Min(most, (across * 1.04f) + CollectableMenuItem.NameHeight)));
        grid.Padding = new(0, MathF.Floor(MathF.Max(0, height - (rows * grid.CellSize.Y)) / 2));
    }
}
