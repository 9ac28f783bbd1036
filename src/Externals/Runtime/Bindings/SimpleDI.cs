/*
 * Keeps objects in lists by type, in the order in which types and bindings were added, and runs
 * their lifecycle in that order. Objects bound before Initialize wait for it to be injected; later
 * ones are injected within Bind. Lookups match the exact type and id, without searching base types
 * or interfaces.
 */
using Engine;

namespace Externals;

/// <summary>
/// A register of ready objects by type and id. A container fills what they ask for; the register then initialises, ticks
/// and disposes of them.
/// </summary>
public sealed class SimpleDI(Container container) : IInitializable, ITickable, IDisposable
{
    private readonly OrderedDictionary<Type, List<BindingInfo>> bindingsByType = [];
    private bool didContainerInitialize;

    public void Bind<T>(T bindingObject, string? bindingId = null, List<Type>? additionalTypes = null) where T : class
    {
        // Filed under the runtime type, not T: an object passed as an interface is found by that
        // interface only if additionalTypes lists it.
        Add(bindingObject.GetType(), bindingObject, bindingId);
        if (didContainerInitialize) container.Inject(bindingObject);
        foreach (var type in additionalTypes ?? []) Add(type, bindingObject, bindingId);
    }

    /// <summary>Null when nothing is bound under this type with this id.</summary>
    public object? Resolve(string? id, Type type) =>
        bindingsByType.GetValueOrDefault(type)?.Find(binding => binding.BindingId == id)?.BindingObject;

    public T? Resolve<T>(string? id = null) where T : class => Resolve(id, typeof(T)) as T;

    public T? TryResolve<T>(string? id = null) where T : class => Resolve<T>(id);

    /// <summary>
    /// Null, not an empty list, when the type was never bound.
    /// </summary>
    public List<T>? ResolveAll<T>() where T : class =>
        bindingsByType.GetValueOrDefault(typeof(T))?.ConvertAll(binding => (T)binding.BindingObject);

    public IEnumerable<(Type Type, BindingInfo Binding)> GetAllBindings() =>
        bindingsByType.SelectMany(entry => entry.Value.Select(binding => (entry.Key, binding)));

    public void Initialize()
    {
        didContainerInitialize = true;
        // A copy, because injecting or initialising may bind more objects, which would break the
        // enumeration. The flag is already set, so Bind injects those itself.
        foreach (var (_, binding) in GetAllBindings().ToArray())
        {
            container.Inject(binding.BindingObject);
            (binding.BindingObject as IInitializable)?.Initialize();
        }
    }

    public void Tick()
    {
        // By index, because an object may bind others.
        for (var i = 0; i < bindingsByType.Count; i++)
        {
            // New bindings go to the end, so one added to this list or a later one is still ticked
            // in this pass.
            var bindings = bindingsByType.GetAt(i).Value;
            for (var j = 0; j < bindings.Count; j++) (bindings[j].BindingObject as ITickable)?.Tick();
        }
    }

    public void Dispose()
    {
        foreach (var (_, binding) in GetAllBindings().ToArray()) (binding.BindingObject as IDisposable)?.Dispose();
    }

    private void Add(Type type, object bindingObject, string? bindingId)
    {
        if (!bindingsByType.TryGetValue(type, out var bindings)) bindingsByType.Add(type, bindings = []);
        // A null id counts as an id too: a second object of the same type without one throws.
        if (bindings.Exists(binding => binding.BindingId == bindingId))
            throw new InvalidOperationException($"Multiple use for id {bindingId} for binding of type {type.Name}");
        bindings.Add(new BindingInfo(bindingObject, bindingId));
    }

    public sealed record BindingInfo(object BindingObject, string? BindingId);
}
