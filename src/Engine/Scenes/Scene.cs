namespace Engine;

/// <summary>What the player sees at a time: a tree of objects with services of its own. It is replaced as a whole.</summary>
public sealed class Scene
{
    internal Scene(string name, SceneObject root, Container container)
    {
        Name = name;
        Root = root;
        Container = container;
    }

    public string Name { get; }

    public SceneObject Root { get; }

    public Container Container { get; }
}
