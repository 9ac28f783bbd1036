using System.Numerics;
using Engine;
using Externals;

namespace Tests.Stage;

/// <summary>Finds the labels on the screen that are cut off, tear a word, spill over, or are too small to read.</summary>
public static class TextFit
{
    /// <summary>A line may be a little taller than its box, which is made for its letters.</summary>
    private const float Tolerance = 8;

    /// <summary>What a player can read now.</summary>
    public static IEnumerable<Label> LabelsOf(World world) => world.FindAll<Label>().Where(label =>
        label.Shown.Length > 0 && label.SceneObject.GetComponentInParent<DebugConsole>() is null
        && world.Input.TryLocate(label.SceneObject, out _));

    public static IEnumerable<string> MisfitsOf(World world) =>
        from label in LabelsOf(world)
        let fault = FaultOf(label)
        where fault is not null
        select $"{fault}\t{PlaceOf(label.Transform)}\t{label.Rect.Width:0}x{label.Rect.Height:0}\t{label.Shown.ReplaceLineEndings(" ")}";

    /// <summary>Writes them into a file beside the picture.</summary>
    public static void Note(World world, string picture)
    {
        string file = Path.ChangeExtension(picture, ".misfits");
        string[] misfits = [.. MisfitsOf(world).Concat(Stage.WantedWindow is null ? [] : SmallOnesOf(world)).Distinct()];
        if (misfits.Length > 0) File.WriteAllLines(file, misfits);
        else File.Delete(file);
    }

    /// <summary>What a small window shrinks until it can't be read or pressed.</summary>
    /// <param name="world">Where it runs.</param>
    /// <param name="screen">Null for all that is seen.</param>
    public static IEnumerable<string> SmallOnesOf(World world, ScreenCanvas? screen = null)
    {
        const float letters = 11.5f, finger = 39.5f;
        foreach (var label in LabelsOf(world).Where(IsThere))
        {
            // What is turned has another width on the screen.
            float size = label.ShownSize * (label.SceneObject.GetComponentInParent<ScreenCanvas>() is { } canvas
                ? canvas.PixelsPerUnit * label.Transform.LossyScale.X / canvas.Transform.LossyScale.X
                : SizeOf(label.SceneObject).X / label.Rect.Width);
            if (size is > 0 and < letters) yield return $"tiny {size:0.0}\t{PlaceOf(label.Transform)}\t{label.Shown.ReplaceLineEndings(" ")}";
        }
        foreach (var button in world.FindAll<Selectable>().Where(IsThere))
        {
            if (button is ScrollBar || !button.IsUsable || !AutomatedTestingUtils.IsButtonClickable(button)) continue;
            var size = button.SceneObject.Children.Where(static part => part.Name == nameof(FingerRoom)).Select(SizeOf)
                .Aggregate(SizeOf(button.SceneObject), Vector2.Max);
            if (MathF.Min(size.X, size.Y) < finger) yield return $"thin {size.X:0}x{size.Y:0}\t{PlaceOf(button.Transform)}";
        }

        bool IsThere(Component part) => screen is null || part.SceneObject.GetComponentInParent<ScreenCanvas>() == screen;

        Vector2 SizeOf(SceneObject part) => world.Input.TryLocate(part, out var box) ? box.Max - box.Min : default;
    }

    private static string? FaultOf(Label label) =>
        label.IsCut ? "cut" : label.TearsWords ? "torn" : label.Overflow > Tolerance ? "spills" : IsTooSmall(label) ? "small" : null;

    private static bool IsTooSmall(Label label) => label.ShownSize < MathF.Min(label.Style.Size, Theme.SmallestLetters) - 0.3f;

    private static string PlaceOf(Transform thing) => string.Join('/', AutomatedTestingUtils.ObjectPathStr(thing).Split('/').Skip(2));
}
