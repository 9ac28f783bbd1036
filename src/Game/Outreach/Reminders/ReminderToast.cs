using DataMainServer;
using Externals;

namespace Game;

/// <summary>What a phone would show as a notification, inside the game.</summary>
internal static class ReminderToast
{
    /// <summary>A click opens it and takes it away, so a second click opens nothing more.</summary>
    /// <param name="title">Before the text.</param>
    /// <param name="text">None when the title says it all.</param>
    /// <param name="onOpened">Otherwise a click only sends it away.</param>
    /// <param name="isOfOthers">They have caused it: it leaves the board in sight, as what they do now does.</param>
    /// <param name="writer">Of the text, whose name is the title: it is shown as his, or it could pass for a word of the game's own.</param>
    public static void Show(string? title, string? text, Action? onOpened = null, bool isOfOthers = false, UserRep? writer = null)
    {
        string words = writer is not null && text is not null ? Reading.Quote(title ?? "", text) : Join(title ?? "", text ?? "");
        InGameNotificationManagerSingleton.DisplayNotification(
            words, tag: words, onClick: onOpened is null ? null : Open,
            notificationType: writer is null ? InGameNotificationType.NORMAL : InGameNotificationType.CHAT,
            image: writer is null ? Things.Letter.ToPicture() : null, extraData: writer,
            bundle: isOfOthers ? new ToastBundle(words, _ => words) : null);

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
