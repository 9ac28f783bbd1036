/*
 * Fills the pages with the rooms that an event opens, for blitz or hypergammon according to the
 * Mode. On start it keeps the rooms whose ids the remote list allows, spawns a button for each,
 * and then turns to the dearest one that the player can pay. The button it lights may be another,
 * cheaper one.
 */
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The rooms of blitz or hypergammon, on pages. It turns to the dearest that the player can pay.</summary>
public sealed partial class EventRoomPicker(EventRoomPicker.Mode mode, SKColor tone) : ZuvoBehaviour
{
    public static readonly Mode
        Blitz = new(
            MatchType.BLITZ_BET, "room{0}-blitz", FirebaseRemoteKeys.BlitzAllowedRoomIds, "BlitzBetRoomButton_NotEnoughCoins",
            static rooms => rooms.BlitzBetRooms),
        Hypergammon = new(
            MatchType.HYPERGAMMON_BET, "room{0}-hypergammon", FirebaseRemoteKeys.HypergammonAllowedRoomIds,
            "HypergammonBetRoomButton_NotEnoughCoins", static rooms => rooms.HypergammonBetRoomInfos);

    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;

    protected override void OnStarted()
    {
        var numbers = FirebaseRemote.ListInt(mode.AllowedRoomsKey, [0, 1, 2, 3, 4, 5, 6, 7]) ?? [];
        // Number 3 becomes "room3-blitz" in blitz, and a room is shown if its id is in this set.
        var allowed = numbers.Select(number => string.Format(mode.RoomIdFormat, number)).ToHashSet();
        // Missing room data gives an empty list, so the picker stays empty without failing.
        var rooms = (roomInfos.RoomInfos is { } all ? mode.RoomsIn(all) : null) ?? [];
        // The order is that of the room data, not of the remote list. The index counts after the
        // filter, so if two rooms remain they get the first two pictures, whatever their numbers.
        pageFiller.SpawnItems(
        [
            .. rooms.Where(room => allowed.Contains(room.RoomId ?? "")).Select((room, index) =>
                new DynamicPageFiller.TemplateWithInitialization(TemplateFor(index), item => ButtonOf(item).Set(room))),
        ]);
        // The pages exist only once the items are spawned, so reading order and snap layout have
        // to follow that.
        foreach (var page in scrollSnap.Pages) Reading.Arrange(page);
        scrollSnap.UpdateLayout();

        var best = pageFiller.ItemsAndPages.Where(static one => ButtonOf(one.Item).IsAffordable)
            .OrderBy(static one => ButtonOf(one.Item).Coins).LastOrDefault();
        // From here on at least one room is affordable, which is why MinBy below can't come back
        // empty.
        if (best is null) return;
        // It turns to the dearest, and lights one that the player can lose.
        var affordable = pageFiller.ItemsAndPages.Select(static one => ButtonOf(one.Item)).Where(static one => one.IsAffordable).ToList();
        // Say stakes of 100, 500 and 2000 are affordable and IsModest accepts the first two: it
        // turns to 2000 but lights 500. If it accepts none, the cheapest, 100, is lit.
        var lit = affordable.Where(one => roomInfos.IsModest(one.Coins)).MaxBy(static one => one.Coins) ?? affordable.MinBy(static one => one.Coins)!;
        lit.MatchmakeButton.Kind = ButtonKind.Lemon;
        RunAfter(0.35f, () => scrollSnap.GoToScreen(best.Page.Transform.SiblingIndex));
    }

    private static EventRoomButton ButtonOf(SceneObject item) => item.GetComponent<EventRoomButton>()!;

    /// <param name="RoomIdFormat">Turns a number of the remote list into the id of a room.</param>
    /// <param name="AllowedRoomsKey">Of that list.</param>
    public sealed record Mode(
        MatchType MatchType, string RoomIdFormat, string AllowedRoomsKey, string StoreOrigin, Func<RoomInfos, List<RoomInfoBet>?> RoomsIn);
}
