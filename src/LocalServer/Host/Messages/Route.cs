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

/// <summary>
/// Marks what nobody is kept from, however much was written at his place: to play or watch, to be rid of somebody, and to leave for good. What
/// these store is counted apart, and they pay for all of it.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method)]
public sealed class StaysOpenAttribute : Attribute;

/// <summary>One kind of message that somebody handles.</summary>
/// <param name="Price">Null when nobody has thought of one.</param>
public sealed record Route(
    int Id, string Name, Type Request, bool IsCall,
    Price? Price = null, bool IsOpenBeforeSignIn = false, bool IsForDevelopers = false, bool StaysOpen = false)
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
        Price: handler.GetCustomAttribute<CostsAttribute>()?.Price,
        IsOpenBeforeSignIn: handler.IsDefined(typeof(BeforeSignInAttribute)),
        IsForDevelopers: message.Name.StartsWith("DEBUG_", StringComparison.Ordinal),
        StaysOpen: handler.IsDefined(typeof(StaysOpenAttribute)) || handler.DeclaringType.IsDefined(typeof(StaysOpenAttribute)));
}
