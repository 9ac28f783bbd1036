using System.Numerics;

namespace Externals;

/// <summary>A component whose enabled instances can be listed, in no order.</summary>
/// <typeparam name="T">The deriving type.</typeparam>
public abstract class ZuvoBehaviourList<T> : ZuvoBehaviour where T : ZuvoBehaviourList<T>
{
    private static readonly List<T> all = new(10);
    private static IReadOnlyList<T>? allRO;

    public static IReadOnlyList<T> All => allRO ??= all.AsReadOnly();

    public static IEnumerable<T> AllEnum => all;

    public static IEnumerable<T> GetNearby(Vector3 position, float distance) => GetNearbySq(position, distance * distance);

    /// <summary>Those whose squared distance is at most the given one.</summary>
    public static IEnumerable<T> GetNearbySq(Vector3 position, float distanceSq)
    {
        for (var i = 0; i < all.Count; i++)
        {
            if (Vector3.DistanceSquared(all[i].Transform.Position, position) <= distanceSq) yield return all[i];
        }
    }

    protected override void OnEnabled() => all.Add((T)this);

    protected override void OnDisabled() => all.RemoveFast((T)this);
}
