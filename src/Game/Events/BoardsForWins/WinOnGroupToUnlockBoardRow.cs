/*
 * Shows one room's wins as checkmarks, with up to five places for them. Build makes a fixed set of
 * places, each holding one hidden checkmark of the same index; Reset chooses how many are seen and
 * clears them; Check then fills them in order, at once or one after another. Reset must come
 * before another room's progress, because Check only adds.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One room on the way to a board: its stake, and a place for a checkmark for each win that it asks for.</summary>
public sealed class WinOnGroupToUnlockBoardRow(Price costText, IReadOnlyList<ScreenObject> places, IReadOnlyList<ScreenObject> checkmarks)
    : Component
{
    private const int MostWins = 5;
    private const float BetweenCheckmarks = 0.08f, Size = 26;

    /// <summary>
    /// How many checkmarks are on, counted up as soon as Check is called, even while they still
    /// grow. WinOnGroupToUnlockBoardUi compares it with the required wins to see whether a row is
    /// getting full just now.
    /// </summary>
    public int Checked { get; private set; }

    public static ScreenObject Build(Thing thing, float height)
    {
        var cost = new Price { Thing = thing, Style = Theme.Round(17) };
        List<ScreenObject> checkmarks =
        [
            .. Enumerable.Range(0, MostWins).Select(static _ => new ScreenObject("Checkmark")
            {
                Active = false, Place = (At.Center, 0, 0, Size, Size), Rect = { Hub = At.Center }, Components = [EventLook.Tick()],
            }),
        ];
        var places = checkmarks.ConvertAll(static checkmark => new ScreenObject("Win")
        {
            Components = [new LayoutElement { MinWidth = 0, PreferredWidth = Size + 4, PreferredHeight = Size }],
            Children =
            [
                new ScreenObject("Empty")
                {
                    Place = (At.Center, 0, 0, Size - 4, Size - 4), Components = [new Well { Tone = Theme.InkSoft }],
                },
                checkmark,
            ],
        });
        var line = new RowLayout { Alignment = At.Right, ControlWidth = true, ControlHeight = true };
        return new ScreenObject("Room")
        {
            Components =
            [
                new WinOnGroupToUnlockBoardRow(cost, places, checkmarks), new LayoutElement { PreferredHeight = height },
                new ReadingOrder(),
            ],
            Children =
            [
                new ScreenObject("Cost") { Place = (At.Left, 0, 0, 90, 30), Components = [cost] },
                new ScreenObject("Wins") { Fill = new(72, 0, 0, 0), Components = [line, new ReadingOrder()], Children = [.. places] },
            ],
        };
    }

    /// <param name="cost">None hides the row.</param>
    /// <param name="requiredWins">So many places it shows.</param>
    public void Reset(string? cost, int requiredWins)
    {
        (SceneObject.Active, costText.Amount, Checked) = (cost is not null && requiredWins > 0, cost ?? "", 0);
        foreach (var (win, place) in places.Index()) (place.Active, checkmarks[win].Active) = (win < requiredWins, false);
    }

    /// <summary>Those that are checked already stay as they are.</summary>
    public void Check(int wins, float seconds)
    {
        // From 2 checked to 4 wins with 0.25 seconds, marks 2 and 3 come on with delays of 0 and
        // 0.08, each growing for 0.325. More wins than places stop at five, and fewer than Checked
        // change nothing.
        for (int first = Checked; Checked < Math.Min(wins, MostWins); Checked++)
        {
            var checkmark = checkmarks[Checked];
            // A tween left from an earlier Check would go on changing the scale that is set next.
            Tweens.Kill(checkmark.Rect);
            (checkmark.Active, checkmark.Rect.LocalScale) = (true, seconds > 0 ? Vector3.Zero : Vector3.One);
            if (seconds > 0) checkmark.Rect.ScaleTo(1, 1.3f * seconds).Ease(Ease.OutBack).Delay((Checked - first) * BetweenCheckmarks);
        }
    }
}
