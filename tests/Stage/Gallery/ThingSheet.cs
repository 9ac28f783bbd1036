/*
 * Draws each thing in two sizes and each sign once, on one wall. Both lists are read by reflection
 * from the public static fields of Things and Signs, so a new field appears here without a change
 * to the sheet.
 */
using System.Reflection;
using Engine;
using Externals;

namespace Tests.Stage.Gallery;

/// <summary>All things, large and small, and all signs.</summary>
public static class ThingSheet
{
    public static SceneObject Build() => new ScreenObject("Things")
    {
        Fill = new(0),
        Components = [new PlasterWall { IsShaded = false }],
        Children = [.. Things(), .. Signs()],
    };

    private static IEnumerable<SceneObject> Things()
    {
        // The cast demands that each public static field of Things holds a Thing; one of another
        // type would throw here.
        var all = typeof(Things).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Select(field => (Thing)field.GetValue(null)!).ToArray();
        for (int i = 0; i < all.Length; i++)
        {
            // Twelve to a row: i = 13 gives x = 136 and y = 164. Three rows end at 412; a fourth
            // would start at 444 and run into the signs, which begin at 480.
            float x = 32 + (i % 12 * 104), y = 24 + (i / 12 * 140);
            yield return new ScreenObject("Large") { Box = (x, y, 92, 92), Components = [new ThingGraphic { Thing = all[i] }] };
            yield return new ScreenObject("Small")
            {
                Box = (x + 70, y + 86, 22, 22),
                Components = [new ThingGraphic { Thing = all[i], HasShadow = false }],
            };
        }
    }

    private static IEnumerable<SceneObject> Signs()
    {
        // Only constants count as signs, so other static fields are passed over before the cast to
        // string.
        var all = typeof(Signs).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => field.IsLiteral).Select(field => (string)field.GetValue(null)!).ToArray();
        for (int i = 0; i < all.Length; i++)
            yield return new ScreenObject("Sign")
            {
                Box = (32 + (i % 20 * 61), 480 + (i / 20 * 64), 32, 32),
                Components = [new SignGraphic { Sign = all[i] }],
            };
    }
}
