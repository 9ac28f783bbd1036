/*
 * Builds the pause menu as a tree of objects that is switched off at first. The buttons and
 * switches are made before the tree, because the same instances are placed in it and handed to
 * PauseMenuPanel, which works with them. The sheet stacks the view, the two columns and the row of
 * buttons. PauseSheet gets the parts of the sheet, and the conversations with friends come from
 * PauseMenuConversations.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One sheet in the middle: the harbour, switches and quests side by side below it, and the ways on at its foot.</summary>
public static class PauseMenuLook
{
    /// <summary>
    /// Two columns and the gap take 334 + 28 + 334 = 696 units, or 752 with the padding at both
    /// sides.
    /// </summary>
    private const float Side = 28, Column = 334, Between = 28, ButtonHeight = 64;

    public static ScreenObject Build(float depth)
    {
        var (canvas, all) = (new ScreenCanvas { Depth = depth }, new GroupAlpha());
        // Shares an object with the backdrop and is the panel's BackgroundResumeButton, so a press
        // beside the sheet counts as well. It takes no focus, which leaves that to the buttons one
        // can see.
        var background = new Button { TakesFocus = false };
        var resume = new GlazedButton { Text = LocText.RESUME_BUTTON, Sign = Signs.Play, Kind = ButtonKind.Lemon };
        var resign = new GlazedButton { Text = LocText.RESIGN_BUTTON, Sign = Signs.Flag, Kind = ButtonKind.Terracotta };
        var leave = new GlazedButton { Text = LocText.LEAVE_BUTTON, Sign = Signs.Exit };
        var shop = new GlazedButton { Text = LocText.GAME_STORE_BUTTON };
        // Effects and ambience go to the panel below; the other three are handled by components in
        // their rows, FullscreenToggle and PredefinedChatSettings.
        Switch effects = new(), ambience = new(), fullScreen = new(), emotes = new(), emoteSounds = new();
        // These rows stand among the switches and are also given to the panel as OnlyOnline, so
        // both must hold the same objects. The settings component in the first row serves the
        // toggles of both.
        SceneObject[] online =
        [
            SwitchRow.Build(LocText.SETTINGS_RECEIVE_EMOTICONS, Signs.Smile, emotes,
                new PredefinedChatSettings { ReceiveToggle = emotes, SoundsToggle = emoteSounds }),
            SwitchRow.Build(LocText.SETTINGS_EMOTICON_SOUNDS, Signs.Chat, emoteSounds),
        ];
        var switches = new ScreenObject("Switches")
        {
            Components = [new ColumnLayout { Spacing = 0, ExpandWidth = true }, new LayoutElement { PreferredWidth = Column }],
            Children =
            [
                SwitchRow.Build(LocText.SETTINGS_SFX, Signs.Sound, effects),
                SwitchRow.Build(LocText.SETTINGS_AMBIENCE_SFX, Signs.Waves, ambience),
                SwitchRow.Build(LocText.SETTINGS_FULLSCREEN, Signs.Expand, fullScreen,
                    new FullscreenToggle { Toggle = fullScreen }),
                .. online,
            ],
        };
        // AddComponent gives back the component, so SceneObject leads from it to the quests again.
        var quests = PauseMenuQuests.Build().AddComponent(new LayoutElement { PreferredWidth = Column }).SceneObject;
        // Both are kept in locals because PauseSheet needs the objects themselves, for the shop
        // the one round the button.
        var (view, shopPlace) = (View(), Button("Shop", shop));
        var columns = new ScreenObject("Columns")
        {
            Components = [new RowLayout { Spacing = Between, Alignment = At.Top }, new ReadingOrder()], Children = [switches, quests],
        };
        // The width is set, but the height follows the content through SizeFitter, so 372 is only
        // a beginning.
        var menu = new ScreenObject("Menu")
        {
            Place = (At.Center, 0, 0, PauseSheet.Narrow, 372),
            Components =
            [
                new Panel { Radius = Theme.DialogRadius },
                new ColumnLayout { Padding = new(Side, 16, Side, Side), Spacing = 20, ExpandWidth = true },
                new SizeFitter { Height = FitMode.Preferred },
            ],
            Children =
            [
                view, columns,
                new ScreenObject("Buttons")
                {
                    Components = [new RowLayout { Spacing = Theme.BetweenPanels, Alignment = At.Center }, new ReadingOrder()],
                    Children = [Button("Resign", resign), Button("Leave", leave), shopPlace, Button("Resume", resume)],
                },
            ],
        };
        // A point without size in the middle of the screen. The menu is centred on it, and
        // PauseSheet is given the rects of both.
        var column = new ScreenObject("MenuColumn") { Place = (At.Center, 0, 0, 0, 0), Children = [menu] };
        var friends = PauseMenuConversations.Build(out var conversations);
        var alone = Alone();
        // Whoever opens the menu has to activate this root. ClosePauseMenuOnWon sits on it beside
        // the panel that it closes.
        return new ScreenObject("PauseMenu")
        {
            Active = false,
            Components =
            [
                canvas, all, new FocusScope(), new ClosePauseMenuOnWon(),
                new PauseMenuPanel
                {
                    Columns = new(all, (menu.Rect, -1), (conversations.ListColumn, 1), (conversations.ConversationColumn, -1)),
                    Sheet = new PauseSheet(canvas, menu.Rect, column.Rect, view, columns, quests, shopPlace, alone), Conversations = conversations,
                    ResumeButton = resume, BackgroundResumeButton = background,
                    ResignButton = resign, LeaveButton = leave, SoundEffectsToggle = effects, AmbienceToggle = ambience,
                    ShopButton = shop, OnlyOnline = online,
                },
            ],
            Children = [new ScreenObject("Background") { Fill = new(0), Components = [new Backdrop(), background] }, column, alone, friends],
        };
    }

    /// <summary>
    /// The fill is 16 - 28 = -12 at the left and right: the harbour reaches 12 units into the
    /// sheet's padding and ends 16 from its edge.
    /// </summary>
    private static ScreenObject View() => Notice.Room("View", 132, new ScreenObject("Harbour")
    {
        Fill = new(16 - Side, 0, 16 - Side, 0),
        Components = [new Harbour { Seen = Shape.Box(300, 190, 900, 250), Radius = Theme.PanelRadius, HasNearBoats = false }],
    });

    /// <summary>In place of a list of friends, as long as there are none.</summary>
    private static ScreenObject Alone() => new("NoFriends")
    {
        Active = false, Place = (At.Bottom, 0, Theme.ScreenMargin, PauseSheet.Wide, 56), Components = [new Panel { Radius = 28 }, new ReadingOrder()],
        Children =
        [
            new ScreenObject("Cups") { Place = (At.Left, 16, 2, 48, 48), Components = [new ThingGraphic { Thing = CafeArt.TwoCups }] },
            new ScreenObject("Words") { Fill = new(76, 0, 28, 0), Components = [Writing.Line(LocText.FRIENDLIST_IS_EMPTY, Theme.Body)] },
        ],
    };

    /// <summary>
    /// Four buttons ask for 4 × 300 = 1200 units before the gaps. With MinWidth 0 the row may make
    /// them narrower where the sheet has less room.
    /// </summary>
    private static ScreenObject Button(string name, GlazedButton button) =>
        new(name) { Components = [button, new LayoutElement { MinWidth = 0, PreferredWidth = 300, PreferredHeight = ButtonHeight }] };
}
