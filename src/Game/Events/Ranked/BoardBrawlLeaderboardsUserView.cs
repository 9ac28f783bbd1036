using DataMainServer.LeaderboardGameEvent;
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A row of a room's standings, with what that place would win.</summary>
public sealed class BoardBrawlLeaderboardsUserView(
    LeaderboardUser user, Price coins, SceneObject giftbox, SceneObject spin, GroupAlpha group)
    : Component
{
    public static readonly Template<BoardBrawlLeaderboardsUserView>
        Template = new(static () => Build(isOwn: false)),
        OwnTemplate = new(static () => Build(isOwn: true));

    public static ScreenObject Build(bool isOwn)
    {
        var row = LeaderboardUser.Build(new RankingRow { IsOwn = isOwn, IsInList = true });
        var coins = new Price { Style = Theme.Round(18, isOwn ? SKColors.White : Theme.Ink) };
        ScreenObject giftbox = Reward(GiftboxArt.Basket.Closed, -186, -104), spin = Reward(Things.Wheel, -144, -66);
        var group = row.AddComponent(new GroupAlpha());
        row.AddComponent(new BoardBrawlLeaderboardsUserView(row.GetComponent<LeaderboardUser>()!, coins, giftbox, spin, group));
        new ScreenObject("Rewards") { Fill = new(0) }
            .With(
                new ScreenObject("Coins") { Place = (At.Right, -228, 0, 110, 30), Components = [coins] }
                    .InTallDialog(static place => place.Place(At.Right, -142, 0, 88, 30)),
                giftbox, spin)
            .Transform.SetParent(row.Transform, keepWorldPlace: false);
        return row;

        static ScreenObject Reward(Thing thing, float x, float tallX) =>
            new ScreenObject("Reward") { Place = (At.Right, x, 0, 36, 36), Components = [new ThingGraphic { Thing = thing }] }
                .InTallDialog(place => place.Place(At.Right, tallX, 0, 36, 36));
    }

    public void Set(LeaderboardItem item, RewardStep reward)
    {
        user.SetPlayerInfo(item);
        user.Row.Note = "";
        (coins.Amount, coins.SceneObject.Active) = (GameUtil.FormatChips(reward.CoinsReward), reward.CoinsReward >= 1);
        (giftbox.Active, spin.Active) = (reward.GiftboxTier1TicketsReward > 0, reward.BaseSpinTheWheelSpins > 0);
    }

    /// <summary>Hidden, it keeps its place in the list.</summary>
    public void Show(bool isShown) => (group.Alpha, group.BlocksPointer) = (isShown ? 1 : 0, isShown);
}

/// <summary>The standings, in which the player's own row stays at the edge instead of scrolling out of sight.</summary>
public sealed class LeaderBoardWithUserView(BoardBrawlLeaderboardsUserView topUser, BoardBrawlLeaderboardsUserView bottomUser) : Component
{
    private BoardBrawlLeaderboardsUserView? trackedUser;

    public required ScrollList List { get; init; }

    public static ScreenObject Build()
    {
        var (top, bottom, list) = (Pinned(At.TopLeft, At.TopRight), Pinned(At.BottomLeft, At.BottomRight), new ScrollList());
        return new ScreenObject("Standings")
        {
            Fill = new(0),
            Components = [new LeaderBoardWithUserView(top, bottom) { List = list }],
            Children = [new ScreenObject("List") { Fill = new(0), Components = [list] }, top.SceneObject, bottom.SceneObject],
        };

        static BoardBrawlLeaderboardsUserView Pinned(System.Numerics.Vector2 from, System.Numerics.Vector2 to)
        {
            var row = BoardBrawlLeaderboardsUserView.Build(isOwn: true);
            (row.Rect.AnchorMin, row.Rect.AnchorMax, row.Rect.Pivot) = (from, to, Reading.IsFromRight ? to : from);
            (row.Rect.AnchoredPosition, row.Rect.SizeDelta) = (default, new(-ScrollList.Lane, Theme.RowHeight));
            var view = row.GetComponent<BoardBrawlLeaderboardsUserView>()!;
            view.Show(false);
            return view;
        }
    }

    public void Set(BoardBrawlLeaderboardsUserView tracked, LeaderboardItem item, RewardStep reward)
    {
        trackedUser = tracked;
        topUser.Set(item, reward);
        bottomUser.Set(item, reward);
    }

    protected override void OnLateUpdated()
    {
        if (trackedUser is null) return;
        float height = HeightOf(trackedUser);
        bool isAbove = height >= HeightOf(topUser), isBelow = !isAbove && height <= HeightOf(bottomUser);
        topUser.Show(isAbove);
        bottomUser.Show(isBelow);
        trackedUser.Show(!isAbove && !isBelow);
    }

    private float HeightOf(Component row) => Rect.InverseTransformPoint(row.Rect.TransformPoint(new(row.Rect.Bounds.Min, 0))).Y;
}
