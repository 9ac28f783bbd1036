using Engine;

namespace Game;

/// <summary>Gives an object the name by which tours find it and let clicks through to it. It counts only on the very object that takes the click.</summary>
public sealed class TutorialFilterTag : Component
{
    public required string FilterTag { get; init; }

    public static void Put(Component on, string tag) => on.SceneObject.AddComponent(new TutorialFilterTag { FilterTag = tag });

    /// <summary>The object of that name in the running scene; one that is shown comes before one that isn't.</summary>
    public static SceneObject Find(string tag) =>
        World.Current.FindAll<TutorialFilterTag>(includeInactive: true).Where(found => found.FilterTag == tag)
            .MaxBy(static found => found.SceneObject.ActiveInHierarchy)?.SceneObject
        ?? throw new InvalidOperationException($"Nothing bears the tutorial tag \"{tag}\".");
}

public static class TutorialTagging
{
    /// <summary>For looks: the same object, which tours now find by this name.</summary>
    public static ScreenObject Tagged(this ScreenObject thing, string tag)
    {
        TutorialFilterTag.Put(thing.Transform, tag);
        return thing;
    }
}
