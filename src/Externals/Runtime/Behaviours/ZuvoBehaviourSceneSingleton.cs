using Engine;

namespace Externals;

/// <summary>A component that stands once in a scene, and dies with it. It is never made by asking for it.</summary>
/// <typeparam name="T">The deriving type.</typeparam>
public abstract class ZuvoBehaviourSceneSingleton<T> : ZuvoBehaviour where T : ZuvoBehaviourSceneSingleton<T>
{
    private static T? instance;

    public static T? Instance => instance.OrNull();

    protected override void OnCreated()
    {
        if (instance.Exists())
            EngineLog.Error($"Scene contains more than one object with {typeof(T).Name} - {instance.Name} {Name}");
        instance = (T)this;
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
