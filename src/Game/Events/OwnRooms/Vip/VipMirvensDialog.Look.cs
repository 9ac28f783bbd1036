using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class VipMirvensDialog
{
    private const int VipGroup = 100;

    private readonly VipMirvensOffersView offersView = new();
    private readonly EventRoomButton betRoomView = new(MatchType.BET, "VipRoomsNotEnoughChips")
    {
        MatchmakeButton = { Kind = ButtonKind.Lemon },
    };
    private ScreenObject boardForWins = null!;

    public static ScreenObject Build()
    {
        var vip = new VipMirvensDialog();
        return EventHallLook.Build(
            EventTheme.Vip, vip, LocText.VIP_DESCRIPTION, vip.BuildTable(), LeaderboardId.VIP_MIRVENS_COINS, vip.offersView,
            static feed => new VipMirvensRecentClaims { AutoScrollableContent = feed });
    }

    private ScreenObject BuildTable()
    {
        var table = new ScreenObject("Table")
        {
            Fill = new(0), Components = [new Painted { Draw = static (canvas, size) => OwnRoomScenery.Lamps(canvas, 38, 26, size.Width - 76, count: 5) }],
            Children = [new ScreenObject("Board") { Place = (At.Bottom, 0, 8, 196, 130), Components = [new RoomBoard { GroupId = VipGroup }] }],
        };
        var hint = new Label
        {
            Text = LocText.VIP_BOARD_HINT, Style = Theme.Plain(17, Theme.Ink), Alignment = At.Center, MaxLines = 2, BestFit = true,
        };
        var progress = WinOnGroupToUnlockBoardUi.Build();
        progress.Rect.Place(At.Bottom, 0, 24, 348, WinOnGroupToUnlockBoardUi.Height);
        boardForWins = new ScreenObject("BoardForWins")
        {
            Components = [new Well { Tone = Theme.Lemon }, new LayoutElement { PreferredWidth = 372, PreferredHeight = 274 }],
            Children = [new ScreenObject("Hint") { Place = (At.Top, 0, -16, 340, 52), Components = [hint] }, progress],
        };
        return new ScreenObject("Table")
        {
            Fill = new(0), Components = [new RowLayout { Spacing = 20, Alignment = At.Top }, new ReadingOrder()],
            Children = [betRoomView.Build(table, EventTheme.Vip.Tone, width: 256, height: 280, buttonHeight: 56), boardForWins],
        };
    }
}
