namespace Generators;

/// <summary>Writes the records, enumerations and constants of one schema file.</summary>
internal sealed class RecordEmitter
{
    private const string Runtime = "global::WireRecords.";

    private readonly Schema schema;
    private readonly IdlFile file;
    private readonly CodeWriter code = new();
    private int locals;

    private RecordEmitter(Schema schema, IdlFile file)
    {
        this.schema = schema;
        this.file = file;
    }

    public static string Emit(Schema schema, IdlFile file)
    {
        var emitter = new RecordEmitter(schema, file);
        emitter.EmitFile();
        return emitter.code.ToString();
    }

    private void EmitFile()
    {
        code.Line($"namespace {file.Namespace};");
        if (file.Constants.Count > 0)
            EmitConstants();
        foreach (var definition in file.Enums)
            EmitEnum(definition);
        foreach (var record in file.Structs)
            EmitRecord(record);
    }

    private void EmitConstants()
    {
        code.Line();
        code.Block($"public static class {file.Name}Constants", () =>
        {
            foreach (var constant in file.Constants)
            {
                var type = schema.Resolve(file, constant.Type)!;
                code.Line($"public const {type.ClrName} {Schema.Escaped(constant.Name)} = {schema.Literal(file, type, constant.Value)};");
            }
        });
    }

    private void EmitEnum(IdlEnum definition)
    {
        code.Line();
        code.Block($"public enum {Schema.Escaped(definition.Name)}", () =>
        {
            foreach (var member in definition.Members)
                code.Line($"{Schema.Escaped(member.Name)} = {member.Value},");
        });
    }

    private void EmitRecord(IdlStruct record)
    {
        var fields = record.Fields.Select(field => new Field(field, schema.Resolve(file, field.Type)!)).ToList();
        code.Line();
        code.Block($"public sealed class {Schema.Escaped(record.Name)} : {Runtime}TBase", () =>
        {
            if (fields.Count > 0)
                code.Line("public Isset __isset;");
            EmitConstructor(record, fields);
            foreach (var field in fields)
            {
                code.Line($"private {field.PropertyType} {field.Store};");
                code.Line($"public {field.PropertyType} {field.Property} {{ get => {field.Store}; set {{ {field.Store} = value; {field.Flag} = true; }} }}");
            }
            EmitRead(fields);
            EmitWrite(fields);
            EmitToString(record, fields);
            if (fields.Count > 0)
                code.Line($"public struct Isset {{ public bool {string.Join(", ", record.Fields.Select(field => Schema.Escaped(field.Name)))}; }}");
        });
    }

    private void EmitConstructor(IdlStruct record, List<Field> fields)
    {
        var defaults = fields.Where(field => field.Schema.Default is not null).ToList();
        if (defaults.Count == 0)
            return;
        code.Block($"public {Schema.Escaped(record.Name)}()", () =>
        {
            foreach (var field in defaults)
                code.Line($"{field.Store} = {schema.Literal(file, field.Type, field.Schema.Default!)}; {field.Flag} = true;");
        });
    }

    private void EmitRead(List<Field> fields)
    {
        code.Block($"public void Read({Runtime}TProtocol protocol)", () =>
        {
            code.Line("var outerId = protocol.ReadStructBegin();");
            code.Block("try", () => code.Block("while (protocol.ReadFieldBegin(out var type, out var id))", () => code.Block("switch (id)", () =>
            {
                foreach (var field in fields)
                    EmitReadField(field);
                code.Line("default: protocol.Skip(type); break;");
            })));
            code.Line("finally { protocol.LeaveStruct(outerId); }");
        });
    }

    private void EmitReadField(Field field)
    {
        var condition = $"case {field.Id} when type == {Runtime}TType.{field.Type.Code}:";
        switch (field.Type.Kind)
        {
            // Records and containers are stored before they are read: when they turn out damaged, what came before the damage stays.
            case WireKind.Struct:
                code.Line($"{condition} {field.Flag} = true; ({field.Store} = new()).Read(protocol); break;");
                break;
            case WireKind.List or WireKind.Map:
                code.Block(condition, () =>
                {
                    code.Line($"{field.Flag} = true;");
                    EmitReadContainer(field.Type, $"{field.Store} = new", reused: field.Schema.Default is null ? null : field.Store);
                    code.Line("break;");
                });
                break;
            default:
                code.Line($"{condition} {field.Store} = {ReadValue(field.Type)}; {field.Flag} = true; break;");
                break;
        }
    }

    /// <summary>Writes what must happen first, and gives the expression that then holds the value.</summary>
    private string ReadValue(WireType type)
    {
        switch (type.Kind)
        {
            case WireKind.Enum:
                return $"({type.ClrName})protocol.ReadI32()";
            case WireKind.Struct:
                var record = $"record{++locals}";
                code.Line($"var {record} = new {type.ClrName}();");
                code.Line($"{record}.Read(protocol);");
                return record;
            case WireKind.List or WireKind.Map:
                return EmitReadContainer(type, $"new {type.ClrName}");
            default:
                return $"protocol.Read{type.Kind}()";
        }
    }

