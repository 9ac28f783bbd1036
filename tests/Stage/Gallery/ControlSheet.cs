/*
 * Builds a sheet with one column of input and status widgets per language, so that the same
 * controls can be compared with different texts. Build sets the columns side by side on a plaster
 * wall and asks Column for the contents of each. Column places its widgets by hand at fixed
 * coordinates, so a widget that grows needs the ones below it moved.
 */
using Engine;
using Externals;

namespace Tests.Stage.Gallery;

/// <summary>Everything that is switched, chosen, slid or written into.</summary>
public static class ControlSheet
{
    /// <summary>
    /// A call without arguments binds here and not to the params overload, because C# prefers the
    /// method that needs no expanded array.
    /// </summary>
    public static SceneObject Build() => Build(Words.English, Words.German, Words.LongName);

    /// <summary>
    /// Each entry gives one column, and an empty array gives the bare wall.
    /// </summary>
    public static SceneObject Build(params Words[] languages)
    {
        var columns = new List<SceneObject>();
        for (int i = 0; i < languages.Length; i++)
        {
            var words = languages[i];
            // Columns are 400 wide and 16 apart: they start at 24, 440 and 856, and the third ends
            // at 1256.
            columns.Add(new ScreenObject("Column")
            {
                Box = (24 + (i * 416), 24, 400, 672),
                Components = [new Panel()],
                Children = [.. Column(words)],
            });
        }
        return new ScreenObject("Controls")
        {
            Fill = new(0),
            Components = [new PlasterWall { IsShaded = false }, new ReadingOrder()],
            Children = columns,
        };
    }

    private static IEnumerable<SceneObject> Column(Words words)
    {
        // A new group for each call keeps the columns apart. The same instance has to be the
        // component of One and the Group of both its check boxes, so it is made before the tree.
        var group = new ToggleGroup();
        // The switches, the spinner and the badge line up by their middles: 96 + 16, 94 + 18 and
        // 99 + 13 all give 112. Names are not unique here, since Off is both a switch and a choice
        // box.
        return
        [
            new ScreenObject("Tabs")
            {
                Box = (24, 24, 352, 48),
                Components = [new Tabs { Names = [words.Friends, words.Club, words.World], Value = 0 }],
            },
            new ScreenObject("On") { Box = (24, 96, 56, 32), Components = [new Switch { IsOn = true }] },
            new ScreenObject("Off") { Box = (104, 96, 56, 32), Components = [new Switch()] },
            new ScreenObject("Fixed") { Box = (184, 96, 56, 32), Components = [new Switch { IsOn = true, Interactable = false }] },
            new ScreenObject("Chosen") { Box = (24, 148, 352, 40), Components = [new CheckBox { Text = words.Settings, IsOn = true }] },
            new ScreenObject("Free") { Box = (24, 192, 352, 40), Components = [new CheckBox { Text = words.Sentence }] },
            new ScreenObject("One")
            {
                Box = (24, 236, 352, 84),
                Components = [group],
                Children =
                [
                    new ScreenObject("Friends")
                    {
                        // Measured from One, not from the column: 40 high, a gap of 4 and another
                        // 40 fill its height of 84.
                        Box = (0, 0, 352, 40),
                        Components = [new CheckBox { Text = words.Friends, IsOn = true, Group = group }],
                    },
                    new ScreenObject("World")
                    {
                        Box = (0, 44, 352, 40),
                        Components = [new CheckBox { Text = words.World, Group = group, Interactable = false }],
                    },
                ],
            },
            new ScreenObject("Slider") { Box = (24, 336, 352, 32), Components = [new SlideBar { Value = 0.6f }] },
            new ScreenObject("Progress") { Box = (24, 384, 352, 16), Components = [new ProgressBar { FillAmount = 0.6f, Gained = 0.1f }] },
            new ScreenObject("Empty") { Box = (24, 420, 352, 48), Components = [new TextBox { Hint = words.Name }] },
            new ScreenObject("Written") { Box = (24, 480, 352, 48), Components = [new TextBox { Text = words.Name }] },
            new ScreenObject("Choice")
            {
                Box = (24, 544, 168, 48),
                Components = [new ChoiceBox { Options = [words.Friends, words.Club, words.World] }],
            },
            new ScreenObject("Off")
            {
                Box = (208, 544, 168, 48),
                Components = [new ChoiceBox { Options = [words.Settings], Interactable = false }],
            },
            new ScreenObject("Dots") { Box = (16, 616, 110, 22), Components = [new PageDots { Pages = 3, Page = 1 }] },
            new ScreenObject("Spinner") { Box = (268, 94, 36, 36), Components = [new Spinner()] },
            new ScreenObject("Badge") { Box = (334, 99, 26, 26), Components = [new Badge { Text = Badge.Count(128) }] },
            new ScreenObject("Bubble")
            {
                Place = (At.BottomRight, -24, 24, 100, 48),
                Components = [new Bubble { Text = words.Accept, MaxWidth = 280 }],
            },
        ];
    }
}
