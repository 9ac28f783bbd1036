using Engine;

namespace Externals;

/// <summary>A component of which there is always one: it is made when it is first asked for, and again when it is gone.</summary>
/// <typeparam name="T">The deriving type.</typeparam>
public abstract class BehaviourSingleton<T> : Component where T : BehaviourSingleton<T>, new()
{
    private static T? instance;

    public static T Instance => instance.Exists() ? instance : instance = SingletonObject.FindOrMake<T>();
}
