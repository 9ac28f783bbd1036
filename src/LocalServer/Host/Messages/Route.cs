using System.Collections.Concurrent;
using System.Reflection;

namespace LocalServer;

/// <summary>Stands on the methods of the generated handler interfaces.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MessageIdAttribute(int id) : Attribute
{
    public int Id => id;
}

/// <summary>Marks a handler that answers a socket on which nobody has signed in.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BeforeSignInAttribute : Attribute;

/// <summary>One kind of message that somebody handles.</summary>
public sealed record Route(int Id, string Name, Type Request, bool IsCall, bool IsOpenBeforeSignIn = false, bool IsForDevelopers = false)
{
    private static readonly ConcurrentDictionary<(Type, Type), (Route, MethodInvoker)[]> Known = new();

    /// <summary>What a class handles for this kind of client.</summary>
    internal static (Route Route, MethodInvoker Method)[] AllOf(Type handler, Type client) => Known.GetOrAdd((handler, client), _ =>
    [
        .. from service in handler.GetInterfaces()
           where service.GenericTypeArguments is [var only] && only == client
           let map = handler.GetInterfaceMap(service)
           from pair in map.InterfaceMethods.Zip(map.TargetMethods)
           let id = pair.First.GetCustomAttribute<MessageIdAttribute>()
           where id is not null && !pair.Second.DeclaringType!.IsInterface
           select (Of(id.Id, pair.First, pair.Second), MethodInvoker.Create(pair.Second)),
    ]);

    private static Route Of(int id, MethodInfo message, MethodInfo handler) => new(
        id,
        $"{handler.DeclaringType!.Name}.{message.Name}",
        message.GetParameters()[1].ParameterType,
        IsCall: message.ReturnType != typeof(void),
        IsOpenBeforeSignIn: handler.IsDefined(typeof(BeforeSignInAttribute)),
        IsForDevelopers: message.Name.StartsWith("DEBUG_", StringComparison.Ordinal));
}
