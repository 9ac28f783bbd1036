/*
 * Finds by reflection how a type is constructed and which of its members carry InjectAttribute,
 * and keeps one plan per type for the whole process. Container.Construct invokes the chosen
 * constructor with answers to Parameters; Container.Fill then sets the fields, sets the properties
 * and runs the methods, following the order of these lists.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What the container must know of a type to make and fill it; read once by reflection.</summary>
internal sealed class TypePlan
{
    private const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private static readonly ConcurrentDictionary<Type, TypePlan> Known = new();

    private TypePlan(Type type)
    {
        // Abstract classes and interfaces keep a null Constructor, on which Container.Construct
        // throws; marked members are still collected below.
        if (!type.IsAbstract && ChooseConstructor(type) is { } constructor)
        {
            Constructor = ConstructorInvoker.Create(constructor);
            Parameters = [.. constructor.GetParameters().Select(Request.Of)];
        }
        // For C derived from B derived from A, inserting each level at 0 leaves A, B, C.
        // DeclaredOnly keeps an inherited member from being listed again.
        for (var at = type; at is not null && at != typeof(object) && at != typeof(Component); at = at.BaseType)
        {
            // Base types come first, so that a derived method finds its inherited members filled.
            Fields.InsertRange(0, at.GetFields(OwnMembers).Where(IsMarked).Select(f => (f, Request.Of(f))));
            Properties.InsertRange(0, at.GetProperties(OwnMembers).Where(IsMarked).Select(p => (MethodInvoker.Create(SetterOf(p)), Request.Of(p))));
            Methods.InsertRange(0, at.GetMethods(OwnMembers).Where(IsMarked)
                .Select(m => (MethodInvoker.Create(m), m.GetParameters().Select(Request.Of).ToArray())));
        }
    }

    public ConstructorInvoker? Constructor { get; }
    public Request[] Parameters { get; } = [];
    public List<(FieldInfo Field, Request Request)> Fields { get; } = [];
    public List<(MethodInvoker Setter, Request Request)> Properties { get; } = [];
    public List<(MethodInvoker Method, Request[] Parameters)> Methods { get; } = [];

    public bool HasMembers => Fields.Count + Properties.Count + Methods.Count > 0;

    public static TypePlan Of(Type type) => Known.GetOrAdd(type, static t => new TypePlan(t));

    private static ConstructorInfo? ChooseConstructor(Type type)
    {
        var all = type.GetConstructors(BindingFlags.Instance | BindingFlags.Public);
        // Without a marked constructor the one with the most parameters wins; a type with no
        // public constructor gives null.
        return all.FirstOrDefault(IsMarked) ?? all.MaxBy(constructor => constructor.GetParameters().Length);
    }

    private static MethodInfo SetterOf(PropertyInfo property) => property.GetSetMethod(nonPublic: true)
        ?? throw new InvalidOperationException($"{property.DeclaringType!.Name}.{property.Name} has no setter to inject into.");

    /// <summary>
    /// Inherited marks don't count: an unmarked override would otherwise be listed beside its
    /// marked base method and, through virtual dispatch, run twice.
    /// </summary>
    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(InjectAttribute), inherit: false);
}
