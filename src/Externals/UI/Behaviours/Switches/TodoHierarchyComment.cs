using Engine;

namespace Externals;

/// <summary>A note on an object for whoever looks at the tree: what is still to be done here, and by whom.</summary>
public sealed class TodoHierarchyComment : Component
{
    /// <summary>Whoever wants to be asked adds himself.</summary>
    public enum TeamMember { NoneTagged = 0 }

    public string Comment { get; private set; } = "";

    public TeamMember TaggedPerson { get; init; }

    /// <summary>The screen can't go out to players like this.</summary>
    public bool IsCritial { get; init; }

    public void OverrideComment(string text) => Comment = text;

    public TeamMember GetTaggedPerson() => TaggedPerson;
}
