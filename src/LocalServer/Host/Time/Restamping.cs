using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;
using WireRecords;

namespace LocalServer;

/// <summary>
/// Corrects the stored times after the computer's clock was ahead and has been set right: all that lie in the future are drawn back by as much. What
/// has happened keeps its age, and what is still to come is as far away as before; a full hour stays one, because days, weeks and events begin with it.
/// The times are found in all columns, documents and records, so that no feature can forget its own. If the clock is set ahead again soon, it was right
/// before, and <see cref="TakeBack"/> restores what hasn't changed meanwhile.
/// </summary>
internal sealed partial class Restamping(Database db)
{
    /// <summary>Pictures and voices are larger than any record with a time in it.</summary>
    private const int LargestBytes = 100_000;

    /// <summary>What lies further ahead means "never".</summary>
    private static readonly TimeSpan Furthest = TimeSpan.FromDays(1000);

    /// <summary>If the clock has not been set again for so long, it is right.</summary>
    private static readonly TimeSpan InDoubt = TimeSpan.FromDays(1);

    private DateTime wrong, right;
    private long round, furthest;

    /// <summary>Whether times were drawn back lately, which a clock that is set ahead again would prove wrong.</summary>
    public bool IsInDoubt => db.Any($"SELECT 1 FROM sqlite_master WHERE name = 'drawn_stamps'");

    private TimeSpan Days => wrong.Date - right.Date;

    public void Draw(DateTime wrongTime, DateTime rightTime)
    {
        (wrong, right) = (wrongTime, rightTime);
        db.RunScript("""
            CREATE TABLE IF NOT EXISTS drawn_stamps (
                round INTEGER NOT NULL, place TEXT NOT NULL, id INTEGER NOT NULL, until INTEGER NOT NULL, was NOT NULL, now NOT NULL);
            CREATE INDEX IF NOT EXISTS drawn_stamps_by_value ON drawn_stamps (round, place, now);
            """);
        round = db.One<long>($"SELECT coalesce(max(round), 0) + 1 FROM drawn_stamps");
        foreach (var (table, column, type) in Columns())
        {
            switch (type)
            {
                case "INTEGER": DrawNumbers(table, column); break;
                case "TEXT" when column is "document" or "terms": DrawAll<string>(table, column, DrawnText); break;
                case "BLOB": DrawAll<byte[]>(table, column, DrawnRecord); break;
            }
        }
        db.Run($"INSERT INTO drawn_stamps VALUES ({round}, 'clock', 0, 0, {wrong}, {right})");
    }

    /// <summary>Restores the drawn times that don't lie in the future any more, as the clock shows now.</summary>
    public void TakeBack(DateTime now)
    {
        if (!IsInDoubt) return;
        var rounds = db.All<(long Round, DateTime Wrong, DateTime Right)>(
            $"SELECT round, was, now FROM drawn_stamps WHERE place = 'clock' ORDER BY round DESC");
        foreach (var (past, wrongTime, _) in rounds)
        {
            foreach (string place in db.All<string>($"SELECT DISTINCT place FROM drawn_stamps WHERE round = {past} AND place <> 'clock'"))
            {
                string[] names = place.Split('.');
                bool isNumber = db.One<string>($"SELECT typeof(now) FROM drawn_stamps WHERE round = {past} AND place = {place}") == "integer";
                // A document may have been stored again as it was, and then has another row. Thousands of rows share a day, so they are found
                // by their own numbers: the plus keeps SQLite from the other index.
                string isSame = isNumber ? $"drawn.id = {names[0]}.rowid AND +drawn.now = {place}" : $"drawn.now = {place}";
                // Thousands of players may have the same document, and each would be compared with each.
                string once = isNumber ? "" : "GROUP BY now";
                RunOn($"""
                    UPDATE OR IGNORE {names[0]} SET {names[1]} = drawn.was FROM (
                        SELECT id, was, now FROM drawn_stamps
                        WHERE round = {past} AND place = '{place}' AND until <= {(now >= wrongTime ? long.MaxValue : now.Ticks)} {once}) AS drawn
                    WHERE {isSame}
                    """);
            }
        }
        if (rounds.Count == 0 || now > rounds[^1].Right + InDoubt || now >= rounds.Max(one => one.Wrong)) db.RunScript("DROP TABLE drawn_stamps");
    }

    /// <summary>All columns that may hold times: no keys, and of the clock's own only its first start.</summary>
    private List<(string Table, string Column, string Type)> Columns() => db.All<(string, string, string)>($"""
        SELECT tables.name, columns.name, columns.type FROM sqlite_master AS tables JOIN pragma_table_info(tables.name) AS columns
        WHERE tables.type = 'table' AND tables.name NOT LIKE 'sqlite_%' AND tables.name <> 'drawn_stamps'
            AND NOT (columns.type = 'INTEGER' AND columns.pk = 1) AND NOT (tables.name = 'clock' AND columns.name <> 'started')
        """);

    private void DrawNumbers(string table, string column)
    {
        // In the order in which they came, also where several wrong times followed each other.
        string drawn = $"""
            CASE WHEN {column} % {TimeSpan.TicksPerHour} = 0 THEN {column} - {Days.Ticks}
            ELSE max({column} - {(wrong - right).Ticks}, (SELECT coalesce(max({column}), 0) FROM {table} WHERE {column} <= {right.Ticks})) END
            """;
        string where = $"{column} > {right.Ticks} AND {column} < {(wrong + Furthest).Ticks}";
        RunOn($"INSERT INTO drawn_stamps SELECT {round}, '{table}.{column}', rowid, {column}, {column}, {drawn} FROM {table} WHERE {where}");
        RunOn($"""
            UPDATE OR IGNORE {table} SET {column} = drawn.now FROM drawn_stamps AS drawn
            WHERE drawn.round = {round} AND drawn.place = '{table}.{column}' AND drawn.id = {table}.rowid
            """);
    }

