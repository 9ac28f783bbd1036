using DataMainServer.ClubClashService;
using DataMainServer.Matchmaking;
using Engine;
using Externals;

namespace Game;

/// <summary>The menu's rooms in which the player can score, in small. After a game begun here he comes back to the clash.</summary>
public sealed class ClashRoomsView : ZuvoBehaviour
{
    public const float Width = RoomsOfPage * Step;

    private const int RoomsOfPage = 3;
    private const float Scale = 0.7f, Step = 166, TurnerHeight = 38;

    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly ClubClashOnStartSeqOpener opener = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly GameController? game = null;

    public ScreenObject Build(float x, float y, float height) => new("Rooms") { Box = (x, y, Width, height), Components = [this] };

    /// <summary>From one table no way leads to another.</summary>
    public void Set(ClashRoomsPointsInfo? points)
    {
        SceneObject.DestroyChildren();
        if (MockClubData.ShouldShowMockData) points = MockClubData.ClashRoomsPointsInfo;
        var rooms = (points?.EarnablePointsByRoomId ?? []).OrderBy(static room => room.Value).Select(room => Find(room.Key))
            .OfType<RoomInfoBet>().Where(roomInfos.IsUnlockedByLevel).ToList();
        if (game is not null || rooms.Count == 0) return;

        var shown = container.CreateTree(new Template<ReadingOrder>(() => BuildPages(rooms)), Transform);
        foreach (var room in shown.GetComponentsInChildren<BetRoomButton>(includeInactive: true))
        {
            room.AddActionOnGameStartedFromThisRoom(opener.RequestOnNextStartSeq);
            room.SceneObject.GetComponentInChildren<ClubClashRoomPointsView>(includeInactive: true)?.DisableBtn();
        }
    }

    private static ScreenObject Cell(RoomInfoBet info, int place)
    {
        var room = Resources.Load<Template>(BetRoomButton.PathOf(info.GroupId, info.BetId))!.Build();
        (room.Rect.Hub, room.Rect.LocalScale) = (At.Center, new(Scale));
        return new ScreenObject("Cell") { Box = (place * Step, 0, Step, RoomArch.Height * Scale), Children = [room] };
    }

    private RoomInfoBet? Find(string roomId)
    {
        var room = roomInfos.FindBetRoomInfo(roomId);
        if (room is null) LogUtil.LogError($"Didnt find roomInfo for roomId={roomId}");
        return room;
    }

    /// <summary>It opens at the room that the menu would suggest.</summary>
    private ScreenObject BuildPages(List<RoomInfoBet> rooms)
    {
        var snap = new ZuvoHorizontalScrollSnap
        {
            UseHardSwipe = true,
            StartingScreen = Math.Max(0, rooms.FindIndex(room => room == roomInfos.FindBestBetRoomInfo())) / RoomsOfPage,
        };
        var pages = PagesLook.View(
            snap, rooms.Chunk(RoomsOfPage).Select(static page => new ScreenObject("Page") { Children = [.. page.Select(Cell)] }));
        var turner = PagesLook.Turner(snap);
        pages.Rect.Stretch(0, 0, 0, TurnerHeight);
        turner.Rect.Place(At.Bottom, 0, -2, Width, 40);
        return new ScreenObject("RoomPages") { Fill = new(0), Components = [new ReadingOrder()], Children = [pages, turner] };
    }
}
