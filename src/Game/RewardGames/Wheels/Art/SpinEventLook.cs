using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static DataMainServer.GameEvents.GameEventId;
using static Game.Paints;

namespace Game;

/// <summary>How one spin event shows itself: in its dialog, on its button, on its advert page and above the wheel.</summary>
/// <param name="Company">Stands on both sides of the plate.</param>
public sealed record SpinEventLook(
    GameEventId Event, SKColor Tone, Pattern Weather, Thing Emblem, Thing Company, Func<string> Title, Func<string> Sentence)
{
    public static readonly IReadOnlyList<SpinEventLook> All =
    [
        new(SPINOMANIA, Teal, Patterns.Bunting, Things.Star, Wares.Bowl,
            static () => LocText.SPIN_EVENT_FESTIVAL, static () => LocText.SPINOMANIA_DIALOG_SUBTITLE),
        new(SPINOMANIA_HALLOWEEN, Purple, Patterns.Web, Emblems.Pumpkin, Emblems.Ghost,
            static () => LocText.SPIN_EVENT_HALLOWEEN, static () => LocText.SPINOWEEN_DIALOG_SUBTITLE),
        new(SPINOMANIA_BLACK_FRIDAY, Slate, Patterns.Slant, Things.Gift, Wares.Jar,
            static () => LocText.SPIN_EVENT_BLACK_FRIDAY, static () => LocText.SPIN_EVENT_BLACK_FRIDAY_TEXT),
        new(SPINOMANIA_CHRISTMAS, Blue, Patterns.Snow, Emblems.Bauble, Emblems.Fir,
            static () => LocText.SPIN_EVENT_CHRISTMAS, static () => LocText.CHRISTMAS_SPINOMANIA_DIALOG_SUBTITLE),
        new(SPINNING_FRENZY, Magenta, Patterns.Dots, Things.Die, Emblems.Top, static () => LocText.SPIN_EVENT_FRENZY,
            static () => $"{LocText.SPINNING_FRENZY_DIALOG_SUBTITLE} {LocText.SPINNING_FRENZY_DIALOG_SUBTITLE_2}"),
        new(SPINSANITY, Green, Patterns.Harlequin, Emblems.FerrisWheel, Plates.Paid(5).Icon,
            static () => LocText.SPIN_EVENT_FAIR, static () => LocText.SPIN_EVENT_FAIR_TEXT),
        new(SPINSANITY_CAPPED, Theme.Aegean, Patterns.Meander, Emblems.Temple, Emblems.Column,
            static () => LocText.SPIN_EVENT_STAIRS, static () => LocText.SPIN_EVENT_STAIRS_TEXT),
        new(SPIN_MYSTERY, Navy, Patterns.Stars, Things.Mystery, Emblems.MagicLamp,
            static () => LocText.SPIN_EVENT_MYSTERY, static () => LocText.SPIN_EVENT_MYSTERY_TEXT),
        new(SPINOMANIA_WILD_SPINS, Pine, Patterns.Leaves, Emblems.Fox, Emblems.Palm,
            static () => LocText.SPIN_EVENT_WILD, static () => LocText.HUNT_FOR_THE_BIGGEST_REWARD),
        new(SPINOMANIA_TREASURE_WHEELS, Theme.SeaDeep, Patterns.Scales, Things.Crown, Wares.Chest,
            static () => LocText.SPIN_EVENT_TREASURE, static () => LocText.SPIN_WITH_KINGS),
        new(SPINOMANIA_WHEELS_ON_FIRE, Clay, Patterns.Zigzag, Emblems.Fire, Emblems.Fire,
            static () => LocText.SPIN_EVENT_FIRE, static () => LocText.WIN_HOTTEST_PRIZES),
    ];

    public string DialogPath => Event == SPINOMANIA ? SpinomaniaDialog.Path : $"{SpinomaniaDialog.Path}_{Event}";

    public static SpinEventLook Of(GameEventId id) => All.First(look => look.Event == id);

    /// <summary>A plate with the emblem before it.</summary>
    public Thing Badge(int tier) => new(pen => pen.Put(Plates.Paid(tier).Icon, 29, 29, 58).Put(Emblem, 44, 44, 40));

    /// <summary>A plate in the event's colours rises like the sun behind a ledge.</summary>
    public void PaintScene(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2, floor = size.Height - 26;
        using var sky = Shape.Rectangle(SKRect.Create(size));
        canvas.Fill(sky, Tone.Shade(0.45f), Tone.Tint(0.3f));
        Weather.Paint(canvas, SKRect.Create(size), White.Alpha(0.16f), 2);
        using var halo = Shape.Star(middle, floor - 66, 208, 168, rays: 28);
        canvas.Fill(halo, Yellow.Tint(0.5f).Alpha(0.35f));
        var plate = new Plate([Tone.Shade(0.4f), Cream, Tone, Cream], Tone.Shade(0.4f), Yellow, pen => pen
            .Around(24, dot => dot.Disc(32, 3.2f, 1.3f, Tone.Shade(0.4f)).Disc(35.75f, 3.45f, 0.6f, White)))
        {
            Emblem = Emblem, Splendour = 1,
        };
        plate.Face(12).Paint(canvas, middle, floor - 66, 300);
        using var hub = Shape.Circle(middle, floor - 66, 62);
        canvas.Drop(hub, 4, 5, Theme.Shadow.Alpha(0.4f));
        canvas.Fill(hub, Tone.Tint(0.8f), Tone.Tint(0.55f));
        canvas.Line(hub, 5, Yellow);
        Emblem.Paint(canvas, middle, floor - 68, 92);

        using var ledge = Shape.Rectangle(new SKRect(0, floor, size.Width, size.Height));
        canvas.Fill(ledge, Theme.Plaster, Theme.Well);
        foreach (int side in (int[])[-1, 1])
        {
            Company.Paint(canvas, middle + (side * 222), floor - 46, 124);
            CoinPiles.Paint(canvas, middle + (side * 138), floor + 16, width: 52, coins: 5 + side);
        }
    }
}
