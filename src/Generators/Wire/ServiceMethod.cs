namespace Generators;

internal enum MethodKind
{
    /// <summary>Pushed by the server.</summary>
    Event,

    /// <summary>A request of the client with its answer.</summary>
    Call,

    /// <summary>Sent by the client; nothing comes back.</summary>
    Message,
}

/// <summary>One line of a service, with what both ends need of it.</summary>
internal sealed class ServiceMethod
{
    private readonly string? answer;

    private ServiceMethod(Schema schema, IdlFile file, IdlMethod method)
    {
        Kind = method.Annotations.ContainsKey("event") ? MethodKind.Event : method.ReturnType is null ? MethodKind.Message : MethodKind.Call;
        Id = method.Annotation("event") ?? method.Annotation("id") ?? method.Annotation("message") ?? "";
        Member = method.Name;
        Record = schema.Resolve(file, method.Argument!)!.ClrName;
        answer = method.ReturnType is null ? null : schema.Resolve(file, method.ReturnType)!.ClrName;
    }

    public MethodKind Kind { get; }
    public string Id { get; }

    /// <summary>As the client calls it: an event's begins with On.</summary>
    public string Member { get; }

    /// <summary>As logs call it, without the service's name.</summary>
    public string RegisteredName => Kind == MethodKind.Event ? Member.Substring(2) : Member;

    /// <summary>The request, message or event.</summary>
    public string Record { get; }

    public string Answer => answer ?? throw new InvalidOperationException($"{Member} has no answer");

    public static List<ServiceMethod> Of(Schema schema, IdlFile file, IdlService service) =>
        service.Methods.Select(method => new ServiceMethod(schema, file, method)).ToList();
}
