namespace Generators;

/// <summary>
/// Writes the other end of each service for the server of one machine: the interface that handles its calls,
/// and a method for each event that the server pushes.
/// </summary>
internal sealed class ServerEmitter
{
    private readonly CodeWriter code = new();

    public static string Emit(Schema schema, IdlFile file)
    {
        var emitter = new ServerEmitter();
        emitter.code.Line("namespace LocalServer;");
        foreach (var service in file.Services)
        {
            var methods = ServiceMethod.Of(schema, file, service);
            emitter.EmitHandler(service.Name, methods.Where(method => method.Kind != MethodKind.Event).ToList());
            emitter.EmitPushes(service.Name, methods.Where(method => method.Kind == MethodKind.Event).ToList());
        }
        return emitter.code.ToString();
    }

    private void EmitHandler(string service, List<ServiceMethod> methods)
    {
        if (methods.Count == 0)
            return;
        code.Line();
        code.Block($"public interface I{service}Handler<TClient>", () =>
        {
            // With a body, so that several features can share a service, each with the messages that are its own.
            foreach (var method in methods)
            {
                var (answer, parameter) = method.Kind == MethodKind.Call ? (method.Answer, "request") : ("void", "message");
                code.Line($"[MessageId({method.Id})] {answer} {method.Member}(TClient client, {method.Record} {parameter}) => throw new global::System.NotSupportedException();");
            }
        });
    }

    private void EmitPushes(string service, List<ServiceMethod> events)
    {
        if (events.Count == 0)
            return;
        code.Line();
        code.Block($"public static class {service}Events", () =>
        {
            foreach (var method in events)
                code.Line($"[MessageId({method.Id})] public static void Push{method.RegisteredName}(this IEventReceiver client, {method.Record} e) => client.Push({method.Id}, e);");
        });
    }
}
