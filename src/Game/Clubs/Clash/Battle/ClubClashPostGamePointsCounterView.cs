/*
 * Tells the player what a finished game has brought the club. The server's event reaches Queue,
 * which asks the show queue for a turn; Show then writes the words and passes the contribution to
 * a compact clash view, which plays it. The view listens from its creation to its destruction,
 * whether or not the panel is visible.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Appears at the table's side when the game just won has scored for the club, and plays that on a small battle.</summary>
public sealed class ClubClashPostGamePointsCounterView : Component, IShowable<ClashBattleContributionEvt>, IHideable
{
    /// <summary>
    /// The race has to fit into what the panel's height leaves after Theme.Grid and the margins of
    /// 12 above and 60 below, so these numbers change together.
    /// </summary>
    private const float ShowSeconds = 4, Width = TablePopouts.Width, Height = 254, RaceHeight = 174;

    private readonly ClubClashDialogView clash = ClubClashDialogView.BuildCompact(RaceHeight);
    private readonly Label text = ClubLook.Words("", At.Center, Theme.Caption);
    private readonly FadeInOut fade = new();
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IShowQueue leftShowQueue = null!;

    public bool IsAbleToShow => this.Exists();

    /// <summary>A line of the <see cref="TablePopouts"/>.</summary>
    public static (Component, ScreenObject) Build()
    {
        var view = new ClubClashPostGamePointsCounterView();
        // The view is returned beside its object and is not among the object's components, which
        // start inactive.
        return (view, new ScreenObject("ClashPoints")
        {
            Active = false, Components = [new GroupAlpha(), view.fade, new LayoutElement { PreferredHeight = Height }],
            Children =
            [
                new ScreenObject("Panel")
                {
                    Place = (At.Left, 0, 0, Width, Height - Theme.Grid), Components = [new Panel(), new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Battle") { Fill = new(12, 12, 12, 60), Children = [view.clash.SceneObject] },
                        new ScreenObject("Words") { Place = (At.Bottom, 0, 10, Width - 100, 50), Components = [view.text] },
                    ],
                },
            ],
        });
    }

    public float GetHeightForDisplay(ClashBattleContributionEvt showData) => this.HeightWhileAble(static () => Height);

    public void Show(ClashBattleContributionEvt showData)
    {
        // Asked again here, since the view may have gone between the request and its turn.
        if (!IsAbleToShow) return;
        fade.FadeIn();
        // The event gives the points before the game, so the new total is added up here: 3 points
        // on top of 10 are told as 3, 13 and the opponent's score.
        text.Text = Translator.T(
            LocKey.CLUB_CLASH_POINTS_AFTER_GAME, showData.ContributedPoints,
            showData.ContributedPoints + showData.PointsBeforeContributorsClub,
            showData.PointsOpponentClub);
        // A battle view drops contributions while it is inactive, so the panel is faded in and the
        // clash set before the news is forwarded.
        clash.Set();
        clash.ForwardLog(showData);
    }

    public void Hide() => fade.FadeOut();

    protected override void OnCreated() => mainServer.ClubClashService.OnClashBattleContribution += Queue;

    protected override void OnDestroyed() => mainServer.ClubClashService.OnClashBattleContribution -= Queue;

    private void Queue(ClashBattleContributionEvt news)
    {
        // Contributions outside the battle phase, and those of 0 points, never ask for a turn.
        if (news is { ContributionInfo: ContributionInfo.BattlePhase, ContributedPoints: not 0 })
            leftShowQueue.RequestShowAsap(this, this, ShowSeconds, news);
    }
}
