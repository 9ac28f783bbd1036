using Externals;

namespace Game;

/// <summary>
/// The parts of the game. Their services are created and initialised in this order, so a later one hears of the same news after an
/// earlier one.
/// </summary>
public static class Wings
{
    private static bool isRegistered;

    public static IReadOnlyList<Wing> All { get; } =
    [
        new ShellWing(),
        new AccountsWing(),
        new MenuWing(),
        new TableWing(),
        new OnlinePlayWing(),
        new SocialWing(),
        new RewardsWing(),
        new EventsWing(),
        new EconomyWing(),
        new CollectionsWing(),
        new CompetitionsWing(),
        new RewardGamesWing(),
        new ClubsWing(),
        new OutreachWing(),
        new TutorialWing(),
        new DeveloperToolsWing(),
    ];

    /// <summary>Makes everything known that is asked for by path. A process does it once, however many worlds it holds.</summary>
    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        WidgetResources.Register();
        foreach (var wing in All) wing.Register();
    }
}
