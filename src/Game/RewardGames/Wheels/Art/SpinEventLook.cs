using DataMainServer.GameEvents;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static DataMainServer.GameEvents.GameEventId;
using static Game.Paints;

namespace Game;

/// <summary>How one spin event shows itself: in its dialog, on its button, on its advert page and above the wheel.</summary>
/// <param name="Company">Stands beside the wheel.</param>
/// <param name="Stage">Where the wheel is set up.</param>
public sealed record SpinEventLook(
    GameEventId Event, SKColor Tone, Pattern Weather, Thing Emblem, Thing Company, Action<SKCanvas, SpinEventLook> Stage,
    Func<string> Title, Func<string> Sentence)
{
    public static readonly IReadOnlyList<SpinEventLook> All =
    [
        new(SPINOMANIA, Teal, Patterns.Bunting, Things.Star, Wares.Bowl, SpinStages.Sunrise,
            static () => LocText.SPIN_EVENT_FESTIVAL, static () => LocText.SPINOMANIA_DIALOG_SUBTITLE),
        new(SPINOMANIA_HALLOWEEN, Purple, Patterns.Web, Emblems.Pumpkin, Emblems.Ghost, SpinStages.Moonlight,
            static () => LocText.SPIN_EVENT_HALLOWEEN, static () => LocText.SPINOWEEN_DIALOG_SUBTITLE),
        new(SPINOMANIA_BLACK_FRIDAY, Slate, Patterns.Slant, Things.Gift, Wares.Jar, SpinStages.Quay,
            static () => LocText.SPIN_EVENT_BLACK_FRIDAY, static () => LocText.SPIN_EVENT_BLACK_FRIDAY_TEXT),
        new(SPINOMANIA_CHRISTMAS, Blue, Patterns.Snow, Emblems.Bauble, Emblems.Fir, SpinStages.Moonlight,
            static () => LocText.SPIN_EVENT_CHRISTMAS, static () => LocText.CHRISTMAS_SPINOMANIA_DIALOG_SUBTITLE),
        new(SPINNING_FRENZY, Magenta, Patterns.Dots, Things.Die, Emblems.Top, SpinStages.Sunrise, static () => LocText.SPIN_EVENT_FRENZY,
            static () => $"{LocText.SPINNING_FRENZY_DIALOG_SUBTITLE} {LocText.SPINNING_FRENZY_DIALOG_SUBTITLE_2}"),
        new(SPINSANITY, Green, Patterns.Harlequin, Emblems.FerrisWheel, Plates.Paid(5).Icon, SpinStages.Fair,
            static () => LocText.SPIN_EVENT_FAIR, static () => LocText.SPIN_EVENT_FAIR_TEXT),
        new(SPINSANITY_CAPPED, Theme.Aegean, Patterns.Meander, Emblems.Temple, Emblems.Column, SpinStages.Steps,
            static () => LocText.SPIN_EVENT_STAIRS, static () => LocText.SPIN_EVENT_STAIRS_TEXT),
        new(SPIN_MYSTERY, Navy, Patterns.Stars, Things.Mystery, Emblems.MagicLamp, SpinStages.Moonlight,
            static () => LocText.SPIN_EVENT_MYSTERY, static () => LocText.SPIN_EVENT_MYSTERY_TEXT),
        new(SPINOMANIA_WILD_SPINS, Pine, Patterns.Leaves, Emblems.Fox, Emblems.Palm, SpinStages.Quay,
            static () => LocText.SPIN_EVENT_WILD, static () => LocText.HUNT_FOR_THE_BIGGEST_REWARD),
        new(SPINOMANIA_TREASURE_WHEELS, Theme.SeaDeep, Patterns.Scales, Things.Crown, Wares.Chest, SpinStages.Quay,
            static () => LocText.SPIN_EVENT_TREASURE, static () => LocText.SPIN_WITH_KINGS),
        new(SPINOMANIA_WHEELS_ON_FIRE, Clay, Patterns.Zigzag, Emblems.Fire, Emblems.Fire, SpinStages.Sunrise,
            static () => LocText.SPIN_EVENT_FIRE, static () => LocText.WIN_HOTTEST_PRIZES),
    ];

    /// <summary>A plate in the event's colours.</summary>
    public Plate Wheel => field ??= new(
        [Tone.Shade(0.4f), Cream, Tone, Cream], Tone.Shade(0.4f), Yellow, pen => pen
            .Around(24, dot => dot.Disc(32, 3.2f, 1.3f, Tone.Shade(0.4f)).Disc(35.75f, 3.45f, 0.6f, White)))
    {
        Emblem = Emblem, Splendour = 1,
    };

    public string DialogPath => Event == SPINOMANIA ? SpinomaniaDialog.Path : $"{SpinomaniaDialog.Path}_{Event}";

    public static SpinEventLook Of(GameEventId id) => All.First(look => look.Event == id);

    /// <summary>A plate with the emblem before it.</summary>
    public Thing Badge(int tier) => new(pen => pen.Put(Plates.Paid(tier).Icon, 29, 29, 58).Put(Emblem, 44, 44, 40));

    public void PaintScene(SKCanvas canvas, SKSize size)
    {
        float scale = MathF.Max(size.Height / SpinStages.Height, size.Width / SpinStages.Seen);
        using var view = canvas.At((size.Width / 2) - (SpinStages.Middle * scale), size.Height - (SpinStages.Height * scale), scale);
        Stage(canvas, this);
    }
}
