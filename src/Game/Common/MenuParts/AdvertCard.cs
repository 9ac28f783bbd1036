using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A page of the advert panel: a thing in a well of its colour, one short sentence, and what a tap does.</summary>
public sealed class AdvertCard() : MenuButton(Theme.PanelRadius)
{
    /// <summary>About 72 × 72: a <see cref="ThingGraphic"/> as a rule.</summary>
    public required Graphic Picture { get; init; }

    public SKColor Tone { get; init; } = Theme.Sea;

    /// <summary>Up to four short lines.</summary>
    public Label Headline { get; } = Writing.Lines(4, "", Theme.Strong(17));

    /// <summary>A word or a price.</summary>
    public Label Action { get; } = Writing.Line("", Theme.Round(16, Theme.SeaDeep));

    /// <summary>A page with a thing as its picture.</summary>
    public static ScreenObject Page(
        string name, Thing thing, SKColor tone, string headline, string action, Func<AdvertCard, Component> onTap)
    {
        var card = new AdvertCard
        {
            Picture = new ThingGraphic { Thing = thing }, Tone = tone, Headline = { Text = headline }, Action = { Text = action },
        };
        return new ScreenObject(name) { Components = [card, onTap(card)] };
    }

    protected override float Lifted => 1;

    protected override SceneObject[] Build() =>
    [
        new ScreenObject("Ground") { Fill = new(0), Components = [new Painted { Live = true }] },
        new ScreenObject("Well")
        {
            Place = (At.Left, 10, 6, 84, 94), Components = [new Well { Tone = Tone, IsArched = true, Radius = 14 }],
            Children = [new ScreenObject("Picture") { Fill = new(6, 18, 6, 8), Components = [Picture] }],
        },
        new ScreenObject("Headline") { Fill = new(104, 8, 8, 48), Components = [Headline] },
        new ScreenObject("Lure") { Place = (At.BottomLeft, 104, 22, 104, 26), Components = [Action] },
        new ScreenObject("On")
        {
            Place = (At.BottomRight, -10, 26, 18, 18), Components = [new SignGraphic { Sign = Signs.Right, Ink = Theme.SeaDeep }],
        },
    ];
}
