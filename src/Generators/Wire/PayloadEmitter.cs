namespace Generators;

/// <summary>Writes the two look-ups for records that travel as bare bytes, whose type only their surroundings tell.</summary>
internal static class PayloadEmitter
{
    public static string Emit(Schema schema)
    {
        var code = new CodeWriter();
        var records = schema.Files.SelectMany(file => file.Structs.Select(record => (Record: record, Type: schema.Find(file, record.Name)!))).ToList();
        // A channel's own name goes before any prefix that it may begin with.
        var channels = records.SelectMany(record => record.Record.AnnotationList("channel").Select(channel => (Channel: channel, record.Type)))
            .OrderBy(item => item.Channel.EndsWith("*"));

        code.Line("namespace WireRecords;");
        code.Line();
        code.Block("public static class PayloadRecords", () =>
        {
            code.Line("/// <summary>A new record of the kind that this broadcast channel carries, or null for an unknown channel.</summary>");
            code.Block("public static TBase? ForChannel(string channel) => channel switch", () =>
            {
                foreach (var (channel, type) in channels)
                    code.Line($"{Pattern(channel)} => new {type.ClrName}(),");
                code.Line("_ => null,");
            });
            code.Line(";");
            if (schema.NotificationKinds is not { } kinds)
                return;
            code.Line("/// <summary>A new record of the kind that such a notification carries, or null when it carries none.</summary>");
            code.Block($"public static TBase? ForNotification({kinds.ClrName} kind) => kind switch", () =>
            {
                foreach (var (record, type) in records)
                    foreach (var kind in record.AnnotationList("notification"))
                        code.Line($"{kinds.ClrName}.{kind} => new {type.ClrName}(),");
                code.Line("_ => null,");
            });
            code.Line(";");
        });
        return code.ToString();
    }

    private static string Pattern(string channel) => channel.EndsWith("*")
        ? $"_ when channel.StartsWith(\"{channel.TrimEnd('*')}\", global::System.StringComparison.Ordinal)"
        : $"\"{channel}\"";
}
