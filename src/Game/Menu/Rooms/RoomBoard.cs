using Engine;

namespace Game;

/// <summary>The board of a group of rooms, leaning on a sill.</summary>
public sealed class RoomBoard : Component
{
    [Inject] private readonly BoardResourceMap boardResourceMap = null!;
    [Inject] private readonly BoardMiniatureLoader boardMiniatureLoader = null!;

    public required int GroupId { get; init; }

    protected override void OnCreated() => SceneObject.AddComponent(
        new TableGraphic { Miniature = boardMiniatureLoader.Get(boardResourceMap.GetBetRoomBoardId(GroupId)), Leans = true });
}
