using System.Globalization;
using System.Reflection;
using SQLitePCL;
using WireRecords;
using static SQLitePCL.raw;

namespace LocalServer;

/// <summary>
/// Converts values to columns and back. Numbers, texts and bytes are themselves; flags and enumerations are integers, dates UTC ticks, wire
/// records their bytes. A row is one such value, or a tuple or record whose constructor takes the columns in their order.
/// </summary>
internal static class Rows
{
    /// <returns>What SQLite answers.</returns>
    public static int Bind(sqlite3_stmt statement, int place, object? value) => value switch
    {
        null => sqlite3_bind_null(statement, place),
        string text => sqlite3_bind_text(statement, place, text),
        byte[] bytes => sqlite3_bind_blob(statement, place, bytes),
        TBase record => sqlite3_bind_blob(statement, place, record.ToBytes()),
        DateTime date => sqlite3_bind_int64(statement, place, date.Ticks),
        Enum member => sqlite3_bind_int64(statement, place, NumberOf(member)),
        double or float => sqlite3_bind_double(statement, place, Convert.ToDouble(value, CultureInfo.InvariantCulture)),
        _ => sqlite3_bind_int64(statement, place, Convert.ToInt64(value, CultureInfo.InvariantCulture)),
    };

    /// <param name="row">A statement that stands at one.</param>
    public static T Read<T>(sqlite3_stmt row)
    {
        if (Shape<T>.Constructor is not { } constructor) return FromColumn(ColumnOf(row, 0), Shape<T>.Row) is { } value ? (T)value : default!;
        var values = new object?[Shape<T>.Columns.Length];
        for (int i = 0; i < values.Length; i++) values[i] = FromColumn(ColumnOf(row, i), Shape<T>.Columns[i]);
        return (T)constructor.Invoke(values.AsSpan());
    }

    private static object? ColumnOf(sqlite3_stmt row, int place) => sqlite3_column_type(row, place) switch
    {
        SQLITE_INTEGER => sqlite3_column_int64(row, place),
        SQLITE_FLOAT => sqlite3_column_double(row, place),
        SQLITE_TEXT => sqlite3_column_text(row, place).utf8_to_string(),
        SQLITE_BLOB => sqlite3_column_blob(row, place).ToArray(),
        _ => null,
    };

    /// <summary>The number under which a member is stored. Our own enums need a stored name, those of the wire have their numbers in its schema.</summary>
    private static long NumberOf(Enum member)
    {
        var type = member.GetType();
        if (type.Assembly != typeof(TBase).Assembly) _ = Documents.NameOf(type);
        return Convert.ToInt64(member, CultureInfo.InvariantCulture);
    }

    private static object? FromColumn(object? column, Type type) => column switch
    {
        null => null,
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
