using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A page of the advert panel that presses the menu's tournament tile.</summary>
public sealed class PlayTournamentPage(Button playButton) : Component
{
    [Inject] private readonly MainMenuUI mainMenuUI = null!;

    public static ScreenObject Build() => AdvertCard.Page(
        "TournamentPage", Things.Amphora, Theme.Aegean, LocText.TOURNAMENT_UNLOCKED_TEXT, LocText.TOURNAMENT_BUTTON, static card => new PlayTournamentPage(card));

    protected override void OnCreated() => playButton.Clicked += mainMenuUI.TournamentButton.Click;
}

/// <summary>A page of the advert panel that leads to the dearest arena that the player can enter, else to the first.</summary>
public sealed class PlayArenaPage(Button playButton) : Component
{
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public static bool IsOpen(Container menu)
    {
        var rooms = menu.Resolve<RoomInfosRepresentation>();
        return rooms.RoomInfos?.ArenaRooms?.Exists(rooms.MayEnter) == true;
    }

    public static ScreenObject Build() => AdvertCard.Page(
        "ArenaPage", Things.Helmet, Theme.Terracotta, LocText.OFFER_TRY_OUT_ARENA, LocText.ARENA_NOCAPS, static card => new PlayArenaPage(card));

    protected override void OnCreated() => playButton.Clicked += OpenBestArena;

    private void OpenBestArena()
    {
        var arenas = (roomInfos.RoomInfos?.ArenaRooms ?? []).OrderBy(static room => room.EntryCoins).ToList();
        var player = userRepStorage.UserRepData;
        var best = arenas.LastOrDefault(room => player?.Level >= room.MinLevel && player.Coins >= room.EntryCoins) ?? arenas.FirstOrDefault();
        World.FindAll<ArenaButton>(includeInactive: true).FirstOrDefault(button => button.GroupId == best?.GroupId)?.ClickFromCode();
    }
}
