using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Finds, among things that each have a reach of their own, the one nearest to a line of sight. All distances are squared.</summary>
public sealed class GameTileSelectionUtil<T>(int capacity)
{
    private readonly List<(Vector3 Position, float MaxDistanceSq, T Obj)> items = new(capacity);

    public void Clear() => items.Clear();

    public void AddPosition(Vector3 position, T obj, float maxDistanceSq) => items.Add((position, maxDistanceSq, obj));

    public T? GetClosestToRay(Ray ray, out float distanceSq) => GetClosestToRayFilter(ray, out distanceSq, static (_, _) => true);

    public T? GetClosestToRayFilter(Ray ray, out float distanceSq, Func<T, float, bool> fFilter)
    {
        GetClosestToRayFilter(ray, out var obj, out distanceSq, fFilter);
        return obj;
    }

    /// <param name="fFilter">Asked for what is within its reach, with its distance.</param>
    public bool GetClosestToRayFilter(Ray ray, out T? obj, out float distanceSq, Func<T, float, bool> fFilter)
    {
        bool isFound = false;
        (obj, distanceSq) = (default, 0);
        foreach (var item in items)
        {
            float distance = ray.PointDistanceSq(item.Position);
            if (distance >= item.MaxDistanceSq || !fFilter(item.Obj, distance) || (isFound && distance >= distanceSq)) continue;
            (isFound, obj, distanceSq) = (true, item.Obj, distance);
        }
        return isFound;
    }
}
