using Engine;
using Externals;

namespace Game;

/// <summary>A sign, some words and their switch, as a row of a column.</summary>
public static class SwitchRow
{
    private const float Height = 48, BesideSign = 42, BesideSwitch = 68;

    public static ScreenObject Build(string text, string sign, Switch toggle, params Component[] behaviours)
    {
        // The words belong to the switch: who presses them switches.
        var words = new ScreenObject("Text")
        {
            Place = (At.Right, -BesideSwitch, 0, 0, Height), Components = [Writing.Line(text, Theme.Strong(17))],
        };
        var row = new ScreenObject("Row")
        {
            Components = [new LayoutElement { PreferredHeight = Height }, new ReadingOrder(), .. behaviours],
            Children =
            [
                new ScreenObject("Sign")
                {
                    Place = (At.Left, 0, 0, 28, 28),
                    Components = [new SignGraphic { Sign = sign, Ink = Theme.SeaDeep, TakesPointer = false }],
                },
                new ScreenObject("Switch") { Place = (At.Right, 0, 0, 56, 32), Components = [toggle], Children = [words] },
            ],
        };
        row.Rect.Reshaped += () => words.Rect.Width = MathF.Max(0, row.Rect.Width - BesideSign - BesideSwitch);
        return row;
    }

    /// <summary>Shows a value without storing it again, and stores what the player makes of it.</summary>
    public static void Keeps(this Toggle toggle, bool value, Action<bool> store)
    {
        toggle.SetQuietly(value);
        toggle.ValueChanged += store;
    }
}
