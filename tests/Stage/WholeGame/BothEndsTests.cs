/*
 * Compares the built game with the built server by name, without running either. Used lists the
 * service members that the game's metadata refers to. One test takes those that are not event
 * accessors and looks for features that implement them; the other takes the subscriptions and
 * looks for push methods that the server's code calls. Each test first asserts one known name, so
 * that a list which came out empty can't pass unnoticed.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Game;
using LocalServer;
using MainServer;

namespace Tests.Stage;

/// <summary>
/// Neither end talks into the void. The compiler can't see to that: a handler that is missing or misspelt is only not routed. So this
/// reads from the built game which messages it uses, and looks for their other ends in the built server.
/// </summary>
public sealed class BothEndsTests
{
    private const string ClientPrefix = "IService", ListenerPrefix = "add_On";

    private static readonly Type[] ServerTypes = typeof(Server).Assembly.GetTypes();

    private static readonly List<(string Service, string Member)> Used = UsedOfServices(typeof(GameProgram).Assembly);

    [Fact]
    public void Whatever_the_game_sends_has_a_handler()
    {
        // The interface map pairs each interface method with what runs for it. Where that is still
        // declared in an interface, the feature has only inherited a default body, and the message
        // counts as unhandled.
        var handled =
            from feature in ServerTypes
            where feature.IsSubclassOf(typeof(Feature)) && !feature.IsAbstract
            from service in feature.GetInterfaces()
            where service.GenericTypeArguments is [var caller] && caller == CallerOf(service)
            let map = feature.GetInterfaceMap(service)
            from pair in map.InterfaceMethods.Zip(map.TargetMethods)
            where !pair.Second.DeclaringType!.IsInterface
            select $"{service.Name.Split('`')[0]}.{pair.First.Name}";
        var sent = Used.Where(use => !use.Member.StartsWith(ListenerPrefix) && !use.Member.StartsWith("remove_On"))
            .Select(use => $"I{use.Service}Handler.{use.Member}").ToList();

        Assert.Contains("IGameServiceHandler.EndTurn", sent);
        Assert.All(sent.Except(handled), message => Assert.Fail($"No feature implements {message}."));
    }

    [Fact]
    public void Whatever_the_game_listens_to_is_pushed_by_something()
    {
        const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic
            | BindingFlags.Instance | BindingFlags.Static;
        // The bodies of all declared methods in one array. Nested types are among the server's
        // types, so calls inside lambdas and async methods are found as well.
        byte[] code = [.. ServerTypes.SelectMany(type => type.GetMethods(Own)).SelectMany(CodeOf)];
        var pushed =
            from type in ServerTypes
            from push in type.GetMethods(Own)
            where push.IsStatic && push.IsDefined(typeof(MessageIdAttribute)) && IsCalledIn(code, push)
            select $"{type.Name}.{push.Name}";
        // From UserService and add_OnCoinsChanged comes UserServiceEvents.PushCoinsChanged.
        var heard = Used.Where(use => use.Member.StartsWith(ListenerPrefix))
            .Select(use => $"{use.Service}Events.Push{use.Member[ListenerPrefix.Length..]}").ToList();

        Assert.Contains("UserServiceEvents.PushCoinsChanged", heard);
        Assert.All(heard.Except(pushed), push => Assert.Fail($"Nothing calls {push}."));
    }

    /// <summary>A handler for the other kind of socket would never be asked.</summary>
    private static Type CallerOf(Type service) =>
        service.GetMethods()[0].GetParameters().ElementAtOrDefault(1)?.ParameterType.Namespace == nameof(DataGameServer)
            ? typeof(TableSocket)
            : typeof(Session);

    /// <summary>
    /// Abstract methods have no body and add nothing.
    /// </summary>
    private static byte[] CodeOf(MethodInfo method) => method.GetMethodBody()?.GetILAsByteArray() ?? [];

    /// <summary>
    /// Looks for the call opcode followed by the method's token: 0x0600002A is sought as 28 2A 00
    /// 00 06. A token means something only within its own module, so the code and the method must
    /// come from the same assembly.
    /// </summary>
    private static bool IsCalledIn(byte[] code, MethodInfo method) =>
        code.AsSpan().IndexOf([(byte)ILOpCode.Call, .. BitConverter.GetBytes(method.MetadataToken)]) >= 0;

    /// <summary>An assembly lists each member of another one that its code names.</summary>
    private static List<(string Service, string Member)> UsedOfServices(Assembly game)
    {
        using var file = new PEReader(File.OpenRead(game.Location));
        var metadata = file.GetMetadataReader();
        // Only members whose parent is a plain type reference are looked at, then only those of
        // interfaces beside ConnectionServices. The prefix is cut off by its length:
        // IServiceGameService becomes GameService. The list is filled before the reader closes.
        return
        [
            .. from handle in metadata.MemberReferences
               where metadata.GetMemberReference(handle).Parent.Kind == HandleKind.TypeReference
               let member = game.ManifestModule.ResolveMember(MetadataTokens.GetToken(handle))!
               let owner = member.DeclaringType!
               where owner.IsInterface && owner.Assembly == typeof(ConnectionServices).Assembly
               select (owner.Name[ClientPrefix.Length..], member.Name),
        ];
    }
}
