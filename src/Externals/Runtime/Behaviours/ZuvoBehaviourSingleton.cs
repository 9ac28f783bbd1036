using Engine;

namespace Externals;

/// <summary>
/// A component of which there is one in the process, made when it is first asked for. Once destroyed, or once the program
/// quits, it is not made again: what comes late must bear that there is none.
/// </summary>
/// <typeparam name="T">The deriving type.</typeparam>
public abstract class ZuvoBehaviourSingleton<T> : ZuvoBehaviour where T : ZuvoBehaviourSingleton<T>, new()
{
    private static T? instance;
    private static World? worldOfDestroyed;

    public static T? Instance
    {
        get
        {
            if (!instanceDestroyed) InitializeInstance();
            return instance.OrNull();
        }
    }

    public static bool HasInstance => instance.Exists();

    // One world is one run of the program; tests go through many.
    private static bool instanceDestroyed => !World.IsRunning || World.Current == worldOfDestroyed;

    public static void InitializeInstance()
    {
        if (!instance.Exists()) instance = SingletonObject.FindOrMake<T>();
    }

    protected override void OnDestroyed()
    {
        if (instance != this) return;
        worldOfDestroyed = World;
        instance = null;
    }

    protected override void OnQuitting() => worldOfDestroyed = World;
}
