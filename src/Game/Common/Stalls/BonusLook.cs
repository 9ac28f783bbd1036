using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Rows that the dialogs of bonuses and piggies have in common.</summary>
internal static class BonusLook
{
    public static ScreenObject Hero(ShowCase showCase, float height = 224) => Notice.View(showCase, height);

    public static Price Sum(Thing? thing = null, float letters = 36) =>
        new() { Thing = thing ?? Things.Coin, Style = Theme.Round(letters) };

    /// <summary>Side by side in the middle; what is switched off takes no room.</summary>
    public static ScreenObject Line(float height, params Component[] parts) => new("Line")
    {
        Components =
        [
            new RowLayout { Spacing = 16, Alignment = At.Center, ExpandHeight = true }, new LayoutElement { PreferredHeight = height },
        ],
        Children = [.. parts.Select(static part => new ScreenObject(part.GetType().Name) { Components = [part] })],
    };

    /// <summary>In the upper corner of a hero, opposite the way out.</summary>
    public static ScreenObject Clock(Countdown timer) => new("TimeLeft")
    {
        Place = (At.TopLeft, -6, -18, 128, 36),
        Components = [new Panel { Radius = 18 }],
        Children =
        [
            new ScreenObject("Sign") { Place = (At.Left, 10, 0, 20, 20), Components = [new SignGraphic { Sign = Signs.Clock }] },
            new ScreenObject("Time") { Fill = new(36, 0, 6, 0), Components = [Writing.Line("", Theme.Round(18, Theme.BloomDeep)), timer] },
        ],
    };

    /// <summary>They change sides with the language, as the way out does.</summary>
    public static ScreenObject With(this ScreenObject row, params ScreenObject[] parts)
    {
        foreach (var part in parts) part.Transform.SetParent(row.Transform, keepWorldPlace: false);
        row.AddComponent(new ReadingOrder());
        return row;
    }

    /// <summary>For the offer row: hours and minutes on its ribbon.</summary>
    public static (OfferButton Button, DateTimeTimer Timer) TimedButton(ThingGraphic picture, SKColor tone)
    {
        var button = new OfferButton { Picture = picture, Tone = tone };
        return (button, new DateTimeTimer { TimeLeftText = button.Caption, TimeFormat = "{0:00}:{1:00}" });
    }
}
