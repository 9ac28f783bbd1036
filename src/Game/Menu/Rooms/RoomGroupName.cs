using Zuvo.Localization;

namespace Game;

/// <summary>A group of rooms is a place, and has its name.</summary>
public static class RoomGroupName
{
    public static string Get(int groupId) => groupId switch
    {
        0 => LocText.ROOM_PAGE_DIFFICULTY_0,
        1 => LocText.ROOM_PAGE_DIFFICULTY_1,
        2 => LocText.ROOM_PAGE_DIFFICULTY_2,
        3 => LocText.ROOM_PAGE_DIFFICULTY_3,
        4 => LocText.ROOM_PAGE_DIFFICULTY_4,
        _ => "ROOM",
    };
}
