using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>The rooms of the seasons: ordinary bet rooms, played on a board of the time of year.</summary>
public static class SeasonalPages
{
    /// <summary>Its page asks for no level, so it plays the room that is open to all.</summary>
    public static ScreenObject Summer() => AdvertCard.Page("SummerRoom", Emblems.Sandcastle, Theme.Sea, LocText.OFFER_SUMMER_ROOM, "",
        static card => new PlayBetRoomPage
        { Card = card, GroupId = 0, BetId = 0, BoardIdOverride = "Board_074", AnalyticsEventName = "SummerRoom" });

    public static ScreenObject HighSummer() =>
        Dynamic("HighSummerRoom", Emblems.Sunset, Theme.Lemon, LocText.OFFER_SUNSET_ROOM, "Board_078");

    public static ScreenObject Spring() => Dynamic("SpringRoom", Emblems.Blossom, Theme.Leaf, LocText.OFFER_SPRING_ROOM, "Board_097");

    public static ScreenObject Winter() => Dynamic("WinterRoom", Emblems.Snowman, Theme.Aegean, LocText.OFFER_WINTER_ROOM, "Board_095");

    public static ScreenObject Halloween() =>
        Dynamic("HalloweenRoom", Emblems.Pumpkin, Theme.Aegean, LocText.OFFER_HALLOWEEN_ROOM, "Board_083");

    public static ScreenObject Autumn() => SharedRandom.Range(0, 2) == 0
        ? Dynamic("AutumnRoom", Emblems.Maple, Theme.Lemon, LocText.OFFER_AUTUMN_ROOM, "Board_079")
        : Dynamic("AutumnRoom", Emblems.Apple, Theme.Leaf, LocText.OFFER_AUTUMN_ROOM, "Board_080");

    private static ScreenObject Dynamic(string name, Thing thing, SKColor tone, string headline, string board) => AdvertCard.Page(
        name, thing, tone, headline, "",
        card => new PlayBetRoomDynamicPage { Card = card, BoardIdOverride = board, AnalyticsEventName = name });
}
