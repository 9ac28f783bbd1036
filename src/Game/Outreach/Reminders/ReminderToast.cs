namespace Game;

/// <summary>What a phone would show as a notification, inside the game.</summary>
internal static class ReminderToast
{
    public static void Show(string? title, string? text, Action? onClick = null) =>
        InGameNotificationManagerSingleton.DisplayNotification($"{title} · {text}".Trim(' ', '·'), onClick: onClick);
}
