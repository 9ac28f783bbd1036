using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside the end dialog: the win has brought a heart, a candy cane or an egg.</summary>
internal static class FoundItemNotes
{
    private const float Height = 56, ShowDelay = GreatMoment.Breath, Stay = 4;

    public static void Register()
    {
        Add(EventTheme.Hearts, LocKey.EVENT_HEARTCOLLECTION_NOTIFICATION);
        Add(EventTheme.CandyCanes, LocKey.EVENT_CANDYCANE_NOTIFICATION);
        Add(EventTheme.Eggs, LocKey.EVENT_EASTEREGG_NOTIFICATION);
    }

    private static void Add(EventTheme theme, string textKey)
    {
        string path = $"UI/Events/GameEndEventNotifications/{theme.Kind}";
        Resources.Register(path, () => new Template<EventEarningNotification>(() => Build(theme, Translator.T(textKey))));
        Resources.Register(
            $"{GameEndEventNotification.Folder}/{theme.Kind}",
            () => new GameEndEventNotification(theme.Kind, new(path)) { ShowInNetworkWinDialog = true });
    }

    private static ScreenObject Build(EventTheme theme, string text)
    {
        var count = Writing.Line("", Theme.Round(21, theme.Tone.Shade(0.3f)), At.Center);
        var words = new Label { Text = text, Style = Theme.Caption, Alignment = At.Left, MaxLines = 2, BestFit = true };
        var note = new ScreenObject("Note")
        {
            Active = false, Place = (At.Center, 0, 0, GameEndSingleplayerLook.NotesWidth, Height), Components = [new Panel { Radius = Height / 2 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Item") { Place = (At.Left, 10, 0, 42, 42), Components = [new ThingGraphic { Thing = theme.Emblem }] },
                new ScreenObject("Words") { Fill = new(62, 4, 64, 4), Components = [words] },
                new ScreenObject("Count") { Place = (At.Right, -10, 0, 48, 36), Components = [count] },
            ],
        };
        return new ScreenObject("FoundItem")
        {
            Components =
            [
                new LayoutElement { PreferredHeight = Height },
                new EventEarningNotification
                {
                    GameEvent = theme.Kind, NotificationTransform = note.Rect, CandiesEarnedText = count, ShowDelay = ShowDelay,
                    Duration = Stay,
                },
            ],
            Children = [note],
        };
    }
}
