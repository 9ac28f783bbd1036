using DataMainServer.GameEvents;
using Engine;
using Externals;
using static DataMainServer.GameEvents.GameEventId;
using static Game.AdvertPanel.Prioryty;

namespace Game;

/// <summary>All that the advert panel may show, a line for each. Of equal priorities, the higher line wins.</summary>
public static class AdvertPages
{
    public static readonly IReadOnlyList<AdvertPanel.PriorityPage> All =
    [
        new(VERY_HIGH, static _ => ZuvoDebugCheck.IsDebugWeakCheck() && DebugPage is not null, static () => DebugPage!()),

        // The season's pass, signing in, the clash, packs, the table of honour.
        .. BattlePassAdvertPage.Pages,
        new(VERY_HIGH, static menu => menu.Resolve<EmailLoginInfoForAuthRepStorage>().CanLink, LoginWithFacebookPage.Build),
        new(MEDIUM, ClubClashPromoDialog.IsAdvertised, ClubClashPromoDialog.BuildAdvertPage),
        .. StarterPackManager.StarterPackItems.Select(
            static pack => new AdvertPanel.PriorityPage(VERY_HIGH, StarterPackPage.IsPromoted(pack), () => StarterPackPage.Build(pack))),
        new(HIGH, During(VIP_MIRVENS), EventAdverts.Vip),

        // Rooms of the season.
        new(MEDIUM, During(SUMMER_ROOM_1), SeasonalPages.Summer),
        new(MEDIUM, During(SUMMER_ROOM_DYNAMICBET_1), SeasonalPages.HighSummer),
        new(MEDIUM, During(SPRING_ROOM_DYNAMICBET_1), SeasonalPages.Spring),
        new(MEDIUM, During(WINTER_ROOM_DYNAMICBET_1), SeasonalPages.Winter),
        new(MEDIUM, During(HALLOWEEN), SeasonalPages.Halloween),
        new(MEDIUM, During(AUTUMN_ROOM_DYNAMICBET_1), SeasonalPages.Autumn),

        // Other events, piggies and wheels.
        new(MEDIUM, During(CHRISTMAS_CANDYCANE_COLLECTION), EventAdverts.CandyCanes),
        new(MEDIUM, During(VALENTINES_HEART_COLLECTION), EventAdverts.Hearts),
        new(MEDIUM, During(ADVENT_CALENDAR), EventAdverts.Advent),
        .. PremiumPiggyTiers.All.Select(PiggyPages.Premium),
        .. new[] { SPINNING_FRENZY, SPINOMANIA_TREASURE_WHEELS, SPINOMANIA_WILD_SPINS, SPINOMANIA_WHEELS_ON_FIRE }.Select(WheelSteps.Page),
        .. new[] { SPINSANITY, SPINSANITY_CAPPED, SPINOMANIA, SPIN_MYSTERY }.Select(WheelSteps.Page),
        PiggyPages.SecretPrize(),
        new(VERY_HIGH, During(SCRATCH_CARD), ScratchCardButton.BuildPage),
        new(VERY_HIGH, During(DICE_MADNESS_COLLECTION), EventAdverts.DiceMadness),
        new(VERY_HIGH, During(LUCKY_SEVEN_COLLECTION), EventAdverts.LuckySeven),
        new(VERY_HIGH, During(DOUBLE_BLAST_COLLECTION), EventAdverts.DoubleBlast),

        // What is always there.
        new(HIGH, static menu => menu.Resolve<LocalStatsService>().AppStartCount % 3 == 0, FriendInvitePage.Build),
        new(MEDIUM, static menu => menu.Resolve<ICollectableManager>("Dice").IsFeatureActive, CollectionsDialog.ShowDicePage),
        new(LOW, static menu => menu.Resolve<MainMenuUI>().AreTournamentsUnlocked(), PlayTournamentPage.Build),
        new(LOW, PlayArenaPage.IsOpen, PlayArenaPage.Build),
    ];

    /// <summary>A developer may set one, to see a page out of its time.</summary>
    public static Func<ScreenObject>? DebugPage { get; set; }

    private static Func<Container, bool> During(GameEventId id) => menu => menu.Resolve<GameEventsManager>().IsEventActive(id);
}
