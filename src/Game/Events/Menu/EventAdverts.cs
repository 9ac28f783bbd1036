using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>The events' pages in the advert panel.</summary>
public static class EventAdverts
{
    public static ScreenObject CandyCanes() =>
        Page(EventTheme.CandyCanes, LocText.EVENT_WINTER_GENERAL_TOOLTIP, UniversalEvents.CandyCaneDialog);

    public static ScreenObject Hearts() => Page(EventTheme.Hearts, LocText.EVENT_HEARTCOLLECTION_ADVERT, UniversalEvents.HeartDialog);

    public static ScreenObject DiceMadness() =>
        Page(EventTheme.DiceMadness, LocText.DICE_MADNESS_TEXT_1, UniversalEvents.DiceMadnessDialog);

    public static ScreenObject LuckySeven() => Page(EventTheme.LuckySeven, LocText.LUCKY_SEVEN_ADVERT, UniversalEvents.LuckySevenDialog);

    public static ScreenObject DoubleBlast() =>
        Page(EventTheme.DoubleBlast, LocText.ROLL_DOUBLE_TO_GET_POINTS, UniversalEvents.DoubleBlastDialog);

    public static ScreenObject Vip() => Page(EventTheme.Vip, LocText.VIP_GAME_ROOM, VipMirvensDialog.Path, LocText.PLAY_NOW_TEXT);

    public static ScreenObject Advent() => Page(EventTheme.Advent, LocText.ADVENT_HEADLINE, KeyEventDialog.Path, LocText.OPEN_TEXT);

    private static ScreenObject Page(EventTheme theme, string headline, string dialog, string? action = null) => AdvertCard.Page(
        $"{theme.Kind}_Advert", theme.Emblem, theme.Tone, headline, action ?? LocText.REWARDS_TEXT, _ => new OpensDialog(dialog));
}
