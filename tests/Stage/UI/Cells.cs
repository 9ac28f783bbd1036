using System.Text.RegularExpressions;
using Engine;
using Externals;
using SkiaSharp;

namespace Tests.Stage;

/// <summary>Parts of the library side by side, each above its name: sheets from which the next screen chooses.</summary>
internal static partial class Cells
{
    /// <summary>What two rows of small cells take of the screen.</summary>
    public static readonly SKRectI TwoRows = SKRectI.Create(1280, 360);

    /// <summary>Six in a row.</summary>
    public static SceneObject[] Small(params ScreenObject[] things) => Of(columns: 6, width: 210, height: 180, things);

    /// <summary>Three in a row, for what needs room.</summary>
    public static SceneObject[] Large(params ScreenObject[] things) => Of(columns: 3, width: 420, height: 235, things);

    /// <summary>In the middle of its cell, and named after the first part.</summary>
    public static ScreenObject Shown(Component behaviour, params Component[] beside) =>
        new(behaviour.GetType().Name) { Place = (At.Center, 0, 10, 110, 110), Components = [.. beside, behaviour] };

    /// <summary>The same with things that the part works on.</summary>
    public static ScreenObject Shown(Component behaviour, Component[] beside, params SceneObject[] children) =>
        new(behaviour.GetType().Name) { Place = (At.Center, 0, 10, 110, 110), Components = [.. beside, behaviour], Children = children };

    public static ThingGraphic Drawn(Thing thing) => new() { Thing = thing, HasShadow = false };

    private static SceneObject[] Of(int columns, int width, int height, ScreenObject[] things) =>
    [
        .. things.Select((thing, i) => new ScreenObject("Cell")
        {
            Box = (10 + (width * (i % columns)), height * (i / columns), width, height),
            Children =
            [
                thing,
                new ScreenObject("Name")
                {
                    Place = (At.Bottom, 0, 0, width - 10, 34), Components = [Writing.Lines(2, Words().Replace(thing.Name, "\u200B"), Theme.Note, At.Top)],
                },
            ],
        }),
    ];

    /// <summary>Where a long name may be broken.</summary>
    [GeneratedRegex("(?<=[a-z0-9])(?=[A-Z])|(?<=_)")]
    private static partial Regex Words();
}
