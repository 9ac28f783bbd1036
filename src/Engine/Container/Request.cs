/*
 * Describes one thing to inject: the contract to look up, its id, how many are wanted and whether
 * finding nothing is allowed. TypePlan builds requests through the Of overloads while it reads a
 * type, and keeps them. Container.TryAnswer later branches on Kind, using ToCollection for a
 * resolved list and MakeDeferred for a Lazy. A request holds no container, so one serves them all.
 */
using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>How many of a contract are wanted.</summary>
internal enum RequestKind { One, Deferred, All }

/// <summary>One thing that a constructor, member or method asks of the container.</summary>
internal sealed class Request
{
    /// <summary>
    /// Not thread-safe, while plans may be built on several threads, so IsNullable locks on it.
    /// </summary>
    private static readonly NullabilityInfoContext Nullability = new();
    private readonly Func<Container, Request, Type, object>? makeDeferred;

    private Request(Type type, object? id, bool isOptional, string name)
    {
        Declared = type;
        // An int? looks up int, while Declared keeps int? for matching handed arguments.
        Contract = Nullable.GetUnderlyingType(type) ?? type;
        Id = id;
        IsOptional = isOptional;
        Name = name;
        if (type.IsArray)
        {
            Kind = RequestKind.All;
            Contract = type.GetElementType()!;
        }
        else if (type.IsGenericType && type.GetGenericTypeDefinition() is var open)
        {
            if (open == typeof(Lazy<>)) Kind = RequestKind.Deferred;
            else if (open == typeof(List<>) || open == typeof(IReadOnlyList<>) || open == typeof(IEnumerable<>)) Kind = RequestKind.All;
            // A List of ITickable becomes All with the contract ITickable; a generic type not
            // named above stays One and is looked up whole.
            if (Kind != RequestKind.One) Contract = type.GetGenericArguments()[0];
        }
        if (Kind == RequestKind.Deferred)
        {
            // Contract is known only at run time, so Defer is closed over it once here; later
            // calls go through the delegate without reflection.
            makeDeferred = typeof(Request).GetMethod(nameof(Defer), BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(Contract).CreateDelegate<Func<Container, Request, Type, object>>();
        }
    }

    public Type Declared { get; }
    public Type Contract { get; }
    public object? Id { get; }
    public bool IsOptional { get; }
    public RequestKind Kind { get; }
    public string Name { get; }

    public static Request Of(ParameterInfo parameter)
    {
        bool optional = parameter.HasDefaultValue || IsNullable(parameter.ParameterType, () => Nullability.Create(parameter).WriteState);
        return new Request(parameter.ParameterType, parameter.GetCustomAttribute<InjectAttribute>()?.Id, optional, parameter.Name ?? "?");
    }

    public static Request Of(FieldInfo field) => new(field.FieldType, field.GetCustomAttribute<InjectAttribute>()!.Id,
        IsNullable(field.FieldType, () => Nullability.Create(field).WriteState), field.Name);

    public static Request Of(PropertyInfo property) => new(property.PropertyType, property.GetCustomAttribute<InjectAttribute>()!.Id,
        IsNullable(property.PropertyType, () => Nullability.Create(property).WriteState), property.Name);

    /// <summary>The instances as the kind of collection that was declared.</summary>
    public object ToCollection(List<object?> instances)
    {
        // Arrays are tested first because GetGenericTypeDefinition throws on them. The array made
        // below also satisfies IReadOnlyList and IEnumerable.
        if (!Declared.IsArray && Declared.GetGenericTypeDefinition() == typeof(List<>))
        {
            var list = (IList)Activator.CreateInstance(Declared, instances.Count)!;
            foreach (var instance in instances) list.Add(instance);
            return list;
        }
        var array = Array.CreateInstance(Contract, instances.Count);
        for (int i = 0; i < instances.Count; i++) array.SetValue(instances[i], i);
        return array;
    }

    public object MakeDeferred(Container container, Type client) => makeDeferred!(container, this, client);

    private static bool IsNullable(Type type, Func<NullabilityState> stateOfReference)
    {
        if (type.IsValueType) return Nullable.GetUnderlyingType(type) is not null;
        // The callers pass a lambda so that Nullability is read only inside this lock.
        lock (Nullability) return stateOfReference() == NullabilityState.Nullable;
    }

    /// <summary>
    /// Resolving waits for the first read of Value, which lets constructors refer to each other in
    /// a cycle; a missing binding also shows only then.
    /// </summary>
    private static object Defer<T>(Container container, Request request, Type client) =>
        new Lazy<T>(() => (T)container.Resolve(request.Contract, request.Id, client)!, isThreadSafe: false);
}
