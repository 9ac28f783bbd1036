using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>One door of the calendar, with its number and the keys that it takes.</summary>
/// <param name="number">Counted from 1.</param>
public sealed class KeyEventDoorItem(int number) : Button
{
    public const float Width = AdventHouse.Width, Height = AdventHouse.Height + 34;

    private readonly AdventHouse house = new(number);
    private readonly GroupAlpha cost = new();
    private readonly ScreenObject[] keys =
    [
        .. Enumerable.Range(0, 3).Select(static _ => new ScreenObject("Key")
        {
            Components =
            [
                new ThingGraphic { Thing = Things.Key, HasShadow = false }, new LayoutElement { PreferredWidth = 24, PreferredHeight = 24 },
            ],
        }),
    ];

    private bool? wasOpen;

    public int Number => number;

    /// <summary>A door that was seen shut swings open.</summary>
    public void Show(bool isOpen, int keysCost, bool canUnlock)
    {
        foreach (var (index, key) in keys.Index()) key.Active = index < keysCost;
        cost.Alpha = isOpen ? 0 : canUnlock ? 1 : 0.6f;
        if (isOpen && wasOpen == false)
        {
            GameSounds.Named("DoorOpens").Play();
            Tweens.Value(0f, 1f, 0.6f, opening => house.Opening = opening).Ease(Ease.OutCubic).Delay(Theme.DialogOut).For(house);
        }
        else if (isOpen != wasOpen)
        {
            house.Opening = isOpen ? 1 : 0;
        }
        wasOpen = isOpen;
    }

    internal ScreenObject Build(float x, float y) => new($"Door{number}")
    {
        Box = (x, y, Width, Height), Components = [this],
        Children =
        [
            new ScreenObject("House") { Box = (0, 0, Width, AdventHouse.Height), Components = [house] },
            new ScreenObject("Number") { Box = (0, 37, Width, 28), Components = [Writing.Line($"{number}", Theme.Round(22), At.Center)] },
            new ScreenObject("Cost")
            {
                Place = (At.Bottom, 0, 0, 0, 30),
                Components =
                [
                    cost, new Painted { Draw = DrawTag }, new RowLayout { Padding = new(10, 0), Alignment = At.Center },
                    new SizeFitter { Width = FitMode.Preferred },
                ],
                Children = keys,
            },
        ],
    };

    protected override void OnCreated() => this.AddClickSound();

    private static void DrawTag(SKCanvas canvas, SKSize size)
    {
        using var tag = Shape.Round(SKRect.Create(size), size.Height / 2);
        canvas.Fill(tag, Paints.Navy);
    }
}
