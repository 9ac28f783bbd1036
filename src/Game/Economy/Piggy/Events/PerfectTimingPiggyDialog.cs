/*
 * Supplies the terms of the perfect-timing piggy: FindOffer asks PerfectTimingPiggy whether the
 * offer runs, and returns its extra multiplier with the end time, or null when it does not.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A piggy that was left alone for long enough pays more.</summary>
public sealed class PerfectTimingPiggyDialog : ExtraPiggyDialog
{
    public const string Path = "UI/PiggyBank/PerfectTimingPiggyDialog";

    [Inject] private readonly PerfectTimingPiggy perfectTiming = null!;

    public static ScreenObject Build() =>
        new PerfectTimingPiggyDialog().Build("PerfectTimingPiggy", LocText.PIGGY_PERFECT_TIMING_TITLE, Theme.Leaf, "PerfectTiming");

    protected override (double Extra, DateTime End)? FindOffer()
    {
        if (!perfectTiming.ShouldShowOffer(out var end))
        {
            LogUtil.LogError("ShouldShowOffer false");
            return null;
        }
        // Reached only with an offer in hand, so a null result is not counted as shown.
        Analytics.Event("PerfectTimingOfferShown");
        return (PerfectTimingPiggy.ExtraMultiplier, end);
    }
}
