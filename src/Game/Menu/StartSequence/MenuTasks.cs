using DataMainServer.Matchmaking;
using Engine;
using Externals;

namespace Game;

/// <summary>The way to the page begins at the end of the frame, however long that is; then the queue waits until the menu has turned.</summary>
public sealed class BehaviourSetMainMenuClosestBetRoom(bool findClosestBet) : BehaviourTask
{
    [Inject] private readonly MainMenuUI mainMenuUI = null!;
    private bool isUnderWay;

    public override void Begin() => mainMenuUI.ShowBetRooms(findClosestBet);

    public override Result Tick(float deltaTime)
    {
        if (isUnderWay) return Result.SUCCESS;
        isUnderWay = true;
        return Result.RUNNING;
    }
}

/// <summary>Turns to a room that the player has just reached, and gives it its badge before his eyes.</summary>
public sealed class BehaviourShowBetRoomAsNew(RoomInfoBet room) : BehaviourTask
{
    private const float TimeToTurn = 1;

    [Inject] private readonly RoomPanel betRoomsPanel = null!;
    private BetRoomButton? button;
    private float wait;

    public override void Begin()
    {
        foreach (var (index, page) in betRoomsPanel.RoomPages.Index())
        {
            button = page.Rooms.FirstOrDefault(other => other.GroupId == room.GroupId && other.BetId == room.BetId);
            if (button is null) continue;
            if (index == betRoomsPanel.CurrentPage()) return;
            betRoomsPanel.SetPage(index, instant: false);
            wait = TimeToTurn;
            return;
        }
        LogUtil.LogError($"Button not found for: {room}");
    }

    public override Result Tick(float deltaTime)
    {
        if ((wait -= deltaTime) > 0) return Result.RUNNING;
        button?.MarkAsNew();
        return Result.SUCCESS;
    }
}
