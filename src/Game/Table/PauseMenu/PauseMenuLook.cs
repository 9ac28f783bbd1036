using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public static class PauseMenuLook
{
    private const float Width = 376, Side = 28;

    private const float BesideFriends = (Width - PauseMenuConversations.Width) / 2;

    public static ScreenObject Build(float depth)
    {
        var all = new GroupAlpha();
        var background = new Button { TakesFocus = false };
        var resume = new GlazedButton { Text = LocText.RESUME_BUTTON, Sign = Signs.Play, Kind = ButtonKind.Lemon };
        var resign = new GlazedButton { Text = LocText.RESIGN_BUTTON, Sign = Signs.Flag, Kind = ButtonKind.Terracotta };
        var leave = new GlazedButton { Text = LocText.LEAVE_BUTTON, Sign = Signs.Exit };
        var shop = new GlazedButton { Text = LocText.GAME_STORE_BUTTON };
        Switch effects = new(), ambience = new(), fullScreen = new(), emotes = new(), emoteSounds = new();
        SceneObject[] online =
        [
            SwitchRow.Build(LocText.SETTINGS_RECEIVE_EMOTICONS, Signs.Smile, emotes,
                new PredefinedChatSettings { ReceiveToggle = emotes, SoundsToggle = emoteSounds }),
            SwitchRow.Build(LocText.SETTINGS_EMOTICON_SOUNDS, Signs.Chat, emoteSounds),
            Gap(12),
            Button("Shop", 56, shop),
            PauseMenuQuests.Build(),
        ];
        var menu = new ScreenObject("Menu")
        {
            Place = (At.Center, 0, 0, Width, 372),
            Components =
            [
                new Panel { Radius = Theme.DialogRadius },
                new ColumnLayout { Padding = new(Side, 28, Side, Side), Spacing = 0, ExpandWidth = true },
                new SizeFitter { Height = FitMode.Preferred },
            ],
            Children =
            [
                View(),
                SwitchRow.Build(LocText.SETTINGS_SFX, Signs.Sound, effects),
                SwitchRow.Build(LocText.SETTINGS_AMBIENCE_SFX, Signs.Waves, ambience),
                SwitchRow.Build(LocText.SETTINGS_FULLSCREEN, Signs.Expand, fullScreen,
                    new FullscreenToggle { Toggle = fullScreen }),
                .. online,
                Gap(16),
                Button("Resign", 64, resign),
                Button("Leave", 64, leave),
                Gap(20),
                Button("Resume", 72, resume),
            ],
        };
        var column = new ScreenObject("MenuColumn") { Place = (At.Center, 0, 0, Width, 0), Children = [menu] };
        var friends = PauseMenuConversations.Build(out var conversations);
        return new ScreenObject("PauseMenu")
        {
            Active = false,
            Components =
            [
                new ScreenCanvas { Depth = depth }, all, new FocusScope(), new ClosePauseMenuOnWon(),
                new PauseMenuPanel
                {
                    Columns = new(all, background, (menu.Rect, -1), (conversations.ListColumn, 1), (conversations.ConversationColumn, -1)),
                    MenuColumn = column.Rect, BesideFriends = BesideFriends, Conversations = conversations,
                    ResumeButton = resume, BackgroundResumeButton = background,
                    ResignButton = resign, LeaveButton = leave, SoundEffectsToggle = effects, AmbienceToggle = ambience,
                    ShopButton = shop, OnlyOnline = online,
                },
            ],
            Children = [new ScreenObject("Background") { Fill = new(0), Components = [new Backdrop(), background] }, column, friends],
        };
    }

    /// <summary>With it, the menu of an online game is as high as the friends' list beside it.</summary>
    private static ScreenObject View() => Notice.Room("View", 184, new ScreenObject("Harbour")
    {
        Fill = new(16 - Side, 16 - Side, 16 - Side, 14),
        Components = [new Harbour { Seen = Shape.Box(420, 166, 860, 340), Radius = Theme.PanelRadius }],
    });

    private static ScreenObject Button(string name, float height, GlazedButton button) =>
        new(name) { Components = [button, new LayoutElement { PreferredHeight = height }] };

    private static ScreenObject Gap(float height) => new("Gap") { Components = [new LayoutElement { PreferredHeight = height }] };
}
