using DataMainServer.LeaderboardGameEvent;

namespace Game;

/// <summary>The ranked event that runs or comes next, and the player's room in it.</summary>
public sealed class LeaderboardEventInfoRepresentation(UserRepStorage userRepStorage)
{
    public event Action? OnInfoChanged;

    public LeaderboardEventInfo? LeaderboardEventInfo { get; private set; }

    public LeaderboardEventRoomInfo? LeaderboardEventRoomInfo { get; private set; }

    /// <summary>From 1; 0 in a room that doesn't list the player, -1 without a room.</summary>
    public int CurrentRankInRoom => LeaderboardEventRoomInfo is null ? -1 : Participants.FindIndex(IsSelf) + 1;

    public bool IsInAnyRoom => CurrentRankInRoom > 0;

    /// <summary>When the room was last told.</summary>
    public long OwnScore => Participants.Find(IsSelf)?.Score ?? 0;

    private List<LeaderboardEventParticipantInfo> Participants => LeaderboardEventRoomInfo?.ParticipantsSortedByPoints ?? [];

    public void Set(LeaderboardEventInfoPerUser? told)
    {
        if (told is null) return;
        SetEventInfo(told.EventInfo);
        SetRoomInfo(told.SelfRoomInfo);
    }

    public void SetEventInfo(LeaderboardEventInfo? eventInfo)
    {
        LeaderboardEventInfo = eventInfo;
        OnInfoChanged?.Invoke();
    }

    public void SetRoomInfo(LeaderboardEventRoomInfo? roomInfo)
    {
        LeaderboardEventRoomInfo = roomInfo;
        OnInfoChanged?.Invoke();
    }

    public bool IsSelf(LeaderboardEventParticipantInfo participant) => participant.UserRep?.UserId == userRepStorage.UserRepData?.UserId;
}