    private void DrawAll<T>(string table, string column, Func<T, T?> draw) where T : class
    {
        string place = $"{table}.{column}", all = $"SELECT rowid, {column} FROM {table} WHERE length({column}) < {LargestBytes}";
        foreach (var (id, value) in db.Each<(long, T)>(Statement(all)))
        {
            furthest = 0;
            if (draw(value) is { } drawn) db.Run($"INSERT INTO drawn_stamps VALUES ({round}, {place}, {id}, {furthest}, {value}, {drawn})");
        }
        RunOn($"""
            UPDATE OR IGNORE {table} SET {column} = drawn.now FROM drawn_stamps AS drawn
            WHERE drawn.round = {round} AND drawn.place = '{place}' AND drawn.id = {table}.rowid
            """);
    }

    private bool IsWrong(long ticks) => ticks > right.Ticks && ticks < (wrong + Furthest).Ticks;

    private long Drawn(long ticks)
    {
        if (!IsWrong(ticks)) return ticks;
        furthest = Math.Max(furthest, ticks);
        return ticks % TimeSpan.TicksPerHour == 0 ? ticks - Days.Ticks : ticks - (wrong - right).Ticks;
    }

    /// <summary>Null when there is nothing to draw.</summary>
    private string? DrawnText(string json)
    {
        string drawn = Times().Replace(json, match =>
        {
            if (match.Groups["ticks"].Success)
                return Drawn(long.Parse(match.Value, CultureInfo.InvariantCulture)).ToString(CultureInfo.InvariantCulture);
            if (match.Groups["date"].Success)
            {
                // Names and greetings stand in there, too: not all that looks like a time is one.
                return DateTime.TryParse(match.Groups["date"].Value, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time)
                    && IsWrong(time.Ticks) ? JsonSerializer.Serialize(new DateTime(Drawn(time.Ticks), time.Kind)) : match.Value;
            }
            byte[] bytes = new byte[match.Length];
            return Convert.TryFromBase64String(match.Groups["record"].Value, bytes, out int length) && DrawnRecord(bytes[..length]) is { } record
                ? $"\"{Convert.ToBase64String(record)}\"" : match.Value;
        });
        return drawn == json ? null : drawn;
    }

    /// <inheritdoc cref="DrawnText"/>
    private byte[]? DrawnRecord(byte[] bytes)
    {
        try
        {
            using TCompactProtocol from = new(bytes), to = new();
            bool isDrawn = false;
            Copy(from, to, TType.Struct, ticks =>
            {
                isDrawn |= IsWrong(ticks);
                return Drawn(ticks);
            });
            return isDrawn ? to.Written.ToArray() : null;
        }
        catch (TProtocolException)
        {
            // A picture, or a hash.
            return null;
        }
    }

    private static void Copy(TProtocol from, TProtocol to, TType type, Func<long, long> draw)
    {
        switch (type)
        {
            case TType.Bool: to.WriteBool(from.ReadBool()); break;
            case TType.Byte: to.WriteByte(from.ReadByte()); break;
            case TType.I16: to.WriteI16(from.ReadI16()); break;
            case TType.I32: to.WriteI32(from.ReadI32()); break;
            case TType.I64: to.WriteI64(draw(from.ReadI64())); break;
            case TType.Double: to.WriteDouble(from.ReadDouble()); break;
            case TType.String: to.WriteBinary(from.ReadBinary()); break;
            case TType.List or TType.Set:
                int count = from.ReadListBegin(out var element);
                to.WriteListBegin(element, count);
                for (int i = 0; i < count; i++) Copy(from, to, element, draw);
                break;
            case TType.Map:
                int pairs = from.ReadMapBegin(out var key, out var value);
                to.WriteMapBegin(key, value, pairs);
                for (int i = 0; i < pairs; i++)
                {
                    Copy(from, to, key, draw);
                    Copy(from, to, value, draw);
                }
                break;
            case TType.Struct:
                short outerRead = from.ReadStructBegin(), outerWritten = to.WriteStructBegin();
                while (from.ReadFieldBegin(out var field, out short id))
                {
                    to.WriteFieldBegin(field, id);
                    Copy(from, to, field, draw);
                }
                to.WriteFieldStop();
                from.LeaveStruct(outerRead);
                to.LeaveStruct(outerWritten);
                break;
            default: throw new TProtocolException($"Type {type} can't be copied");
        }
    }

    /// <summary>For SQL with names of our own schema in it, which can't be parameters.</summary>
    private static FormattableString Statement(string sql) => FormattableStringFactory.Create(sql);

    /// <summary>Runs SQL that has other numbers in it each time. <see cref="Database.Run"/> would keep every one of them prepared.</summary>
    private void RunOn(string sql) => db.RunScript(sql);

    [GeneratedRegex("""
        "(?<date>\d{4}-\d\d-\d\dT[\d:.]+(Z|[+-]\d\d:\d\d)?)"|(?<![\d".])(?<ticks>\d{18})(?![\d".])|"(?<record>[A-Za-z0-9+/]{12,}={0,2})"
        """)]
    private static partial Regex Times();
}
