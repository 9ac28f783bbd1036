/*
 * Shows one group's place, board and progress, and turns the continue button into a way to the
 * next game while the board is unclaimed. SetBetRoomGroup fills the widgets and may lead through
 * OfferNextGame to Offer, which stores the click to replay in a field. The button's handler later
 * puts that click into the start sequence and closes the dialog. With nothing stored, it only
 * closes.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A place and its board: how far the player is with winning that, and the way to the next game that counts.</summary>
public sealed partial class RoomGroupUnlockedDialog : ZuvoBehaviour
{
    public const string Path = "UI/RoomGroupUnlockedDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly BoardResourceMap boardResourceMap = null!;
    [Inject] private readonly BoardMiniatureLoader boardMiniatureLoader = null!;
    [Inject] private readonly BoardsForWinsHelper boardsForWins = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly StartSequence? startSequence = null;
    [Inject] private readonly RoomPanel? roomPanel = null;
    /// <summary>
    /// Click of the proposed room or arena, kept until the continue button is pressed; null while
    /// no game has been offered.
    /// </summary>
    private Action? play;

    public required Label OccasionText { get; init; }

    public required Label RoomNameText { get; init; }

    public required PanoramaCard View { get; init; }

    public required TableGraphic BoardPreview { get; init; }

    public required WinOnGroupToUnlockBoardUi Progress { get; init; }

    /// <summary>Leads to a game while the board is to be won; otherwise it only closes.</summary>
    public required GlazedButton ContinueButton { get; init; }

    public int BetRoomGroup { get; private set; }

    /// <summary>For a place whose first room the player has just reached.</summary>
    public void Announce(int group)
    {
        SetBetRoomGroup(group);
        OccasionText.Text = LocText.ROOM_GROUP_UNLOCKED_TITLE;
    }

    public void SetBetRoomGroup(int group)
    {
        // Set before OfferNextGame runs, which reads the group from here.
        BetRoomGroup = group;
        RoomNameText.Text = RoomGroupName.Get(group);
        View.Panorama = Panorama.Of(group);
        BoardPreview.Miniature = boardMiniatureLoader.Get(boardResourceMap.GetBetRoomBoardId(group));
        Progress.SetWithCurrentProgress(group);
        if (boardsForWins.TryGetAllData(group, out var board) && !board.AlreadyClaimedBoard) OfferNextGame(board);
    }

    public void CloseBtn() => dialog.CloseDialog();

    protected override void OnStarted() => ContinueButton.Clicked += () =>
    {
        // Inserted at index 0 before closing, so that the game's click stands ahead of whatever
        // the sequence still holds. Without a StartSequence the press only closes.
        if (play is not null) startSequence?.InsertAction(0, play);
        CloseBtn();
    };

    private void OfferNextGame(BoardsForWinsHelper.Data board)
    {
        // Missing progress counts as an empty list, which leads to the arena branch just as
        // finished rooms do.
        var open = (board.ProgressInGroup.ProgressInRoomByBetId ?? []).Where(static room => !room.Value.IsComplete())
            .Select(static room => room.Key);
        // Takes the lowest bet id still incomplete: with 0 done and 1 and 3 open, room 1. If that
        // id has no room info, the arena is tried, not room 3.
        if (open.Order().Select(betId => roomInfos.FindBetOrVipRoomInfo(BetRoomGroup, betId)).FirstOrDefault() is { } room)
        {
            // A known room without a button ends here; the arena isn't tried instead.
            if (roomPanel?.FindRoom(BetRoomGroup, room.BetId) is not { } button) return;
            Offer(
                Translator.T(LocKey.PLAY_FOR_X_COINS_GROUP_UNLOCKED_DIALOG, GameUtil.FormatChips(room.BetCoins)), button.ClickFromCode,
                roomInfos.IsUnlockedByLevel(room), room.MinLevel, roomInfos.IsSensible(room));
        }
        else if (roomPanel?.FindArena(BetRoomGroup) is { RoomInfo: { } arena } button)
        {
            Offer(LocText.PLAY_ON_ARENA_BOARD_UNLOCKED_DIALOG, button.ClickFromCode, button.IsUnlocked, arena.MinLevel,
                roomInfos.IsModest(arena.EntryCoins));
        }
    }

    /// <param name="isProposed">Otherwise the stake is high for this player: he can have it, but it isn't what the dialog urges.</param>
    private void Offer(string text, Action click, bool isOpen, int level, bool isProposed)
    {
        ContinueButton.Kind = isProposed ? ButtonKind.Lemon : ButtonKind.Plaster;
        (play, ContinueButton.Interactable) = (click, isOpen);
        (ContinueButton.Text, ContinueButton.Sign) = isOpen ? (text, "") : (Translator.T(LocKey.REQUIRED_ROOM_LEVEL, level), Signs.Lock);
    }
}
