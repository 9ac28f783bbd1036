namespace Engine;

/// <summary>The 32 layers by name. A name gets the next free number when it is first asked for.</summary>
public static class LayerNames
{
    public const int Count = 32;

    private static readonly List<string> Names = ["Default"];

    public static int Index(string name)
    {
        int index = Names.IndexOf(name);
        if (index >= 0) return index;
        if (Names.Count == Count) throw new InvalidOperationException($"All {Count} layers have a name; \"{name}\" finds no place.");
        Names.Add(name);
        return Names.Count - 1;
    }

    public static string Name(int index) => index >= 0 && index < Names.Count ? Names[index] : "";

    /// <summary>The bits of these layers, as cameras take them.</summary>
    public static uint Mask(params ReadOnlySpan<string> names)
    {
        uint mask = 0;
        foreach (var name in names) mask |= 1u << Index(name);
        return mask;
    }
}
