using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Makes, fills and keeps the services of one level of the program: the process, a scene, a dialog. A child sees what
/// its parents bound. Filling and starting are two steps; afterwards one may still bind and unbind.
/// </summary>
public sealed class Container : IDisposable
{
    private readonly List<Binding> bindings = [];
    private readonly List<Container> children = [];
    private readonly List<ITickable> ticked = [];
    private readonly Stack<Type> underConstruction = new();
    private readonly Container? parent;
    private bool isStarted, hasNewBindings;

    /// <param name="parent">The level above.</param>
    /// <param name="home">Where objects made by this container stand; the parent's home when absent.</param>
    public Container(Container? parent = null, SceneObject? home = null)
    {
        this.parent = parent;
        Home = home ?? parent?.Home;
        parent?.children.Add(this);
        Bind<Container>().ToInstance(this);
    }

    public SceneObject? Home { get; }

    public bool IsDisposed { get; private set; }

    /// <summary>Binds the class as itself, or an interface, whose class <see cref="Binding.To{T}"/> names.</summary>
    public Binding Bind<T>() => Add(typeof(T), typeof(T));

    /// <summary>One instance under several contracts; the first names the class unless <see cref="Binding.To{T}"/> does.</summary>
    public Binding Bind(params Type[] contracts) => Add(contracts[0], contracts);

    /// <summary>Binds the class under every interface it has: the way to be initialised, ticked and disposed of.</summary>
    public Binding BindInterfaces<T>() => Add(typeof(T), typeof(T).GetInterfaces());

    /// <inheritdoc cref="BindInterfaces{T}"/>
    public Binding BindInterfacesAndSelf<T>() => Add(typeof(T), [.. typeof(T).GetInterfaces(), typeof(T)]);

    public Binding BindInstance<T>(T instance) => Bind<T>().ToInstance(instance);

    /// <summary>Forgets what this container, not its parents, bound to the contract.</summary>
    public bool Unbind<T>(object? id = null)
    {
        int count = bindings.RemoveAll(binding =>
        {
            if (!binding.Answers(typeof(T)) || !Equals(binding.Id, id)) return false;
            if (binding.IsMade && binding.Has<ITickable>()) ticked.RemoveAll(binding.Instances(typeof(ITickable)).Contains);
            return true;
        });
        return count > 0;
    }

    public bool IsBound<T>(object? id = null) => Find(typeof(T), id, client: null).Count > 0;

    public T Resolve<T>(object? id = null) => (T)Resolve(typeof(T), id)!;

    public object? Resolve(Type contract, object? id = null, Type? client = null)
    {
        if (TryResolve(contract, id, client, out var instance)) return instance;
        throw new InvalidOperationException($"Nothing is bound to {Describe(contract, id)}{For(client)}.");
    }

    public bool TryResolve<T>([NotNullWhen(true)] out T? instance, object? id = null)
    {
        bool found = TryResolve(typeof(T), id, client: null, out var any) && any is T;
        instance = found ? (T)any! : default;
        return found;
    }

    /// <summary>Everything bound to the contract, in binding order, what the parents bound first.</summary>
    public List<T> ResolveAll<T>(object? id = null) => [.. ResolveAll(typeof(T), id, client: null).Cast<T>()];

    /// <summary>Creates the eager services, then initialises all that ask for it, in binding order.</summary>
    public void Start()
    {
        CreateEager();
        Initialize();
    }

