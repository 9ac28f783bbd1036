using Engine;

namespace Externals;

/// <summary>Finds or makes the one component of a type, on an object that survives changes of scene.</summary>
internal static class SingletonObject
{
    public static T FindOrMake<T>() where T : Component, new()
    {
        var world = World.Current;
        if (!world.IsMainThread) throw new InvalidOperationException($"The first use of {typeof(T).Name} belongs to the main thread.");
        var instance = world.Find<T>();
        if (instance is null)
        {
            // Put into the tree before it gets its component: what its first callbacks start needs a running object.
            var home = new SceneObject(typeof(T).Name);
            home.Transform.SetParent(world.KeptRoot.Transform, keepWorldPlace: false);
            return home.AddComponent<T>();
        }
        if (instance.SceneObject.Parent != world.KeptRoot) instance.SceneObject.KeepAcrossScenes();
        return instance;
    }
}
