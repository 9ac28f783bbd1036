/*
 * Draws the game's buttons on one sheet: each kind in each mood, the words of each language, and a
 * range of sizes with focused and disabled examples. Build joins three generators whose boxes have
 * fixed coordinates, so a change of width or count in one can run into another.
 */
using Engine;
using Externals;

namespace Tests.Stage.Gallery;

public static class ButtonSheet
{
    public static SceneObject Build() => new ScreenObject("Buttons")
    {
        Fill = new(0),
        Components = [new PlasterWall { IsShaded = false }],
        Children = [.. States(), .. Languages(), .. Sizes()],
    };

    /// <summary>
    /// Each kind is a column and each mood a row, with gaps of 16 (150 + 16 = 166, 50 + 16 = 66).
    /// The enum value of the kind is the column number: kind 1 with the third mood stands at (190,
    /// 156).
    /// </summary>
    private static IEnumerable<SceneObject> States()
    {
        var moods = Enum.GetValues<ButtonMood>();
        foreach (var kind in Enum.GetValues<ButtonKind>())
        {
            for (int i = 0; i < moods.Length; i++)
                yield return Frozen(24 + ((int)kind * 166), 24 + (i * 66), 150, 50, kind, moods[i]);
        }
    }

    /// <summary>A button held in one state, whatever the pointer does.</summary>
    public static ScreenObject Frozen(float x, float y, float width, float height, ButtonKind kind, ButtonMood mood) => new(mood.ToString())
    {
        Box = (x, y, width, height),
        Components = [new ButtonFace { Kind = kind, Mood = mood }],
        Children =
        [
            new ScreenObject("Text")
            {
                // Only a pressed button gets its own text offset; in the other moods the text
                // fills the button.
                Fill = mood == ButtonMood.Pressed ? new(0, 3, 0, -3) : new(0),
                Components =
                [
                    new Label { Text = mood.ToString(), Style = Theme.Round(20, ButtonFace.InkOn(kind, mood)), Alignment = At.Center },
                ],
            },
        ],
    };

    /// <summary>
    /// One row per language, at the same height as the rows of moods. The three columns keep gaps
    /// of 16: 720 + 150 + 16 = 886, and 886 + 180 + 16 = 1082.
    /// </summary>
    private static IEnumerable<SceneObject> Languages()
    {
        for (int i = 0; i < Words.All.Length; i++)
        {
            var words = Words.All[i];
            float y = 24 + (i * 66);
            yield return new ScreenObject
            {
                Box = (720, y, 150, 50),
                Components = [new GlazedButton { Text = words.Play, Kind = ButtonKind.Lemon }],
            };
            yield return new ScreenObject
            {
                Box = (886, y, 180, 50),
                Components = [new GlazedButton { Text = words.Accept, Sign = Signs.Done, Kind = ButtonKind.Sea }],
            };
            yield return new ScreenObject
            {
                Box = (1082, y, 174, 50),
                Components = [new GlazedButton { Text = words.Name, Sign = Signs.Person }],
            };
        }
    }

    private static IEnumerable<SceneObject> Sizes()
    {
        // Signs and sizes are paired by index, so both lists need the same length.
        string[] signs = [Signs.Close, Signs.Mail, Signs.Gear, Signs.Undo, Signs.Done];
        float[] sizes = [36, 44, 56, 72, 92];
        float x = 24;
        for (int i = 0; i < sizes.Length; i++)
        {
            yield return new ScreenObject
            {
                Box = (x, 400, sizes[i], sizes[i]),
                Components = [new GlazedButton { Sign = signs[i], Kind = i == 4 ? ButtonKind.Lemon : ButtonKind.Plaster }],
            };
            x += sizes[i] + 24;
        }
        // The five sizes add up to 300 and their gaps to 120, so x is now 24 + 420 = 444. The
        // offsets below continue from there with gaps of 24: 164 + 24 = 188, and 188 + 236 + 24 =
        // 448.
        yield return new ScreenObject { Box = (x, 400, 164, 64), Components = [new GlazedButton { Text = "Leave" }] };
        yield return new ScreenObject
        {
            Box = (x + 188, 400, 236, 64),
            Components = [new GlazedButton { Text = "Rematch", Sign = Signs.Again, Kind = ButtonKind.Lemon }],
        };
        // The ring is added as a child, so it is seen without the button having to hold the focus.
        // Its Fill takes the button's Rise into account at one edge.
        yield return new ScreenObject
        {
            Box = (24, 540, 164, 50),
            Components = [new GlazedButton { Text = "Focused" }],
            Children = [new ScreenObject { Fill = new(0, 0, 0, -ButtonFace.Rise), Components = [new FocusRing()] }],
        };
        yield return new ScreenObject
        {
            Box = (212, 540, 50, 50),
            Components = [new GlazedButton { Sign = Signs.Chat }],
            Children = [new ScreenObject { Fill = new(0, 0, 0, -ButtonFace.Rise), Components = [new FocusRing()] }],
        };
        yield return new ScreenObject
        {
            Box = (x + 448, 400, 170, 42),
            Components = [new GlazedButton { Text = "Level 30", Sign = Signs.Lock, Interactable = false }],
        };
    }
}
