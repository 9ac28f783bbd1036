using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Externals;

public static class SceneObjectExtensions
{
    /// <summary>An action for others to hold: it does nothing once the object is gone.</summary>
    public static Action SafeClosure(this SceneObject? thing, Action? action) => () =>
    {
        if (thing.Exists()) action?.Invoke();
    };

    public static bool IsDestroyed([NotNullWhen(false)] this Component? component) =>
        !component.Exists() || !component.SceneObject.Exists();

    public static bool IsDestroyed([NotNullWhen(false)] this SceneObject? thing) => !thing.Exists();

    /// <summary>The object's component of this type, added when there is none; null for an object that is gone.</summary>
    public static T? GetOrAddComponent<T>(this SceneObject? thing) where T : Component, new() =>
        thing.Exists() ? thing.GetComponent<T>() ?? thing.AddComponent<T>() : null;

    /// <summary>Puts the object and all below it on a layer.</summary>
    public static void SetLayerRecursively(this SceneObject thing, int layer)
    {
        thing.Layer = layer;
        foreach (var child in thing.Children) child.SetLayerRecursively(layer);
    }
}
