/*
 * Supplies the piggy dialog with the extra share and the end time of an event's offer, for
 * whichever event TOffers stands for.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The piggy's dialog while an event's offer makes its break pay more.</summary>
public sealed class EventPiggyDialog<TOffers> : ExtraPiggyDialog where TOffers : class, IEventOffers
{
    [Inject] private readonly TOffers offers = null!;
    [Inject] private readonly GameEventsManager gameEventsManager = null!;

    public static ScreenObject Build(EventTheme theme) => new EventPiggyDialog<TOffers>()
        .Build($"{theme.Kind}_Piggy", theme.Name, theme.Tone, analyticsOfferName: "");

    /// <summary>
    /// Needs both the terms and a running event, else it logs and returns null. The end is built
    /// from UTC ticks and marked as UTC.
    /// </summary>
    protected override (double Extra, DateTime End)? FindOffer()
    {
        if (offers.Terms is { } terms && gameEventsManager.FindFirstActiveEvent(offers.Kind) is { } running)
            return (terms.PiggyExtra, new DateTime(running.EndTimestampUTC, DateTimeKind.Utc));
        LogUtil.LogError("_repStorage?.Data == null");
        return null;
    }
}
