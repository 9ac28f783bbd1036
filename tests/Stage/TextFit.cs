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
        select $"{fault}\t{PlaceOf(label)}\t{label.Rect.Width:0}x{label.Rect.Height:0}\t{label.Shown.ReplaceLineEndings(" ")}";

    /// <summary>Writes them into a file beside the picture.</summary>
    public static void Note(World world, string picture)
    {
        string file = Path.ChangeExtension(picture, ".misfits");
        string[] misfits = [.. MisfitsOf(world).Distinct()];
        if (misfits.Length > 0) File.WriteAllLines(file, misfits);
        else File.Delete(file);
    }

    private static string? FaultOf(Label label) =>
        label.IsCut ? "cut" : label.TearsWords ? "torn" : label.Overflow > Tolerance ? "spills" : IsTooSmall(label) ? "small" : null;

    private static bool IsTooSmall(Label label) => label.ShownSize < MathF.Min(label.Style.Size, Theme.SmallestLetters) - 0.3f;

    private static string PlaceOf(Label label) => string.Join('/', AutomatedTestingUtils.ObjectPathStr(label.Transform).Split('/').Skip(2));
}
