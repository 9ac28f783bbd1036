/*
 * Generates C# source for the services of a schema: for each one an interface, a client class and
 * the ids of its calls and events. Emit handles one file with a CodeWriter that all the private
 * methods append to, so their order of calls is the order of the output. ServiceMethod supplies
 * the methods with their kinds, and the kind decides what is written for each. EmitConnection
 * stands apart and writes the class that creates the main server's clients.
 */
namespace Generators;

/// <summary>Writes what the game calls: an interface and a client for each service of one schema file.</summary>
internal sealed class ClientEmitter
{
    /// <summary>
    /// Starts with global:: so that the generated namespace around it can't change what the name
    /// refers to.
    /// </summary>
    private const string Rpc = "global::Zuvo.NetworkRpc.";

    private readonly CodeWriter code = new();

    /// <summary>
    /// The file must have a namespace whose first part is at least as long as "Data", since that
    /// many characters are cut off without a check.
    /// </summary>
    public static string Emit(Schema schema, IdlFile file)
    {
        var emitter = new ClientEmitter();
        // DataMainServer.Auth speaks of records; their clients live together in NetworkClient.MainServer.
        emitter.code.Line($"namespace NetworkClient.{file.Namespace!.Split('.')[0].Substring("Data".Length)};");
        foreach (var service in file.Services)
        {
            // Interface and client are written from the same list, so their members agree.
            var methods = ServiceMethod.Of(schema, file, service);
            emitter.EmitInterface(service.Name, methods);
            emitter.EmitClient(service.Name, methods);
        }
        return emitter.code.ToString();
    }

    /// <summary>The game's connection to the main server, which has a client for each of that server's services.</summary>
    public static string EmitConnection(Schema schema)
    {
        var code = new CodeWriter();
        // Gathered once, because the constructor and the properties both go through it. The dot in
        // the prefix keeps out a server whose name merely begins the same way.
        string[] services =
        [
            .. schema.Files.Where(file => file.Namespace!.StartsWith("DataMainServer.")).SelectMany(file => file.Services)
                .Select(service => service.Name),
        ];
        code.Line("namespace MainServer;");
        code.Line();
        code.Block("partial class ConnectionServices", () =>
        {
            code.Block("protected ConnectionServices()", () =>
            {
                // The generated constructor reads CallManager, which the rest of the partial class
                // must provide and have set before this body runs.
                foreach (string service in services) code.Line($"{service} = new global::NetworkClient.MainServer.Service{service}(CallManager);");
            });
            foreach (string service in services) code.Line($"public global::NetworkClient.MainServer.IService{service} {service} {{ get; }}");
        });
        return code.ToString();
    }

    private void EmitInterface(string service, List<ServiceMethod> methods)
    {
        code.Line();
        code.Block($"public interface IService{service}", () =>
        {
            foreach (var method in methods)
                code.Line($"{Signature(method)};");
        });
    }

    private void EmitClient(string service, List<ServiceMethod> methods)
    {
        var client = $"Service{service}";
        code.Line();
        code.Block($"public sealed class {client} : {Rpc}ServiceClient, I{client}", () =>
        {
            EmitMessages(client, service, methods);
            foreach (var method in methods)
                code.Line($"public {Signature(method)}{Body(method)};");
            EmitHandleEvent(methods);
            EmitIds(methods);
        });
    }

    private void EmitMessages(string client, string service, List<ServiceMethod> methods)
    {
        // Lists id and name in pairs within one string, such as "3 Login 7 Logout"; a kind without
        // methods gives an empty string.
        string Names(MethodKind kind) =>
            string.Join(" ", methods.Where(method => method.Kind == kind).Select(method => $"{method.Id} {method.RegisteredName}"));

        // Made by the first client, not by a static constructor: the game's start waits for each method that is compiled.
        code.Line($"private static {Rpc}ServiceMessages? messages;");
        // The three strings are passed by position: events, calls, messages. Another order here
        // would give the ids the wrong kind.
        string names = string.Join(", ", new[] { MethodKind.Event, MethodKind.Call, MethodKind.Message }.Select(kind => $"\"{Names(kind)}\""));
        code.Line($"public {client}({Rpc}IRpcCallManager callManager)");
        code.Line($"    : base(callManager, messages ??= new(\"{service}\", new(NewReceived), {names})) {{ }}");
        // Maps an id to an empty record for what comes in: the answer of a call, or the record of
        // an event. One-way messages are left out, as nothing is received for them.
        code.Block("private static global::WireRecords.TBase NewReceived(int messageId) => messageId switch", () =>
        {
            foreach (var method in methods.Where(method => method.Kind != MethodKind.Message))
                code.Line($"{method.Id} => new {(method.Kind == MethodKind.Call ? method.Answer : method.Record)}(),");
            code.Line("_ => throw new global::System.ArgumentOutOfRangeException(nameof(messageId)),");
        });
        // Ends the expression-bodied method, whose switch expression the block above has only
        // closed with a brace.
        code.Line(";");
    }

    /// <summary>
    /// The cases share one scope, so each variable carries its id, as in e5, to keep the names
    /// apart. An event without listeners is read and dropped; an unknown id is ignored.
    /// </summary>
    private void EmitHandleEvent(List<ServiceMethod> methods)
    {
        code.Block("public override void HandleEvent(int messageId, byte[] data)", () => code.Block("switch (messageId)", () =>
        {
            // Read first: an event that can't be read is an error even when nobody listens.
            foreach (var method in methods.Where(method => method.Kind == MethodKind.Event))
                code.Line($"case {method.Id}: var e{method.Id} = {Rpc}NetworkUtil.DeserializeThrift<{method.Record}>(data); {method.Member}?.Invoke(e{method.Id}); break;");
            code.Line("default: break;");
        }));
    }

    private void EmitIds(List<ServiceMethod> methods)
    {
        // A class of its own, because the client already has a member with each of these names.
        code.Block("public static class Ids", () =>
        {
            foreach (var method in methods.Where(method => method.Kind != MethodKind.Message))
                code.Line($"public const int {method.Member} = {method.Id};");
        });
    }

    /// <summary>
    /// Used for both the interface and, with "public" before it, the client. What an event, a call
    /// or a message looks like to the game is decided here.
    /// </summary>
    private static string Signature(ServiceMethod method) => method.Kind switch
    {
        MethodKind.Event => $"event global::System.Action<{method.Record}>? {method.Member}",
        MethodKind.Call => $"{Rpc}RpcCall<{method.Answer}> {method.Member}({method.Record} request)",
        _ => $"void {method.Member}({method.Record} message)",
    };

    /// <summary>
    /// Completes a signature in the client. An event needs nothing more, since the semicolon that
    /// follows makes it a field-like event.
    /// </summary>
    private static string Body(ServiceMethod method) => method.Kind switch
    {
        MethodKind.Event => "",
        MethodKind.Call => $" => {Rpc}RpcCallExtensions.Call<{method.Answer}>(CallManager, {method.Id}, request)",
        _ => $" => CallManager.OneWay({method.Id}, message)",
    };
}
