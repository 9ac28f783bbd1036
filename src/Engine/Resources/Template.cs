namespace Engine;

/// <summary>A recipe for an object tree that is built more than once.</summary>
public abstract class Template
{
    /// <summary>Builds the tree, not yet part of any scene: nothing in it has run.</summary>
    public abstract SceneObject Build();
}

/// <summary>A recipe whose tree carries a component of type <typeparamref name="T"/>.</summary>
public sealed class Template<T>(Func<SceneObject> recipe) : Template where T : Component
{
    public override SceneObject Build() => recipe();

    /// <summary>Builds the tree and wakes it under a parent. What needs injection is created through a container instead.</summary>
    public T Create(Transform parent)
    {
        var root = Build();
        var component = root.GetComponentInChildren<T>(includeInactive: true)
            ?? throw new InvalidOperationException($"The template of {typeof(T).Name} built {root.Name} without one.");
        root.Transform.SetParent(parent, keepWorldPlace: false);
        return component;
    }
}
