using Engine;

namespace Externals;

/// <summary>
/// Hands out objects of one kind and takes them back for the next who asks. Whoever gets one switches it on, places it and
/// fills it; whoever gives it back switches it off.
/// </summary>
public sealed class SceneObjectPool(IInstantiationStrategy instantiationStrategy)
{
    private readonly List<SceneObject> readyToBeReusedList = [], currentlyUsedList = [];

    /// <summary>The one that has waited longest, or a new one.</summary>
    public SceneObject? Get()
    {
        readyToBeReusedList.RemoveAll(static thing => !thing.Exists());
        SceneObject? next = readyToBeReusedList.FirstOrDefault();
        if (next is not null) readyToBeReusedList.RemoveAt(0);
        else next = instantiationStrategy.Instantiate();
        if (next is not null) currentlyUsedList.Add(next);
        return next;
    }

    /// <summary>Gives an object back; nothing happens with one that is not from here, or is back already.</summary>
    public void CleanUp(SceneObject thing)
    {
        if (thing.Exists() && currentlyUsedList.Remove(thing)) readyToBeReusedList.Add(thing);
    }

    /// <summary>Destroys them all, those in use included.</summary>
    public void CleanupAll()
    {
        foreach (var thing in readyToBeReusedList) thing.Destroy();
        foreach (var thing in currentlyUsedList) thing.Destroy();
        readyToBeReusedList.Clear();
        currentlyUsedList.Clear();
    }
}
