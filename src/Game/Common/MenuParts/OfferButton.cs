using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A small button of the offer row: a thing on a glazed plate, and below it a word or the time that is left.</summary>
public sealed class OfferButton() : MenuButton(Theme.WellRadius), ILayoutSource
{
    private const float Plate = 54;

    /// <summary>Its picture: a <see cref="ThingGraphic"/> as a rule.</summary>
    public required Graphic Picture { get; init; }

    public SKColor Tone { get; init; } = Theme.Sea;

    /// <summary>Up to seven letters or figures; a countdown can write into it. Without a text it has no ribbon either.</summary>
    public Label Caption { get; } = Writing.Line("", Theme.Strong(Theme.SmallestLetters, SKColors.White), At.Center);

    public Vector2 PreferredSize => MenuMeasures.Offer;

    protected override float Lifted => 1.07f;

    private ScreenObject Ribbon => field ??= new("Ribbon")
    {
        Place = (At.Bottom, 0, 0, MenuMeasures.Offer.X, 20), Components = [new Painted { Draw = PaintRibbon, Reach = 6 }],
        Children = [new ScreenObject("Caption") { Fill = new(1, -2), Components = [Caption] }],
    };

    protected override SceneObject[] Build() =>
    [
        new ScreenObject("Plate") { Place = (At.Top, 0, -2, Plate, Plate), Components = [new Painted { Draw = PaintPlate, Reach = 14 }] },
        new ScreenObject("Picture") { Place = (At.Top, 0, -5, 44, 44), Components = [Picture] },
        Ribbon,
    ];

    protected override void OnLateUpdated() => Ribbon.Active = Caption.Text.Length > 0;

    /// <summary>No wider than its words, so that neighbours keep apart.</summary>
    private void PaintRibbon(SKCanvas canvas, SKSize size)
    {
        float width = Math.Clamp(Writing.WidthOf(Caption.Text, Caption.Style) + 18, Plate - 8, size.Width);
        using var ribbon = Shape.Round(Shape.Box((size.Width - width) / 2, 0, width, size.Height), size.Height / 2);
        canvas.Drop(ribbon, 1.5f, 1.5f, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(ribbon, Theme.Ink);
    }

    private void PaintPlate(SKCanvas canvas, SKSize size)
    {
        using var rim = Shape.Oval(SKRect.Create(size));
        canvas.Drop(rim, 3, 3, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(rim, SKColors.White, Theme.PlasterLow);
        using var glaze = Shape.Oval(SKRect.Create(size).Grow(-3));
        canvas.Fill(glaze, Tone.Tint(0.72f), Tone.Tint(0.45f));
        canvas.Hollow(glaze, 1.5f, 2, Theme.Shadow.Alpha(0.25f));
    }
}