    /// <param name="type">A list or a map.</param>
    /// <param name="create">What makes it, up to the room in brackets.</param>
    /// <param name="reused">Where an empty one may lie already, made by the record's constructor.</param>
    private string EmitReadContainer(WireType type, string create, string? reused = null)
    {
        var (left, items, key) = ($"left{++locals}", $"items{locals}", $"key{locals}");
        var isMap = type.Kind == WireKind.Map;
        code.Line($"var {left} = protocol.Read{type.Kind}Begin({(isMap ? "out _, out _" : "out _")});");
        var room = $"{Runtime}TProtocol.RoomFor({left})";
        code.Line($"var {items} = {(reused is null ? "" : $"{reused} is {{ Count: 0 }} ? {reused} : ")}{create}({room});");
        if (reused is not null)
            code.Line($"{items}.EnsureCapacity({room});");
        code.Block($"for (; {left} > 0; {left}--)", () =>
        {
            if (isMap)
                code.Line($"var {key} = {ReadValue(type.Parts[0])};");
            var value = ReadValue(type.Parts[type.Parts.Count - 1]);
            code.Line(isMap ? $"{items}[{key}] = {value};" : $"{items}.Add({value});");
        });
        code.Line($"protocol.Read{type.Kind}End();");
        return items;
    }

    private void EmitWrite(List<Field> fields)
    {
        code.Block($"public void Write({Runtime}TProtocol protocol)", () =>
        {
            code.Line("var outerId = protocol.WriteStructBegin();");
            code.Block("try", () =>
            {
                foreach (var field in fields.OrderBy(field => field.Id))
                    EmitWriteField(field);
                code.Line("protocol.WriteFieldStop();");
            });
            code.Line("finally { protocol.LeaveStruct(outerId); }");
        });
    }

    private void EmitWriteField(Field field)
    {
        if (field.Type.Parts.Count == 0)
        {
            var cast = field.Type.Kind == WireKind.Enum ? "(int)" : "";
            code.Line($"if ({field.Flag}) protocol.WriteField({field.Id}, {cast}{field.Store});");
            return;
        }
        var items = $"items{++locals}";
        code.Block($"if ({field.Flag} && {field.Store} is {{ }} {items})", () =>
        {
            code.Line($"protocol.WriteFieldBegin({Runtime}TType.{field.Type.Code}, {field.Id});");
            EmitWriteValue(field.Type, items);
            code.Line("protocol.WriteFieldEnd();");
        });
    }

    private void EmitWriteValue(WireType type, string value)
    {
        switch (type.Kind)
        {
            case WireKind.Enum:
                code.Line($"protocol.WriteI32((int){value});");
                break;
            case WireKind.Struct:
                code.Line($"{value}.Write(protocol);");
                break;
            case WireKind.List or WireKind.Map:
                var item = $"item{++locals}";
                var codes = string.Join(", ", type.Parts.Select(part => $"{Runtime}TType.{part.Code}"));
                code.Line($"protocol.Write{type.Kind}Begin({codes}, {value}.Count);");
                code.Block($"foreach (var {item} in {value})", () =>
                {
                    if (type.Kind == WireKind.Map)
                        EmitWriteValue(type.Parts[0], $"{item}.Key");
                    EmitWriteValue(type.Parts[type.Parts.Count - 1], type.Kind == WireKind.Map ? $"{item}.Value" : item);
                });
                code.Line($"protocol.Write{type.Kind}End();");
                break;
            default:
                code.Line($"protocol.Write{type.Kind}({value});");
                break;
        }
    }

    private void EmitToString(IdlStruct record, List<Field> fields)
    {
        code.Block("public override string ToString()", () =>
        {
            code.Line($"var text = new {Runtime}RecordText(\"{record.Name}\");");
            foreach (var field in fields.Where(field => !field.Schema.Annotations.ContainsKey("hidden")))
                code.Line($"if ({field.Flag}) text.{AddText(field)};");
            code.Line("return text.ToString();");
        });
    }

    private static string AddText(Field field)
    {
        var name = $"\"{field.Property.TrimStart('@')}\"";
        if (field.Schema.Annotations.ContainsKey("secret"))
            return $"AddSecret({name}, {field.Property})";
        return field.Type.Kind switch
        {
            WireKind.Enum => $"Add({name}, {field.Property}.ToString())",
            WireKind.List or WireKind.Map or WireKind.Binary => $"AddUnshown({name}, {field.Property}, \"{field.Type.SchemaName}\")",
            _ => $"Add({name}, {field.Property})",
        };
    }

    private sealed class Field(IdlField schema, WireType type)
    {
        // The game's first login reads two hundred kinds of records that never were compiled before: going through
        // their properties would triple the number of methods that it waits for.
        public string Store => "the" + Property.TrimStart('@');

        public IdlField Schema { get; } = schema;
        public WireType Type { get; } = type;
        public short Id => Schema.Id;
        public string Property { get; } = Generators.Schema.Escaped(char.ToUpperInvariant(schema.Name[0]) + schema.Name.Substring(1));
        public string PropertyType => Type.ClrName + (Type.CanBeNull ? "?" : "");
        public string Flag { get; } = $"__isset.{Generators.Schema.Escaped(schema.Name)}";
    }
}
