using Engine;

namespace Externals;

/// <summary>A note on an object for whoever looks at the tree: who made it, and where it is to be changed.</summary>
public sealed class HierarchyComment : Component
{
    public string Comment { get; private set; } = "";

    public void OverrideComment(string text) => Comment = text;
}
