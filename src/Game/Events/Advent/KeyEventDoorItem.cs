using Engine;
using Externals;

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
            Components = [new ThingGraphic { Thing = Things.Key }, new LayoutElement { PreferredWidth = 28, PreferredHeight = 28 }],
        }),
    ];

    private bool? wasOpen;

    public int Number => number;

    /// <summary>A door that was seen shut swings open.</summary>
    public void Show(bool isOpen, int keysCost, bool canUnlock)
    {
        foreach (var (index, key) in keys.Index()) key.Active = !isOpen && index < keysCost;
        cost.Alpha = canUnlock ? 1 : 0.5f;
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
                Box = (0, AdventHouse.Height + 3, Width, 28), Components = [cost, new RowLayout { Alignment = At.Center }], Children = keys,
            },
        ],
    };

    protected override void OnCreated() => this.AddClickSound();
}
