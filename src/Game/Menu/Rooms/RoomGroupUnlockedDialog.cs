using Engine;
using Externals;

namespace Game;

/// <summary>Welcomes the player to a place whose first room he has reached, and shows its board.</summary>
public sealed partial class RoomGroupUnlockedDialog : ZuvoBehaviour
{
    public const string Path = "UI/RoomGroupUnlockedDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly BoardResourceMap boardResourceMap = null!;
    [Inject] private readonly BoardMiniatureLoader boardMiniatureLoader = null!;

    public required Label RoomNameText { get; init; }

    public required PanoramaCard View { get; init; }

    public required TableGraphic BoardPreview { get; init; }

    public required Button ContinueButton { get; init; }

    public int BetRoomGroup { get; private set; }

    public void SetBetRoomGroup(int group)
    {
        BetRoomGroup = group;
        RoomNameText.Text = RoomGroupName.Get(group);
        View.Panorama = Panorama.Of(group);
        BoardPreview.Miniature = boardMiniatureLoader.Get(boardResourceMap.GetBetRoomBoardId(group));
    }

    public void CloseBtn() => dialog.CloseDialog();

    protected override void OnStarted() => ContinueButton.Clicked += CloseBtn;
}
