/*
 * Puts an info button beside the rooms and keeps it in step with the page that the panel shows.
 * OnStarted subscribes to the page changes and sets the first page itself; SetGroupId keeps the
 * group and shows the button with its hint only for a page with rooms and a player of
 * RequiredLevel or more. A click opens the dialog for the group kept last.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The button beside the name of a page of rooms, which leads to the progress towards their board.</summary>
public sealed class ShowBoardsForWinsProgressDialog(GlazedButton button, SceneObject content) : Component
{
    /// <summary>
    /// Also the level from which BoardsForWinsInGamePopoutShower shows progress at the table.
    /// </summary>
    public const int RequiredLevel = 5;

    /// <summary>Twice as far as to the side of a narrow menu.</summary>
    private const float RoomBesideButton = 156;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly RoomPanel roomPanel = null!;
    private int groupId = -1;

    /// <summary>With the cloud that points it out once.</summary>
    public static ScreenObject Build()
    {
        var (button, cloud, hide) = (new GlazedButton { Sign = Signs.Info }, new FadeInOut(), new Button { TakesFocus = false });
        var content = new ScreenObject("BoardInfo") { Fill = new(3), Components = [button] }
            .InTallMenu(static (place, _) => place.Stretch());
        var hint = new ScreenObject("BoardHint")
        {
            Place = (At.Bottom, 0, 0, 0, 0),
            Components =
            [
                new PopupSpeechCloud
                {
                    SpeechCloud = cloud, HideCloudButtons = [hide, button], InitialDelay = 2, RequiredLvlToShow = RequiredLevel,
                },
            ],
            Children =
            [
                new ScreenObject("Cloud")
                {
                    Active = false, Place = (At.Top, 0, -16, 400, 46),
                    Components =
                    [
                        new SortingOverride { Order = 1 }, new GroupAlpha(), cloud,
                        new Bubble
                        {
                            Text = LocText.MAINMENU_ONETIME_POPUP_TAP_TO_SEE_PROGRESS_FOR_BOARD, MaxWidth = 400,
                            Ground = new SpeechBubbleGraphic { Tip = At.Top },
                        },
                        hide,
                    ],
                }.InNarrowMenu(static cloud => cloud.SceneObject.GetComponent<Bubble>()!.MaxWidth = RoomBesideButton),
            ],
        };
        // Only this inner object is switched on and off. The component sits on the outer one,
        // which this code leaves active, so that it can turn the inner one on again.
        var shown = new ScreenObject("Shown") { Active = false, Fill = new(0), Children = [content, hint] };
        return new ScreenObject("BoardsForWins")
        {
            Fill = new(0), Components = [new ShowBoardsForWinsProgressDialog(button, shown)], Children = [shown],
        };
    }

    /// <param name="group">Below 0 for a page without rooms.</param>
    public void SetGroupId(int group) =>
        (groupId, content.Active) = (group, group >= 0 && userRepStorage.UserRepData?.Level >= RequiredLevel);

    protected override void OnStarted()
    {
        // Reads the field at the click, so one handler serves whichever page is open.
        button.Clicked += () => dialogManager.CreateDialog<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Path)!.SetBetRoomGroup(groupId);
        // Groups start on page 1: page 0 gives -1 and hides the button, page 3 gives group 2.
        roomPanel.OnPageChange += page => SetGroupId(page - 1);
        SetGroupId(roomPanel.CurrentPage() - 1);
    }
}
