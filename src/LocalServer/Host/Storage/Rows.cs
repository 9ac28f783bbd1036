using System.Globalization;
using System.Reflection;
using Microsoft.Data.Sqlite;
using WireRecords;

namespace LocalServer;

/// <summary>
/// Between values and columns. Numbers, texts and bytes are themselves; flags and enumerations are integers, dates UTC ticks, wire
/// records their bytes. A row is one such value, or a tuple or record whose constructor takes the columns in their order.
/// </summary>
internal static class Rows
{
    public static object ToColumn(object? value) => value switch
    {
        null => DBNull.Value,
        DateTime date => date.Ticks,
        Enum member => NumberOf(member),
        TBase record => record.ToBytes(),
        _ => value,
    };

    public static T Read<T>(SqliteDataReader row)
    {
        if (Shape<T>.Constructor is not { } constructor)
            return FromColumn(row.GetValue(0), Shape<T>.Row) is { } value ? (T)value : default!;
        var values = new object?[Shape<T>.Columns.Length];
        for (int i = 0; i < values.Length; i++) values[i] = FromColumn(row.GetValue(i), Shape<T>.Columns[i]);
        return (T)constructor.Invoke(values.AsSpan());
    }

    /// <summary>Those of the wire's own enums stand in its schema.</summary>
    private static long NumberOf(Enum member)
    {
        var type = member.GetType();
        if (type.Assembly != typeof(TBase).Assembly) _ = Documents.NameOf(type);
        return Convert.ToInt64(member, CultureInfo.InvariantCulture);
    }

    private static object? FromColumn(object column, Type type) => column switch
    {
        DBNull => null,
        _ when column.GetType() == type => column,
        long ticks when type == typeof(DateTime) => new DateTime(ticks, DateTimeKind.Utc),
        long number when type.IsEnum => Enum.ToObject(type, number),
        byte[] bytes => Records.Read(type, bytes),
        _ => Convert.ChangeType(column, type, CultureInfo.InvariantCulture),
    };

    private static Type Plain(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    private static bool IsOneValue(Type type) =>
        Type.GetTypeCode(type) != TypeCode.Object || type == typeof(byte[]) || type.IsAssignableTo(typeof(TBase));

    private static class Shape<T>
    {
        public static readonly Type Row = Plain(typeof(T));
        public static readonly Type[] Columns;
        public static readonly ConstructorInvoker? Constructor;

        static Shape()
        {
            var constructor = IsOneValue(Row) ? null : Row.GetConstructors()[0];
            Columns = [.. constructor?.GetParameters().Select(parameter => Plain(parameter.ParameterType)) ?? []];
            if (constructor is not null) Constructor = ConstructorInvoker.Create(constructor);
        }
    }
}
