namespace Engine;

/// <summary>
/// One line of a composition: the contracts it answers, how the instance comes about, and who may ask. Unless said
/// otherwise there is one instance for all contracts of the line, made when it is first asked for.
/// </summary>
public sealed class Binding
{
    private readonly Container container;
    private Type implementation;
    private object[] arguments = [];
    private Func<Binding, IReadOnlyList<object?>> source;
    private IReadOnlyList<object?>? made;

    internal Binding(Container container, Type implementation, Type[] contracts)
    {
        this.container = container;
        this.implementation = implementation;
        Contracts = contracts;
        source = static b => [b.container.Construct(b.implementation, b.arguments, b.Publish)];
    }

    internal Type[] Contracts { get; }
    internal object? Id { get; private set; }
    internal Type? Client { get; private set; }
    internal bool IsEager { get; private set; }
    internal bool IsTransient { get; private set; }
    internal bool IsStarted { get; set; }
    internal bool IsMade => made is not null;

    public Binding To<T>() => To(typeof(T));

    public Binding To(Type type)
    {
        foreach (var contract in Contracts)
        {
            if (!contract.IsAssignableFrom(type)) throw new InvalidOperationException($"{type.Name} is no {contract.Name}.");
        }
        implementation = type;
        return this;
    }

    /// <summary>Answers with what is there already; null is an answer too.</summary>
    public Binding ToInstance(object? instance)
    {
        made = [instance];
        return this;
    }

    /// <summary>The result can't be seen by others before the method returns; in a cycle, let one side ask lazily.</summary>
    public Binding ToMethod(Func<Container, object?> make) => From(b => [make(b.container)]);

    /// <summary>Several answers to one contract, in this order.</summary>
    public Binding ToMethodMany(Func<Container, IEnumerable<object?>> make) => From(b => [.. make(b.container)]);

    /// <summary>A component on a scene object of its own, named after its type unless told otherwise.</summary>
    public Binding ToNewObject(string? name = null) =>
        From(b => [b.container.NewComponent(b.implementation, name ?? b.implementation.Name, b.arguments, b.Publish)]);

    /// <summary>Components of one new instance of the template at this path: each contract by the one that fits it.</summary>
    public Binding ToTemplate(string path) => From(b =>
    {
        var template = Resources.Load<Template>(path) ?? throw new InvalidOperationException($"{b} needs the template \"{path}\".");
        return b.FromTree(template);
    });

    /// <inheritdoc cref="ToTemplate(string)"/>
    public Binding ToTemplate(Template template) => From(b => b.FromTree(template));

    /// <summary>The resource at this path.</summary>
    public Binding ToResource(string path) => From(b => [Resources.Load(b.implementation, path)]);

    /// <summary>Every resource of the type below this folder.</summary>
    public Binding ToResources(string folder) => From(b => Resources.LoadAll(b.implementation, folder));

    /// <summary>The component that stands in the scene already, inactive or not.</summary>
    public Binding ToSceneComponent() => From(b => [b.container.FindInScene(b.implementation)
        ?? throw new InvalidOperationException($"The scene has no {b.implementation.Name}.")]);

    /// <summary>Another name for what is bound as <typeparamref name="T"/>.</summary>
    public Binding ToBound<T>(object? id = null)
    {
        IsTransient = true;
        return From(b => [b.container.Resolve(typeof(T), id)]);
    }

    /// <summary>Only requests with this id see the binding.</summary>
    public Binding WithId(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Handed to the constructor, or the injected members, where their types fit; each is used once.</summary>
    public Binding WithArguments(params object[] values)
    {
        arguments = values;
        return this;
    }

    /// <summary>Only what is injected into this class, or one derived from it, sees the binding; there it wins over others.</summary>
    public Binding OnlyFor<T>()
    {
        Client = typeof(T);
        return this;
    }

    /// <summary>A new instance for every request.</summary>
    public Binding Transient()
    {
        IsTransient = true;
        return this;
    }

    /// <summary>Made when the container starts, wanted or not.</summary>
    public Binding Eager()
    {
        IsEager = true;
        return this;
    }

    public override string ToString() =>
        string.Join(", ", Contracts.Select(contract => contract.Name)) + (Id is null ? "" : $" ({Id})");

    internal bool Answers(Type contract) => Array.IndexOf(Contracts, contract) >= 0;

    internal bool Has<T>() => Answers(typeof(T));

    internal IReadOnlyList<object?> Instances(Type contract)
    {
        var all = made;
        if (all is null)
        {
            try
            {
                all = source(this);
            }
            catch
            {
                // What was published for the sake of cycles is only half filled.
                made = null;
                throw;
            }
            if (!IsTransient) made = all;
        }
        return all is [SceneObject tree] && !contract.IsInstanceOfType(tree) ? [FindIn(tree, contract)] : all;
    }

    private Binding From(Func<Binding, IReadOnlyList<object?>> make)
    {
        source = make;
        return this;
    }

    private void Publish(object instance)
    {
        if (!IsTransient) made = [instance];
    }

    private SceneObject[] FromTree(Template template) => [container.NewTree(template, arguments, Publish)];

    private object FindIn(SceneObject tree, Type contract) =>
        tree.GetComponentsInChildren<Component>(includeInactive: true).FirstOrDefault(contract.IsInstanceOfType)
        ?? throw new InvalidOperationException($"{tree.Name} holds no {contract.Name}.");
}
