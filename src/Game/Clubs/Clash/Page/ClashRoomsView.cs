using System.Numerics;
using DataMainServer.ClubClashService;
using DataMainServer.Matchmaking;
using Engine;
using Externals;

namespace Game;

/// <summary>The menu's rooms in which the player can score, in small. After a game begun here he comes back to the clash.</summary>
public sealed class ClashRoomsView : ZuvoBehaviour
{
    private const int RoomsOfPage = 3;
    private const float TurnerWidth = 40, RoomWidth = RoomArch.Width - 6, Above = 4, Below = 12, SubjectScale = 0.84f;

    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly ClubClashOnStartSeqOpener opener = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly GameController? game = null;

    public ScreenObject Build(float x, float y, float width, float height) =>
        new("Rooms") { Box = (x, y, width, height), Components = [this] };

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

    private static ScreenObject Cell(RoomInfoBet info, int place, float width, float height)
    {
        var room = Resources.Load<Template>(BetRoomButton.PathOf(info.GroupId, info.BetId))!.Build();
        room.Rect.SizeDelta = new(RoomWidth, height);
        room.GetComponent<RoomArch>()!.SubjectScale = SubjectScale;
        return new ScreenObject("Cell") { Box = (TurnerWidth + (place * width), Above, width, height), Children = [room] };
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
            StartingScreen = Math.Max(0, rooms.FindIndex(room => room == roomInfos.FindProposedBetRoomInfo())) / RoomsOfPage,
        };
        var (width, height) = ((Rect.Width - (2 * TurnerWidth)) / RoomsOfPage, Rect.Height - Above - Below);
        var pages = PagesLook.View(snap, rooms.Chunk(RoomsOfPage).Select(page => new ScreenObject("Page")
        {
            Children = [.. page.Select((room, place) => Cell(room, place, width, height))],
        }));
        bool turns = rooms.Count > RoomsOfPage;
        if (turns) (snap.PrevButton, snap.NextButton) = (new GlazedButton { Sign = Signs.Left }, new GlazedButton { Sign = Signs.Right });
        return new ScreenObject("RoomPages")
        {
            Fill = new(0), Components = [new ReadingOrder()],
            Children = turns
                ? [pages, Turner("PreviousPage", At.Left, snap.PrevButton!), Turner("NextPage", At.Right, snap.NextButton!)]
                : [pages],
        };

        static ScreenObject Turner(string name, Vector2 side, Button button) =>
            new(name) { Place = (side, 0, 50, 40, 40), Components = [button] };
    }
}
