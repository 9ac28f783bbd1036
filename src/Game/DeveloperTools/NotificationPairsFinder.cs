using Zuvo.Localization;

namespace Game;

/// <summary>Finds the titles and texts of all reminders by the names of their keys.</summary>
public static class NotificationPairsFinder
{
    private const string Title = "TITLE";

    public static List<(string TitleKey, string BodyKey)> FindNotificationPairs()
    {
        var keys = Constants.Of(typeof(LocKey)).Where(static key => key.Contains("PUSHNOTIFICATION", StringComparison.OrdinalIgnoreCase)).ToList();
        return
        [
            .. from title in keys
               let name = title.ToUpperInvariant()
               where name.Contains(Title)
               let body = keys.Find(key => key.ToUpperInvariant() is var other && (other == name.Replace(Title, "BODY") || other == name.Replace(Title, "TEXT")))
               where body is not null
               select (title, body),
        ];
    }
}
