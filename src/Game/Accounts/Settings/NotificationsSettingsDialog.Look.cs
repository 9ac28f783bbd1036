using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class NotificationsSettingsDialog
{
    private readonly Switch privateMessage = new(), friendRequest = new(), fbFriendJoined = new(), friendOnline = new(),
        hourlyBonus = new(), comeBack = new(), clubClash = new();

    private readonly FadeInOut spinner = new() { DisableByDefault = false };

    public static ScreenObject Build()
    {
        var (dialog, choices) = (new DialogSimple(), new NotificationsSettingsDialog());
        var panel = Notice.Panel(
            "Notifications", 502,
            Notice.Crest(Things.Bell),
            Notice.Row(Notice.Title(LocText.NOTIFICATIONS_DIALOG_HEADER)),
            new ScreenObject("Switches")
            {
                Components = [new ColumnLayout { Spacing = 0, ExpandWidth = true }],
                Children =
                [
                    SwitchRow.Build(LocText.NOTIFICATIONS_PRIVATE_MESSAGES, Signs.Chat, choices.privateMessage),
                    SwitchRow.Build(LocText.NOTIFICATIONS_FRIEND_REQUESTS, Signs.AddPerson, choices.friendRequest),
                    SwitchRow.Build(LocText.NOTIFICATIONS_FB_FRIEND_JOINED, Signs.People, choices.fbFriendJoined),
                    SwitchRow.Build(LocText.NOTIFICATIONS_FRIEND_CAME_ONLINE, Signs.Person, choices.friendOnline),
                    SwitchRow.Build(LocText.NOTIFICATIONS_HOURLYBONUS_READY, Signs.Clock, choices.hourlyBonus),
                    SwitchRow.Build(LocText.NOTIFICATIONS_COME_BACK, Signs.Die, choices.comeBack),
                    SwitchRow.Build(LocText.NOTIFICATIONS_CLUB_CLASH, Signs.Flag, choices.clubClash),
                ],
            },
            new ScreenObject("Loading")
            {
                Place = (At.Center, 0, 0, 64, 64),
                Components = [new LayoutElement { Ignore = true }, new GroupAlpha(), choices.spinner, new Spinner()],
            },
            Notice.Close(dialog));
        panel.AddComponent(choices);
        return DialogScreen.Around(dialog, panel);
    }
}
