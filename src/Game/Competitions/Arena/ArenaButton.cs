/*
 * Ties one arena arch of the menu to its room: it shows whether the arena is open, new and
 * affordable, and leads there on a click. Build makes the arch, the cup and this behaviour
 * together and hands the first two over, so that Refresh can set them. OnCreated subscribes to
 * changes of the player, the events and the rooms, each of which ends in Refresh, and OnDestroyed
 * undoes this. Refresh reads everything anew, so it may be called at any time.
 */
using DataMainServer.GameEvents;
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The fourth arch of a page: the way to its group's arena, with the cup on the sill.</summary>
public sealed class ArenaButton : ZuvoBehaviour
{
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly MainMenuUI mainMenuUI = null!;
    [Inject] private readonly GameEventsManager gameEventsManager = null!;
    [Inject] private readonly FeatureAuthStateRepStorage<RoomInfos> roomInfosStorage = null!;
    [Inject] private readonly NewRoomsStorage newRoomsStorage = null!;
    [Inject] private readonly ArenaDataProvider arenaDataProvider = null!;

    public required int GroupId { get; init; }

    public required RoomArch Arch { get; init; }

    public required TrophyRenderSingleFrameUI Cup { get; init; }

    public RoomInfoArena? RoomInfo => roomInfos.FindArenaInfo(GroupId);

    /// <summary>
    /// A run already begun keeps the arena open, even if the room's own terms no longer let the
    /// player in or its info is missing.
    /// </summary>
    public bool IsUnlocked => (RoomInfo is { } room && roomInfos.MayEnter(room)) || arenaDataProvider.HasRunIn(GroupId);

    public static ScreenObject Build(int groupId, int index)
    {
        var cup = new TrophyRenderSingleFrameUI { TakesPointer = false };
        var arch = new RoomArch(groupId, index, LocText.ENTRY_FEE_LABEL, new ScreenObject("Cup")
        {
            Place = (At.Bottom, 0, -2, 150, 150), Rect = { Hub = At.Bottom }, Components = [cup, new ArenaButtonView()],
        });
        // The cup is the very instance that hangs inside the arch; a second one here would get the
        // trophy and never be seen.
        return RoomArch.Put(index, new ScreenObject($"Arena{groupId}") { Components = [arch, new ArenaButton { GroupId = groupId, Arch = arch, Cup = cup }] });
    }

    public void ClickFromCode()
    {
        // Both checks are needed, since a run alone can unlock the arena while there is no room to
        // show.
        if (IsUnlocked && RoomInfo is { } room) mainMenuUI.ShowArena(room);
    }

    public void MarkAsNew()
    {
        if (IsDestroyed) return;
        // Has to come before Refresh, which reads the mark back from the storage.
        newRoomsStorage.SetArenaRoomAsNew(GroupId);
        Resources.Load<AudioUnit>(MenuSounds.RoomUnlocked)?.Play();
        Refresh();
    }

    protected override void OnCreated()
    {
        Arch.Clicked += ClickFromCode;
        userRepStorage.OnUserStatsChanged += Refresh;
        gameEventsManager.OnGameEventInfoChanged += OnEventsChanged;
        roomInfosStorage.OnChanged += Refresh;
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnDestroyed()
    {
        // Without this the storages and the manager would go on holding the destroyed button and
        // calling it.
        userRepStorage.OnUserStatsChanged -= Refresh;
        gameEventsManager.OnGameEventInfoChanged -= OnEventsChanged;
        roomInfosStorage.OnChanged -= Refresh;
    }

    private void OnEventsChanged(GameEventsInfo? events) => Refresh();

    private void Refresh()
    {
        // Until the room is known the arch stays as it is; a later change of the room infos calls
        // again.
        if (IsDestroyed || RoomInfo is not { } room) return;
        if (IsUnlocked) Arch.Open(LocText.ARENA_BUTTON_HEADER);
        else Arch.Shut(room.MinLevel);
        Arch.IsNew = IsUnlocked && newRoomsStorage.IsNewArenaRoom(GroupId);
        // Without user data the comparison is false, so the entry counts as too dear. Whoever has
        // a run there is never shown it as too dear, whatever their coins.
        bool isAffordable = userRepStorage.UserRepData?.Coins >= room.EntryCoins || arenaDataProvider.HasRunIn(GroupId);
        Arch.ShowSums(room.EntryCoins, room.RewardCoins, isAffordable);
        Cup.SetTrophy(room.RewardTrophyId);
    }
}
