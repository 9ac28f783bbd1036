using System.Globalization;
using System.Reflection;

namespace Externals;

/// <summary>One thing in the developers' console: a button, a value that can be changed, or one that is only shown.</summary>
public sealed record ConsoleEntry(string Category, string Name)
{
    private const string NoCategory = "Other";

    public Action? Press { get; init; }

    public string? Shortcut { get; init; }

    public Type? ValueType { get; init; }

    public Func<object?>? Get { get; init; }

    public Action<object?>? Set { get; init; }

    /// <summary>The value as a developer reads and types it.</summary>
    public string Text => Convert.ToString(Get?.Invoke(), CultureInfo.InvariantCulture) ?? "";

    /// <summary>In the order in which they are written.</summary>
    public static IEnumerable<ConsoleEntry> AllOf(object page)
    {
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        var values = page.GetType().GetProperties(Own)
            .Select(property => (Place: property.GetMethod!.MetadataToken, Entry: Describe(property) with
            {
                ValueType = property.PropertyType,
                Get = () => Call(property.GetMethod!),
                Set = property.GetSetMethod() is { } setter ? value => Call(setter, value) : null,
            }));
        var buttons = page.GetType().GetMethods(Own)
            .Where(static method => !method.IsSpecialName && method.GetParameters().Length == 0)
            .Select(method => (Place: method.MetadataToken, Entry: Describe(method) with { Press = () => Call(method) }));
        return values.Concat(buttons).OrderBy(static member => member.Place).Select(static member => member.Entry);

        object? Call(MethodInfo method, params object?[] arguments) =>
            method.Invoke(page, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null);
    }

    /// <summary>False, and nothing changes, when the text is no value of this entry's kind.</summary>
    public bool TrySet(string text)
    {
        var culture = CultureInfo.InvariantCulture;
        object? value = Type.GetTypeCode(ValueType) switch
        {
            TypeCode.String => text,
            TypeCode.Int32 when int.TryParse(text, culture, out int whole) => whole,
            TypeCode.Single when float.TryParse(text, NumberStyles.Float, culture, out float real) && float.IsFinite(real) => real,
            _ => null,
        };
        if (value is not null) Set!(value);
        return value is not null;
    }

    private static ConsoleEntry Describe(MemberInfo member) => member.GetCustomAttribute<OptionAttribute>() is { } option
        ? new(option.Category, member.Name) { Shortcut = option.Shortcut }
        : new(NoCategory, member.Name);
}
