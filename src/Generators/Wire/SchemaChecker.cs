namespace Generators;

/// <summary>
/// Finds what would make a record or a client quietly wrong. Both ends of the wire are generated from the same lines,
/// so no test of one against the other would ever notice.
/// </summary>
internal sealed class SchemaChecker
{
    private static readonly string[] messageAnnotations = ["event", "id", "message"];

    private readonly Schema schema;
    private readonly List<IdlError> errors = [];

    private SchemaChecker(Schema schema) => this.schema = schema;

    public static IReadOnlyList<IdlError> Check(Schema schema)
    {
        var checker = new SchemaChecker(schema);
        foreach (var file in schema.Files)
            checker.CheckFile(file);
        checker.CheckMessageIds();
        checker.CheckPayloads();
        return checker.errors;
    }

    private void CheckFile(IdlFile file)
    {
        errors.AddRange(file.Errors);
        if (file.Namespace is null)
            errors.Add(new IdlError(new IdlPlace(file.Path, 0, 0, 0, 0), "The file names no namespace: namespace netstd ..."));
        foreach (var include in file.Includes.Where(include => schema.FileNamed(include.File) is null))
            Refuse(include.Place, $"There is no schema file '{include.File}.thrift'");

        RefuseTwins(file.Enums.Concat<IdlNamed>(file.Structs).Concat(file.Services).Concat(file.Constants), "is defined twice");
        foreach (var constant in file.Constants)
            if (Resolve(file, constant.Type) is { } type)
                CheckValue(file, type, constant.Value);
        foreach (var definition in file.Enums)
        {
            CheckAnnotations(definition);
            RefuseTwins(definition.Members, "stands in the enumeration twice");
            foreach (var member in definition.Members)
                CheckAnnotations(member);
        }
        foreach (var record in file.Structs)
            CheckStruct(file, record);
        foreach (var service in file.Services)
            CheckService(file, service);
    }

    private void CheckStruct(IdlFile file, IdlStruct record)
    {
        CheckAnnotations(record, "channel", "notification");
        RefuseTwins(record.Fields, "stands in the struct twice");
        var ids = new HashSet<short>();
        foreach (var field in record.Fields)
        {
            CheckAnnotations(field, "secret", "hidden");
            if (!ids.Add(field.Id))
                Refuse(field.Place, $"Field id {field.Id} is taken twice in '{record.Name}'");
            if (Resolve(file, field.Type) is not { } type || field.Default is not { } value)
                continue;
            CheckValue(file, type, value);
            if (type.Kind == WireKind.Struct && file.Structs.Contains(type.Definition) && type.Definition!.Place.Start >= record.Place.Start)
                Refuse(value.Place, $"'{type.SchemaName}' must be defined before a struct that starts with a new one");
        }
    }

    private void CheckService(IdlFile file, IdlService service)
    {
        CheckAnnotations(service);
        RefuseTwins(service.Methods, "stands in the service twice");
        foreach (var method in service.Methods)
        {
            CheckAnnotations(method, messageAnnotations);
            var kinds = messageAnnotations.Where(method.Annotations.ContainsKey).ToList();
            if (kinds.Count != 1 || !ushort.TryParse(method.Annotation(kinds[0]), out _))
                Refuse(method.Place, $"'{method.Name}' needs one message id: (id = \"1\") for a call, (event = \"1\") or (message = \"1\") for a one-way line");
            else if (kinds[0] == "id" != (method.ReturnType is not null))
                Refuse(method.Place, $"'{method.Name}': only a call has an answer, and only a call takes (id = ...)");
            else if (kinds[0] == "event" && !method.Name.StartsWith("On"))
                Refuse(method.Place, $"'{method.Name}': an event's name begins with On");

            foreach (var record in new[] { method.Argument, method.ReturnType })
                if (record is not null && Resolve(file, record) is { Kind: not WireKind.Struct })
                    Refuse(record.Place, $"'{record}' is no struct: messages carry one record each way");
        }
    }

    /// <summary>All services of one server share a connection, and with it the ids.</summary>
    private void CheckMessageIds()
    {
        var taken = new Dictionary<(string Server, string Id), string>();
        foreach (var file in schema.Files)
            foreach (var service in file.Services)
                foreach (var method in service.Methods)
                {
                    var id = messageAnnotations.Select(method.Annotation).FirstOrDefault(value => value is not null);
                    if (id is null)
                        continue;
                    var key = (file.Namespace?.Split('.')[0] ?? "", id);
                    if (taken.TryGetValue(key, out var other))
                        Refuse(method.Place, $"Message id {id} already belongs to {other}");
                    else
                        taken.Add(key, $"{service.Name}.{method.Name}");
                }
    }

    private void CheckPayloads()
    {
        var kinds = (schema.NotificationKinds?.Definition as IdlEnum)?.Members.Select(member => member.Name).ToList() ?? [];
        var taken = new HashSet<(string, string)>();
        foreach (var record in schema.Files.SelectMany(file => file.Structs))
        {
            foreach (var channel in record.AnnotationList("channel").Where(channel => !taken.Add(("channel", channel))))
                Refuse(record.Place, $"Channel '{channel}' already carries another record");
            foreach (var kind in record.AnnotationList("notification"))
                if (!kinds.Contains(kind))
                    Refuse(record.Place, $"'{kind}' is no kind of notification");
                else if (!taken.Add(("notification", kind)))
                    Refuse(record.Place, $"Notifications of kind '{kind}' already carry another record");
        }
    }

    private void CheckValue(IdlFile file, WireType type, IdlValue value)
    {
        if (schema.Literal(file, type, value) is null)
            Refuse(value.Place, $"'{value.Text}' is no {type.SchemaName}");
    }

    private void CheckAnnotations(IdlNamed target, params string[] known)
    {
        foreach (var annotation in target.Annotations.Where(annotation => !known.Contains(annotation.Key)))
            Refuse(annotation.Value.Place, $"'{annotation.Key}' has no meaning here");
    }

    private void RefuseTwins(IEnumerable<IdlNamed> named, string message)
    {
        // Properties begin with a capital, so `tier` and `Tier` would be one.
        foreach (var twin in named.GroupBy(item => char.ToUpperInvariant(item.Name[0]) + item.Name.Substring(1)).SelectMany(group => group.Skip(1)))
            Refuse(twin.Place, $"'{twin.Name}' {message}");
    }

    private WireType? Resolve(IdlFile file, IdlType written)
    {
        var type = schema.Resolve(file, written);
        if (type is null)
            Refuse(written.Place, $"Unknown type '{written}': is its file included?");
        return type;
    }

    private void Refuse(IdlPlace place, string message) => errors.Add(new IdlError(place, message));
}
