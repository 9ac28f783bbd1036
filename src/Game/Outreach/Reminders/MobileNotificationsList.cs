using Zuvo.Localization;

namespace Game;

public sealed record MobileNotification(string TitleLocalizationKey, string DescriptionLocalizationKey)
{
    public string Title => Translator.T(TitleLocalizationKey);

    public string Description => Translator.T(DescriptionLocalizationKey);
}

/// <summary>The words with which a player is called back.</summary>
public static class MobileNotificationsList
{
    public static readonly IReadOnlyList<MobileNotification> All =
    [
        new(LocKey.PUSHNOTIFICATION_TIMETOPLAY_TITLE_1, LocKey.PUSHNOTIFICATION_TIMETOPLAY_BODY_1),
        new(LocKey.PUSHNOTIFICATION_TIMETOPLAY_TITLE_2, LocKey.PUSHNOTIFICATION_TIMETOPLAY_BODY_2),
        new(LocKey.PUSHNOTIFICATION_TIMETOPLAY_TITLE_3, LocKey.PUSHNOTIFICATION_TIMETOPLAY_BODY_3),
    ];
}
