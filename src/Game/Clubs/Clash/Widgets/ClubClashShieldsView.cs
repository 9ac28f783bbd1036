/*
 * Draws a row of three overlapping shields with a count beside it; Build lays them out and Set
 * updates both.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>A club's shields: three places, and their number.</summary>
public sealed class ClubClashShieldsView : Component
{
    /// <summary>
    /// Step is smaller than Size, so neighbours overlap by 10, and the row ends at 2 * 26 + 36 =
    /// 88, just before the count at 92.
    /// </summary>
    private const float Size = 36, Step = 26, Spent = 0.22f;

    private readonly ThingGraphic[] shields = [.. Enumerable.Range(0, 3).Select(static _ => new ThingGraphic { Thing = Things.Shield })];
    private readonly Label shieldsText = Writing.Line("", Theme.Round(19));

    public int Count { get; private set; }

    public ScreenObject Build(float x, float y) => new("Shields")
    {
        Box = (x, y, 132, Size), Components = [this],
        Children =
        [
            .. shields.Select(static (shield, i) => new ScreenObject("Shield")
            {
                Box = (i * Step, 0, Size, Size), Components = [shield],
            }).Reverse(),
            new ScreenObject("Count") { Box = (92, 0, 40, Size), Components = [shieldsText] },
        ],
    };

    public void Set(int shieldCount)
    {
        (Count, shieldsText.Text) = (shieldCount, $"x{shieldCount}");
        // With 2 shields, places 0 and 1 are opaque and place 2 is faint; above 3, only the text
        // tells the number.
        foreach (var (place, shield) in shields.Index()) shield.Alpha = place < shieldCount ? 1 : Spent;
    }
}
