using DataMainServer.Spectation;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The games that are being played just now, the youngest first.</summary>
public sealed class SpectateGameDialog : Component
{
    public const string Path = "UI/SpectateGameDialog";

    private const int GameCount = 16;
    private const float RefreshCooldown = 5, Width = 940, Height = 620, Side = 32;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly Container instantiator = null!;
    private readonly ScrollList list = new() { Spacing = 10 };
    private readonly ScreenObject loadingSpinner = SocialLook.Loading(), nobody = SocialLook.Nobody(LocText.SPECTATEGAMES_EMPTY, 520);
    private readonly GlazedButton refreshButton = new() { Sign = Signs.Again };
    private double mayRefreshAt;
    private Routine? filling;

    private RowPool<SpectateGameButton> Rows => field ??= new(instantiator, SpectateGameButton.Template, list.Content);

    public static ScreenObject Build() => DialogScreen.Around(new DialogSimple(), new SpectateGameDialog().Sheet());

    public void RefreshSpectateGames()
    {
        if (World.Time.Realtime < mayRefreshAt) return;
        mayRefreshAt = World.Time.Realtime + RefreshCooldown;
        GetMatchesToSpectate();
    }

    protected override void OnCreated()
    {
        refreshButton.Clicked += RefreshSpectateGames;
        GetMatchesToSpectate();
    }

    private void GetMatchesToSpectate()
    {
        var spinner = loadingSpinner.GetComponent<GroupAlpha>()!;
        Tweens.Kill(spinner);
        (spinner.Alpha, loadingSpinner.Active, nobody.Active) = (1, true, false);
        mainServer.SpectationService.GetGamesToSpectate(new() { GameCount = GameCount }).SetTarget(this)
            .OnComplete(answer =>
            {
                spinner.Fade(isShown: false, 0.4f);
                filling?.Stop();
                filling = StartRoutine(Show(answer.Games ?? []));
            })
            .OnFailed(() =>
            {
                spinner.Fade(isShown: false, 0.4f);
                LogUtil.LogError("Failed to get games to spectate.");
                SocialToasts.Failed();
            });
    }

    /// <summary>A row a frame: two players and a board are much to build.</summary>
    private IEnumerator<Wait> Show(List<GameToSpectate> games)
    {
        var height = GetComponent<GrowsWithList>()!;
        height.Enabled = false;
        Rows.ReturnAll();
        nobody.Active = games.Count == 0;
        foreach (var game in games.OrderBy(static game => game.StartedSecsAgo))
        {
            Rows.Take().SetSpectateButton(game);
            yield return Wait.Frame;
        }
        height.Enabled = true;
    }

    private ScreenObject Sheet() => new("SpectateGames")
    {
        Place = (At.Center, 0, 0, Width, Height),
        Components =
        [
            new DialogFrame { Title = LocText.SPECTATEGAMES_DIALOG_TITLE, Thing = ReactionArt.Horn, TitleRoom = 400, TallTitleRoom = 60 }, this,
            new GrowsWithList(list, whileEmpty: Height),
            TallDialog.Width(TallSheet.Width, Width),
        ],
        Children =
        [
            new ScreenObject("Line")
            {
                Place = (At.TopRight, -136, -34, 330, 28),
                Components = [Writing.Line(LocText.SPECTATEGAMES_DIALOG_FOOTER, Theme.Body, At.Right)],
            }.NotInTallDialog(),
            new ScreenObject("Refresh") { Place = (At.TopRight, -76, -26, 44, 44), Components = [refreshButton] },
            new ScreenObject("List") { Fill = new(Side, 100, Side - ScrollList.Lane + 4, 24), Components = [list] },
            nobody, loadingSpinner,
        ],
    };
}
