using DataMainServer.RankedTournament;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Shows this week's ring, turning in a niche.</summary>
public abstract class TournamentRingDialog : ZuvoBehaviour
{
    [Inject] private readonly DialogSimple dialog = null!;
    private readonly Label trophyName = Writing.Line("", Theme.Round(22, Theme.SeaDeep), At.Center);
    private readonly GlazedButton closeButton = new() { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon };

    [Inject] protected TournamentRepresentation Tournament { get; private set; } = null!;

    protected TrophyRenderUI TrophyRenderUI { get; } = new();

    protected override void OnCreated()
    {
        trophyName.Text = TrophyUtil.GetTrophyName(Tournament.TournamentInfo?.RewardTrophyId);
        TrophyRenderUI.SetTrophyId(Tournament.TournamentInfo?.RewardTrophyId);
        closeButton.Clicked += OnButtonClick;
    }

    protected virtual void OnButtonClick() => dialog.CloseDialog();

    protected ScreenObject Build(string title, string text)
    {
        var screen = DialogScreen.Around(new DialogSimple(), Notice.Panel(
            "Ring",
            Notice.Room(
                "Prize", 216,
                new ScreenObject("Niche") { Place = (At.Bottom, 0, 0, 190, 210), Components = [new Niche()] },
                new ScreenObject("Trophy") { Place = (At.Bottom, 0, 10, 170, 170), Components = [TrophyRenderUI] }),
            Notice.Row(trophyName), Notice.Row(Notice.Title(title)), Notice.Row(Notice.Text(text)), Notice.Buttons(closeButton)));
        screen.AddComponent(this);
        return screen;
    }
}

public sealed class TournamentUnlockedDialog : TournamentRingDialog
{
    public const string Path = "UI/TournamentUnlockedDialog";

    public static ScreenObject Build() =>
        new TournamentUnlockedDialog().Build(LocText.TOUORNAMENT_UNLOCKED_TITLE, $"{LocText.TOURNAMENT_UNLOCKED_TEXT} {LocText.TOURNAMENT_UNLOCKED_TEXT2}");
}

/// <summary>Once in each new week. Closed by its button, it sends the ring to the menu's tournament tile.</summary>
public sealed class TournamentWeeklyRingDialog : TournamentRingDialog
{
    public const string Path = "UI/TournamentWeeklyRingDialog";

    private const string KeyLastRing = "TournamentWeeklyRing_ring", KeyLastWeekId = "TournamentWeeklyRing_week";

    [Inject] private readonly SceneLoader scenes = null!;
    private Transform? trophyAnimationTarget;

    public static ScreenObject Build() => new TournamentWeeklyRingDialog().Build(LocText.TOURNAMENT_WEEKLY_RING_TEXT, LocText.TOURNAMENT_TROPHY_TIP);

    /// <summary>The first week that a player can see counts as shown.</summary>
    public static bool ShouldShow(Container scene)
    {
        if (scene.Resolve<UserRepStorage>().UserRepData is not { Level: >= MainMenuUI.TournamentsLevel }) return false;
        if (scene.Resolve<TournamentRepresentation>().TournamentInfo is not { } week) return false;
        if (!ZuvoPlayerPrefs.HasKey(KeyLastRing)) StoreWeekInfo(week);
        return ZuvoPlayerPrefs.GetString(KeyLastRing) != (week.RewardTrophyId ?? "") || ZuvoPlayerPrefs.GetInt(KeyLastWeekId) != week.WeekId;
    }

    public static void StoreWeekInfo(GetTournamentInfoRes tournamentInfo)
    {
        ZuvoPlayerPrefs.SetString(KeyLastRing, tournamentInfo.RewardTrophyId ?? "");
        ZuvoPlayerPrefs.SetInt(KeyLastWeekId, tournamentInfo.WeekId);
    }

    public void SetTrophyAnimTarget(Transform target) => trophyAnimationTarget = target;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Tournament.TournamentInfo is { } week) StoreWeekInfo(week);
    }

    protected override void OnButtonClick()
    {
        base.OnButtonClick();
        if (trophyAnimationTarget is null || Tournament.TournamentInfo?.RewardTrophyId is not { } ring) return;
        scenes.Current!.Container.Create(TrophyEarning.Template).Show(
            ring, RectTransformUtils.GetRectCenterScreenPosition(TrophyRenderUI.Rect), RectTransformUtils.GetRectAnchorScreenPosition(trophyAnimationTarget), fast: true);
    }
}
