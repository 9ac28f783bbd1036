/*
 * Finds by reflection which frame callbacks a type overrides, so that Lifecycle.Enable puts a
 * component only on the call lists it needs.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Which per-frame callbacks a component type really has, looked up once per type.</summary>
internal readonly record struct ComponentTraits(bool Updates, bool LateUpdates)
{
    private static readonly ConcurrentDictionary<Type, ComponentTraits> Known = new();

    public static ComponentTraits Of(Component component) => Known.GetOrAdd(component.GetType(), static type => new ComponentTraits(
        Overrides(type, nameof(Component.OnUpdated)),
        Overrides(type, nameof(Component.OnLateUpdated))));

    /// <summary>
    /// DeclaringType is the most derived class with an override, so one inherited from a class in
    /// between counts too.
    /// </summary>
    private static bool Overrides(Type type, string callback) =>
        type.GetMethod(callback, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
