/*
 * Puts the board's progress view into a popout at the table. Build sets up the view, the fade and
 * a root that starts inactive; the claimer's two events then each ask the queue to show it with a
 * ShowData record. Show turns the root on and hands the data to the view, and Hide turns it off
 * again after the fade.
 */
using DataMainServer.BoardsForWins;
using Engine;
using Externals;

namespace Game;

/// <summary>Slides in at the table when a win has brought the board closer, or won it.</summary>
public sealed class BoardsForWinsInGamePopoutShower(WinOnGroupToUnlockBoardUi view, FadeAndMoveInOut fade, SceneObject root)
    : ZuvoBehaviour, IShowable<BoardsForWinsInGamePopoutShower.ShowData>, IHideable
{
    /// <summary>
    /// Scale fits the view between the paddings: a popout 356 wide would leave 356 - 32 = 324, the
    /// view's own width, so a scale of 1 and a Height of 168 + 36 + 24 = 228.
    /// </summary>
    private const float Padding = 16, TitleHeight = 36, Scale = (TablePopouts.Width - (2 * Padding)) / WinOnGroupToUnlockBoardUi.Width;
    private const float Height = (WinOnGroupToUnlockBoardUi.Height * Scale) + TitleHeight + 24;
    private const float ProgressSeconds = 3.5f, BoardSeconds = 5;

    [Inject] private readonly BoardsForWinsClaimer claimer = null!;
    [Inject] private readonly IShowQueue leftShowQueue = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public bool IsAbleToShow => this.Exists();

    public static (Component, ScreenObject) Build()
    {
        // One label serves both: it is placed as the popout's title, and the view writes its hint
        // into it.
        var title = Writing.Line("", Theme.Heading, At.Center);
        var progress = WinOnGroupToUnlockBoardUi.Build(title, Scale);
        // The view sits in the middle, so a shift by half the title's height, 18 units, makes room
        // for the title.
        progress.Rect.AnchoredPosition = new(0, -TitleHeight / 2);
        var fade = new FadeAndMoveInOut { IsPlacedAsShown = true, Offset = new(-120, 0) };
        var root = new ScreenObject("BoardPopout")
        {
            Active = false, Components = [new LayoutElement { PreferredHeight = Height + Theme.Grid }],
            Children =
            [
                new ScreenObject("Panel")
                {
                    Place = (At.Left, 0, 0, TablePopouts.Width, Height),
                    Components = [new Panel(), fade],
                    Children =
                    [
                        new ScreenObject("Title") { Box = (Padding, 12, TablePopouts.Width - (2 * Padding), 30), Components = [title] },
                        progress,
                    ],
                },
            ],
        };
        return (new BoardsForWinsInGamePopoutShower(progress.GetComponent<WinOnGroupToUnlockBoardUi>()!, fade, root), root);
    }

    public float GetHeightForDisplay(ShowData showData) => this.HeightWhileAble(static () => Height);

    public void Show(ShowData showData)
    {
        if (!IsAbleToShow) return;
        root.Active = true;
        fade.FadeIn();
        view.Set(showData.GroupId, showData.DataBefore, showData.DataAfter);
    }

    /// <summary>
    /// The root goes off only when the fade is done, or the movement would not be seen.
    /// </summary>
    public void Hide() => fade.FadeOut(onDone: () => root.Active = false);

    protected override void OnCreated()
    {
        claimer.OnProgressMade += OnProgress;
        claimer.OnSuccessfullyClaimedBoard += OnBoardWon;
    }

    protected override void OnDestroyed()
    {
        claimer.OnProgressMade -= OnProgress;
        claimer.OnSuccessfullyClaimedBoard -= OnBoardWon;
    }

    private void OnProgress(int groupId, ProgressInGroup? before, ProgressInGroup? after)
    {
        // With no user data the level is null, the comparison is false and no progress is shown. A
        // won board is requested at any level.
        if (userRepStorage.UserRepData?.Level >= ShowBoardsForWinsProgressDialog.RequiredLevel)
            leftShowQueue.RequestShowAsap(this, this, ProgressSeconds, new ShowData(groupId, before, after));
    }

    private void OnBoardWon(int groupId, ProgressInGroup? before, ProgressInGroup? after) =>
        leftShowQueue.RequestShowAsap(this, this, BoardSeconds, new ShowData(groupId, before, after));

    public sealed record ShowData(int GroupId, ProgressInGroup? DataBefore, ProgressInGroup? DataAfter);
}
