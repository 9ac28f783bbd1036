/*
 * Turns the points that can be earned by room id into pages of three small room buttons. Build
 * only makes the empty frame and keeps its size; Set may then be called again and again, and each
 * time clears the frame and fills it from the new points. Set picks and sorts the rooms,
 * BuildPages deals them out to pages, and Cell fits each room's own template into its third of a
 * page. Sizes exist twice, for the usual and for the tall dialog, and both must be kept in step.
 */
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

    /// <summary>
    /// What the two turners leave of the tall width, shared by three cells.
    /// </summary>
    private const float TallTurner = 42, TallCell = (TallClash.Width - (2 * TallTurner)) / RoomsOfPage;

    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly ClubClashOnStartSeqOpener opener = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly GameController? game = null;
    /// <summary>
    /// Kept by Build for BuildPages, which works out the cells' size from them. Build must
    /// therefore run before Set.
    /// </summary>
    private float usualWidth, usualHeight;

    public ScreenObject Build(float x, float y, float width, float height)
    {
        (usualWidth, usualHeight) = (width, height);
        return new ScreenObject("Rooms") { Box = (x, y, width, height), Components = [this] }.InTallDialog(TallClash.PutPage);
    }

    /// <summary>From one table no way leads to another.</summary>
    public void Set(ClashRoomsPointsInfo? points)
    {
        // Clearing comes before the early return below, so rooms from an earlier call vanish even
        // if there are none to show now.
        SceneObject.DestroyChildren();
        if (MockClubData.ShouldShowMockData) points = MockClubData.ClashRoomsPointsInfo;
        // The fewest points come first. Find gives null for an unknown id, which OfType drops, and
        // rooms that the player's level has not unlocked are dropped too. Null points count as an
        // empty list.
        var rooms = (points?.EarnablePointsByRoomId ?? []).OrderBy(static room => room.Value).Select(room => Find(room.Key))
            .OfType<RoomInfoBet>().Where(roomInfos.IsUnlockedByLevel).ToList();
        if (game is not null || rooms.Count == 0) return;

        var shown = container.CreateTree(new Template<ReadingOrder>(() => BuildPages(rooms)), Transform);
        // Inactive objects are searched as well, so that a room on a page not shown at the moment
        // is also wired.
        foreach (var room in shown.GetComponentsInChildren<BetRoomButton>(includeInactive: true))
        {
            room.AddActionOnGameStartedFromThisRoom(opener.RequestOnNextStartSeq);
            room.SceneObject.GetComponentInChildren<ClubClashRoomPointsView>(includeInactive: true)?.DisableBtn();
        }
    }

    private static ScreenObject Cell(RoomInfoBet info, int place, float width, float height)
    {
        // The room's template is found by its group and bet, and the arch on it gives access to
        // the enter button that is resized below.
        var room = Resources.Load<Template>(BetRoomButton.PathOf(info.GroupId, info.BetId))!.Build();
        var arch = room.GetComponent<RoomArch>()!;
        arch.SubjectScale = SubjectScale;
        (room.Rect.AnchorMin, room.Rect.AnchorMax, room.Rect.SizeDelta) = (new(0.5f, 0), new(0.5f, 1), new(RoomWidth, 0));
        var enter = arch.Enter.SceneObject.Rect;
        // Read before the tall layout can overwrite it, as it is the only record of the size to go
        // back to.
        var usualEnter = enter.SizeDelta;
        room.AddComponent(new TallDialog(isTall =>
        {
            // The height is stretched between the anchors, so 0 means as high as the cell and -6
            // means 6 less.
            room.Rect.SizeDelta = isTall ? new(TallCell - 6, -6) : new(RoomWidth, 0);
            enter.SizeDelta = isTall ? new(TallCell - 10, 44) : usualEnter;
        }));
        // Cells stand side by side after the left turner: with a width of 200, place 2 begins at
        // 40 + 2 × 200 = 440.
        return new ScreenObject("Cell") { Box = (TurnerWidth + (place * width), Above, width, height), Children = [room] }
            .InTallDialog(cell =>
            {
                (cell.AnchorMin, cell.AnchorMax, cell.Pivot) = (At.BottomLeft, At.TopLeft, At.BottomLeft);
                (cell.AnchoredPosition, cell.SizeDelta) = (new(TallTurner + (place * TallCell), 0), new(TallCell, 0));
            });
    }

    private RoomInfoBet? Find(string roomId)
    {
        var room = roomInfos.FindBetRoomInfo(roomId);
        // An id without a room is logged and left out, and the other rooms are still shown.
        if (room is null) LogUtil.LogError($"Didnt find roomInfo for roomId={roomId}");
        return room;
    }

    /// <summary>It opens at the room that the menu would suggest.</summary>
    private ScreenObject BuildPages(List<RoomInfoBet> rooms)
    {
        // The suggested room's index divided by three, without remainder, is its page: index 4
        // gives page 1, the second. If that room is not in the list, FindIndex gives -1, which Max
        // lifts to page 0.
        var snap = new ZuvoHorizontalScrollSnap
        {
            UseHardSwipe = true,
            StartingScreen = Math.Max(0, rooms.FindIndex(room => room == roomInfos.FindProposedBetRoomInfo())) / RoomsOfPage,
        };
        var (width, height) = ((usualWidth - (2 * TurnerWidth)) / RoomsOfPage, usualHeight - Above - Below);
        var pages = PagesLook.View(snap, rooms.Chunk(RoomsOfPage).Select(page => new ScreenObject("Page")
        {
            Children = [.. page.Select((room, place) => Cell(room, place, width, height))],
        }));
        // Up to three rooms fit on one page, so the turners are made only from the fourth on.
        // Where they are used below, both buttons are therefore set.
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
            new ScreenObject(name) { Place = (side, 0, 50, 40, 40), Components = [button] }
                .InTallDialog(place => place.Place(side, 0, 50, TallTurner, TallTurner));
    }
}
