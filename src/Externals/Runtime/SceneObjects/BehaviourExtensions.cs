using Engine;

namespace Externals;

public static class BehaviourExtensions
{
    /// <summary>
    /// The first component of this type, on the object or anywhere below it, whose own object carries the tag; inactive ones
    /// included.
    /// </summary>
    public static T? LookupWithTag<T>(this Component lookupRoot, LookupTag.Tags lookupTag) where T : Component
    {
        foreach (var found in lookupRoot.SceneObject.GetComponentsInChildren<T>(includeInactive: true))
        {
            if (found.GetComponent<LookupTag>()?.Tag == lookupTag) return found;
        }
        return null;
    }
}