    /// <summary>Calls all services that ask to be called each frame, then those of the children that have started.</summary>
    public void Tick()
    {
        if (hasNewBindings && isStarted) Start();
        for (int i = 0; i < ticked.Count; i++)
        {
            try
            {
                ticked[i].Tick();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception);
            }
        }
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].isStarted) children[i].Tick();
        }
    }

    /// <summary>Disposes of the children, then of the own services, the last bound first.</summary>
    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        for (int i = children.Count - 1; i >= 0; i--) children[i].Dispose();
        parent?.children.Remove(this);
        for (int i = bindings.Count - 1; i >= 0; i--)
        {
            if (!bindings[i].IsMade || !bindings[i].Has<IDisposable>()) continue;
            foreach (var service in bindings[i].Instances(typeof(IDisposable)).OfType<IDisposable>()) Guard(service.Dispose);
        }
        ticked.Clear();
        bindings.Clear();
    }

    /// <summary>Makes an object that is bound nowhere.</summary>
    public T Create<T>(params object[] arguments) => (T)Construct(typeof(T), arguments, publish: null);

    /// <summary>A component on a new scene object of this name.</summary>
    public T CreateComponent<T>(string? name = null, params object[] arguments) where T : Component =>
        (T)NewComponent(typeof(T), name ?? typeof(T).Name, arguments, publish: null);

    /// <summary>Adds an injected component to an object that exists.</summary>
    public T AddComponent<T>(SceneObject to, params object[] arguments) where T : Component
    {
        var component = (T)Construct(typeof(T), arguments, publish: null, to.Attach);
        to.Wake(component);
        return component;
    }

    /// <summary>Builds a template, fills all its components and wakes it under a parent.</summary>
    public T Create<T>(Template<T> template, Transform? under = null, params object[] arguments) where T : Component =>
        NewTree(template, arguments, publish: null, under).GetComponentInChildren<T>(includeInactive: true)!;

    /// <summary>The same for a template whose components the caller doesn't know.</summary>
    public SceneObject CreateTree(Template template, Transform? under = null) => NewTree(template, [], publish: null, under);

    /// <summary>Fills the marked members of something that exists, then runs its marked methods.</summary>
    public void Inject(object instance, params object[] arguments) => Fill(instance, new Arguments(arguments));

    /// <summary>Fills every component of an object and of all below it.</summary>
    public void InjectTree(SceneObject tree, params object[] arguments)
    {
        var handed = new Arguments(arguments);
        foreach (var component in tree.GetComponentsInChildren<Component>(includeInactive: true).ToArray()) Fill(component, handed);
    }

    internal void CreateEager()
    {
        hasNewBindings = false;
        foreach (var binding in bindings.ToArray())
        {
            if (binding.IsMade || binding.IsTransient) continue;
            if (binding.IsEager || binding.Has<IInitializable>() || binding.Has<ITickable>()) Guard(() => binding.Instances(binding.Contracts[0]));
        }
    }

    internal void Initialize()
    {
        isStarted = true;
        foreach (var binding in bindings.ToArray())
        {
            if (binding.IsStarted || !binding.IsMade) continue;
            binding.IsStarted = true;
            if (binding.Has<ITickable>()) ticked.AddRange(binding.Instances(typeof(ITickable)).OfType<ITickable>());
            if (!binding.Has<IInitializable>()) continue;
            foreach (var service in binding.Instances(typeof(IInitializable)).OfType<IInitializable>()) Guard(service.Initialize);
        }
    }

    /// <param name="type">What to make.</param>
    /// <param name="arguments">Handed to the constructor and the members.</param>
    /// <param name="publish">Makes the instance known before it is filled, so that others can refer to it in a cycle.</param>
    /// <param name="attach">Gives a component its object before it is filled.</param>
    internal object Construct(Type type, object[] arguments, Action<object>? publish, Action<Component>? attach = null)
    {
        var plan = TypePlan.Of(type);
        if (plan.Constructor is null) throw new InvalidOperationException($"{type.Name} can't be constructed; bind it to a class or a source.");
        // Only what is bound can wait for itself; an unbound object may well make another of its class.
        if (publish is not null && underConstruction.Contains(type))
        {
            throw new InvalidOperationException("These constructors wait for each other: " +
                $"{string.Join(" → ", underConstruction.Reverse().Append(type).Select(t => t.Name))}. Inject one of them as a member or as Lazy.");
        }
        var handed = new Arguments(arguments);
        object instance;
        underConstruction.Push(type);
        try
        {
            instance = plan.Constructor.Invoke(Answer(plan.Parameters, type, handed).AsSpan());
        }
        finally
        {
            underConstruction.Pop();
        }
        attach?.Invoke((Component)instance);
        publish?.Invoke(instance);
        Fill(instance, handed);
        handed.RequireAllUsed(type);
        return instance;
    }

    internal Component NewComponent(Type type, string name, object[] arguments, Action<object>? publish)
    {
        var place = RequireHome(type).Transform;
        var own = new SceneObject(name);
        var made = (Component)Construct(type, arguments, publish, own.Attach);
        own.Transform.SetParent(place, keepWorldPlace: false);
        return made;
    }

    internal SceneObject NewTree(Template template, object[] arguments, Action<object>? publish, Transform? under = null)
    {
        var tree = template.Build();
        publish?.Invoke(tree);
        InjectTree(tree, arguments);
        tree.Transform.SetParent(under ?? RequireHome(template.GetType()).Transform, keepWorldPlace: false);
        return tree;
    }

    internal Component? FindInScene(Type type) =>
        RequireHome(type).GetComponentsInChildren<Component>(includeInactive: true).FirstOrDefault(type.IsInstanceOfType);

    private Binding Add(Type implementation, params Type[] contracts)
    {
        var binding = new Binding(this, implementation, contracts);
        bindings.Add(binding);
        hasNewBindings = true;
        return binding;
    }

    private bool TryResolve(Type contract, object? id, Type? client, out object? instance)
    {
        var found = Find(contract, id, client);
        instance = null;
        if (found.Count == 0) return false;
        if (found.Count > 1) throw new InvalidOperationException($"{found.Count} bindings answer {Describe(contract, id)}{For(client)}; one is wanted.");
        var instances = found[0].Instances(contract);
        if (instances.Count != 1) throw new InvalidOperationException($"{Describe(contract, id)} has {instances.Count} instances; one is wanted{For(client)}.");
        instance = instances[0];
        return true;
    }

    private List<object?> ResolveAll(Type contract, object? id, Type? client)
    {
        var all = parent?.ResolveAll(contract, id, client) ?? [];
        foreach (var binding in bindings.ToArray())
        {
            if (Matches(binding, contract, id, client)) all.AddRange(binding.Instances(contract));
        }
        return all;
    }

    /// <summary>The bindings of the nearest level that has any; those made for the client win over the general ones.</summary>
    private List<Binding> Find(Type contract, object? id, Type? client)
    {
        for (var level = this; level is not null; level = level.parent)
        {
            var found = level.bindings.FindAll(binding => Matches(binding, contract, id, client));
            if (found.Exists(static binding => binding.Client is not null)) found.RemoveAll(static binding => binding.Client is null);
            if (found.Count > 0) return found;
        }
        return [];
    }

    private static bool Matches(Binding binding, Type contract, object? id, Type? client) =>
        binding.Answers(contract) && Equals(binding.Id, id) && (binding.Client?.IsAssignableFrom(client) ?? true);

    private void Fill(object instance, Arguments handed)
    {
        var type = instance.GetType();
        var plan = TypePlan.Of(type);
        if (!plan.HasMembers) return;
        foreach (var (field, request) in plan.Fields)
        {
            if (TryAnswer(request, type, handed, out var value)) field.SetValue(instance, value);
        }
        foreach (var (setter, request) in plan.Properties)
        {
            if (TryAnswer(request, type, handed, out var value)) setter.Invoke(instance, value);
        }
        foreach (var (method, parameters) in plan.Methods) method.Invoke(instance, Answer(parameters, type, handed).AsSpan());
    }

    private object?[] Answer(Request[] requests, Type client, Arguments handed)
    {
        if (requests.Length == 0) return [];
        var answers = new object?[requests.Length];
        for (int i = 0; i < requests.Length; i++) TryAnswer(requests[i], client, handed, out answers[i]);
        return answers;
    }

    /// <summary>False when an optional request finds nothing: the member keeps its value.</summary>
    private bool TryAnswer(Request request, Type client, Arguments handed, out object? answer)
    {
        if (handed.TryTake(request.Declared, out answer)) return true;
        switch (request.Kind)
        {
            case RequestKind.Deferred:
                answer = request.MakeDeferred(this, client);
                return true;
            case RequestKind.All:
                answer = request.ToCollection(ResolveAll(request.Contract, request.Id, client));
                return true;
            default:
                if (TryResolve(request.Contract, request.Id, client, out answer)) return true;
                if (request.IsOptional) return false;
                throw new InvalidOperationException($"{client.Name} asks for {Describe(request.Contract, request.Id)} as \"{request.Name}\", but nothing is bound to it.");
        }
    }

    private SceneObject RequireHome(Type type) =>
        Home ?? throw new InvalidOperationException($"{type.Name} needs a place in a scene, but the container has no home.");

    /// <summary>A failing service is logged and never stops the others.</summary>
    private static void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    private static string Describe(Type contract, object? id) => id is null ? contract.Name : $"{contract.Name} with the id \"{id}\"";

    private static string For(Type? client) => client is null ? "" : $" for {client.Name}";
}
