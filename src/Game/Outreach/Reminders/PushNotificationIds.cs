namespace Game;

/// <summary>Of the reminders. Scheduling one replaces that of the same id.</summary>
public static class PushNotificationIds
{
    public const int
        TEST_NOTIFICATION = 1,
        DAY_1_REMINDER = 2, DAY_2_REMINDER = 3, DAY_3_REMINDER = 4,
        HOURLY_BONUS_SPIN = 5, HOURLY_BONUS_READY = 6,
        QUEST_CLAIM_REMINDER = 7,
        UNCOMPLETE_TOURNAMENT_RANK = 8,
        SEASON_PASS_UNCOLLECTED_REWARDS_24h = 9,
        SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_72 = 10,
        SEASON_PASS_UNCOLLECTED_REWARDS_BEFORE_LAST_24 = 11,
        WELCOME_BONUS_REMINDER = 12;
}
