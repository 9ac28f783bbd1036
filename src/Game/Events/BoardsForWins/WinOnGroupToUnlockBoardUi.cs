/*
 * Fills the progress view for one group. Both entry points, SetWithCurrentProgress for the state
 * as it stands and Set for the step a win has made, first call TryTake, which loads the group and
 * resets the rows; ShowBoard then sets the board and its fragments, and Display checks off the
 * rows. They share the group field, which must be loaded before the rest runs. A row that fills up
 * during Set goes on through FlyFragment, whose callback shows the new fragment and may end in
 * CelebrateBoard.
 */
using DataMainServer.BoardsForWins;
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// The way to a group's board: a row of checkmarks for each room and the arena, and a fragment for each row that is full.
/// </summary>
public sealed partial class WinOnGroupToUnlockBoardUi : ZuvoBehaviour
{
    private const int Fragments = DiceFragmentsEarningAnim.Count;
    private const float InitialDelay = 0.35f, BetweenRows = 0.25f, AnimationTime = 0.25f, BeforeSeal = 1.4f;

    [Inject] private readonly BoardsForWinsHelper helper = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject(CollectablesServiceConstants.BoardsCollectablesId)] private readonly ICollectableManager boards = null!;
    /// <summary>
    /// Null when none is injected; TryTake then has nothing to close if the group can't be loaded.
    /// </summary>
    [Inject] private readonly IDialog? dialog = null;
    private BoardsForWinsHelper.Data? group;

    public required CollectableMenuItem BoardView { get; init; }

    public required DiceFragmentsEarningAnim FragmentsAnim { get; init; }

    /// <summary>One for each bet id, and a last one for the arena.</summary>
    public required IReadOnlyList<WinOnGroupToUnlockBoardRow> Rows { get; init; }

    public required ScaleInOutCustomCurve BoardUnlockedSeal { get; init; }

    /// <summary>Says what is to do, or that it is done.</summary>
    public Label? HintText { get; init; }

    public void SetWithCurrentProgress(int groupId)
    {
        if (!TryTake(groupId)) return;
        HintText?.Text = group!.AlreadyClaimedBoard
            ? LocText.ROOM_GRP_UNLOCKED_DIALOG_YOU_UNLOCKED_THE_BOARD_TXT
            : LocText.WIN_BETS_UNLOCK_BOARD;
        var progress = group!.ProgressInGroup;
        // A claimed board counts as whole, whatever the progress says.
        ShowBoard(group.AlreadyClaimedBoard ? Fragments : FragmentsOf(progress));
        // The last row starts at 0.35 + 3 * 0.25 = 1.1 seconds, so the seal, at 1.4, comes in
        // after it.
        if (BoardView.IsDisplayedAsUnlocked) RunAfter(BeforeSeal, () => BoardUnlockedSeal.FadeIn(0.65f));
        Display(progress, isAnimated: true, mayFly: false);
    }

    /// <param name="groupId">Whose board it is.</param>
    /// <param name="dataBefore">Stands at once.</param>
    /// <param name="dataAfter">Is added to it; a row that gets full lets its fragment fly.</param>
    public void Set(int groupId, ProgressInGroup? dataBefore, ProgressInGroup? dataAfter)
    {
        if (!TryTake(groupId)) return;
        dataAfter ??= group!.ProgressInGroup;
        HintText?.Text = LocText.BOARD_UNLOCK_PROGRESS;
        // The old state is set up first, unanimated, so that the second Display has only the new
        // wins to add and can tell which rows get full.
        ShowBoard(FragmentsOf(dataBefore ?? dataAfter));
        Display(dataBefore ?? dataAfter, isAnimated: false, mayFly: false);
        Display(dataAfter, isAnimated: true, mayFly: true);
        // This is for a board that is whole from the start; otherwise the flight's callback
        // celebrates.
        if (BoardView.IsDisplayedAsUnlocked) CelebrateBoard();
    }

    protected override void OnCreated() => BoardView.Clicked += _ =>
    {
        if (group is not null)
            dialogManager.CreateDialog<CollectablePreviewDialog>(CollectablePreviewDialog.Path)!.Set(group.SelectableBoard);
    };

    private bool TryTake(int groupId)
    {
        if (!helper.TryGetAllData(groupId, out group))
        {
            dialog?.CloseDialog();
            return false;
        }
        BoardUnlockedSeal.FadeOut(0);
        foreach (var (row, progress) in RowsOf(group.ProgressInGroup))
        {
            // A room or arena that the infos don't know gets no name, and Reset then hides its
            // row.
            string? name = row == Rows.Count - 1
                ? roomInfos.FindArenaInfo(groupId) is null ? null : LocText.ARENA_NOCAPS
                : roomInfos.FindBetOrVipRoomInfo(groupId, row) is { } room ? CoinFormats.Short(room.BetCoins) : null;
            Rows[row].Reset(name, progress?.RequiredWins ?? 0);
        }
        return true;
    }

    private IEnumerable<(int Row, ProgressInRoom? Progress)> RowsOf(ProgressInGroup progress) => Rows.Select((_, row) =>
        (row, row == Rows.Count - 1 ? progress.ProgressInArena : progress.ProgressInRoomByBetId?.GetValueOrDefault(row)));

    /// <summary>A row that the group doesn't have counts as full.</summary>
    private int FragmentsOf(ProgressInGroup progress) => RowsOf(progress).Count(static row => row.Progress.IsComplete());

    private void ShowBoard(int fragments)
    {
        // The tile takes the number still missing, not the number earned: 3 fragments leave 1.
        // FlyFragment turns it back the same way.
        BoardView.Set(group!.SelectableBoard, Fragments - fragments);
        BoardView.HideUnlockedFragments();
        FragmentsAnim.Show(fragments);
    }

    private void Display(ProgressInGroup progress, bool isAnimated, bool mayFly)
    {
        foreach (var (index, room) in RowsOf(progress))
        {
            // Skips rooms that are absent or ask for no wins; the index still counts them, so the
            // other rows keep their delays.
            if (room is not { RequiredWins: > 0 }) continue;
            var row = Rows[index];
            if (!isAnimated)
            {
                row.Check(room.WinsPlayerHasNow, seconds: 0);
                continue;
            }
            RunAfter(InitialDelay + (index * BetweenRows), () =>
            {
                // Must come before Check, which raises Checked: a row at 2 of 3 with 3 wins now
                // asks for its fragment's flight, while one that was full already does not.
                if (mayFly && room.IsComplete() && row.Checked < room.RequiredWins) FlyFragment(row);
                row.Check(room.WinsPlayerHasNow, AnimationTime);
            });
        }
    }

    private void FlyFragment(WinOnGroupToUnlockBoardRow from)
    {
        int before = Fragments - BoardView.CurrentCardsToUnlock;
        FragmentsAnim.Animate(before, fragmentsGained: 1, from.Rect, onParticleHit: () =>
        {
            // Sets the board first, as the test below reads what it shows.
            ShowBoard(before + 1);
            if (BoardView.IsDisplayedAsUnlocked) CelebrateBoard();
        });
    }

    private void CelebrateBoard()
    {
        HintText?.Text = Translator.T(LocKey.NEW_X_UNLOCKED, boards.Config?.Translated_CollectionItemName ?? "");
        BoardUnlockedSeal.FadeIn();
        LogUtil.Log($"Claimed board {group!.SelectableBoard.LocalizedName} for completing the bet group");
    }
}
