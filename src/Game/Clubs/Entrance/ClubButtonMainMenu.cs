using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The menu's tile of clubs. It bears the own club's emblem, and calls for attention until it has been used once.</summary>
public sealed class ClubButtonMainMenu : Component
{
    public const string UsedKey = "ClubButtonIndicatorKEY";

    private readonly TileButton tile = new() { Text = LocText.CLUBS_BUTTON, Thing = ClubEmblemProvider.Default };
    private readonly LevelLock levelLock = new() { Level = ClubRights.OpeningLevel };
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    private bool IsOpen => userRepStorage.UserRepData?.Level >= ClubRights.OpeningLevel;

    public static ScreenObject Build()
    {
        var button = new ClubButtonMainMenu();
        return BandTile.Build(
            "ClubsTile", button.tile, button.levelLock, button, new PromoteStarterPackWhileLocked(ClubRights.OpeningLevel, LocKey.LOCKED_CLUBS));
    }

    protected override void OnStarted()
    {
        model.OnBasicInfoChanged += Refresh;
        userRepStorage.OnUserStatsChanged += Refresh;
        tile.Clicked += OpenClubs;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        model.OnBasicInfoChanged -= Refresh;
        userRepStorage.OnUserStatsChanged -= Refresh;
    }

    private void Refresh()
    {
        tile.Thing = ClubEmblemProvider.GetMainSprite(model.SelfClubInfo?.BasicClubInfo?.EmblemData ?? 0);
        tile.Badge = IsOpen && !model.DidEverBelongToClub && !ZuvoPlayerPrefs.GetBool(UsedKey) ? "!" : "";
        levelLock.IsLocked = !IsOpen;
    }

    private void OpenClubs()
    {
        if (!IsOpen) return;
        ZuvoPlayerPrefs.SetBool(UsedKey, true);
        Refresh();
        var dialog = ClubDialog.Open(dialogManager);
        if (model.SelfClubInfo is null) dialog.SetAsClubMemberWannabe(startWithSearch: true);
        else dialog.OpenClubPanel();
    }
}
