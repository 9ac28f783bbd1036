using Externals;

namespace Game;

/// <summary>What a phone would show as a notification, inside the game.</summary>
internal static class ReminderToast
{
    /// <summary>A click opens it and takes it away, so a second click opens nothing more.</summary>
    public static void Show(string? title, string? text, Action? onOpened = null)
    {
        string words = Join(title ?? "", text ?? "");
        InGameNotificationManagerSingleton.DisplayNotification(
            words, tag: words, onClick: onOpened is null ? null : Open, image: Things.Letter.ToPicture());

        void Open()
        {
            InGameNotificationManagerSingleton.HideNotificationTag(words);
            onOpened();
        }
    }

    /// <summary>A toast is one paragraph: a title that doesn't end by itself is set off by a dot.</summary>
    private static string Join(string title, string text) =>
        title.Length == 0 || text.Length == 0 ? title + text : Reading.Join(title, char.IsPunctuation(title[^1]) ? " " : " · ", text);
}
