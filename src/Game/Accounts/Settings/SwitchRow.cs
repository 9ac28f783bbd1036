using Engine;
using Externals;

namespace Game;

/// <summary>A sign, some words and their switch, as a row of a column.</summary>
public static class SwitchRow
{
    private const float SignAndSwitch = 116;

    /// <summary>Of the size that the settings have.</summary>
    public static ScreenObject Build(string text, string sign, Switch toggle, params Component[] behaviours) =>
        Build(width: 432, height: 48, text, sign, toggle, behaviours);

    public static ScreenObject Build(
        float width, float height, string text, string sign, Switch toggle, params Component[] behaviours) => new("Row")
    {
        Components = [new LayoutElement { PreferredHeight = height }, new ReadingOrder(), .. behaviours],
        Children =
        [
            new ScreenObject("Sign")
            {
                Place = (At.Left, 0, 0, 28, 28), Components = [new SignGraphic { Sign = sign, TakesPointer = false }],
            },
            new ScreenObject("Switch")
            {
                Place = (At.Right, 0, 0, 56, 32), Components = [toggle],
                // The words belong to the switch: who presses them switches.
                Children =
                [
                    new ScreenObject("Text")
                    {
                        Place = (At.Right, -72, 0, width - SignAndSwitch, height), Components = [Writing.Line(text, Theme.Caption)],
                    },
                ],
            },
        ],
    };

    /// <summary>Shows a value without storing it again, and stores what the player makes of it.</summary>
    public static void Keeps(this Toggle toggle, bool value, Action<bool> store)
    {
        toggle.SetQuietly(value);
        toggle.ValueChanged += store;
    }
}
