namespace Engine;

/// <summary>
/// Knows every scene's recipe and runs one scene at a time, on top of the project's services. A scene's
/// <see cref="Installer"/>s stand among its objects.
/// </summary>
public sealed class SceneLoader
{
    private readonly OrderedDictionary<string, Func<IEnumerable<SceneObject>>> recipes = new(StringComparer.Ordinal);
    private readonly World world;
    private readonly Container project;
    private (string Name, Action<Container>? Bind)? wanted;

    /// <param name="world">Where the scenes stand.</param>
    /// <param name="project">The services that outlive every scene; started before the first one, and disposed of when the program ends.</param>
    public SceneLoader(World world, Container project)
    {
        this.world = world;
        this.project = project;
        world.Scenes = this;
        world.OnFrame(FramePhase.Updated, project.Tick);
        world.OnFrame(FramePhase.FrameEnd, Replace);
        world.Ending += project.Dispose;
    }

    /// <summary>A scene is complete and initialised.</summary>
    public event Action<Scene>? Loaded;

    /// <summary>The services that outlive every scene.</summary>
    public Container Project => project;

    public Scene? Current { get; private set; }

    public bool IsLoading => wanted is not null;

    public void Register(string name, Func<IEnumerable<SceneObject>> recipe)
    {
        if (!recipes.TryAdd(name, recipe)) throw new InvalidOperationException($"There is a scene \"{name}\" already.");
    }

    /// <summary>Replaces the present scene when this frame has ended. Of several wishes in a frame the last one counts.</summary>
    /// <param name="name">A registered scene.</param>
    /// <param name="bind">Further bindings for the new scene's container, made before its installers run.</param>
    public void Load(string name, Action<Container>? bind = null)
    {
        if (!recipes.ContainsKey(name)) throw new InvalidOperationException($"There is no scene \"{name}\".");
        wanted = (name, bind);
        world.Invalidate();
    }

    /// <summary>The scene that was registered first.</summary>
    public void LoadFirst() => Load(recipes.GetAt(0).Key);

    private void Replace()
    {
        if (wanted is not { } next) return;
        wanted = null;
        Leave();
        Current = Enter(next.Name, next.Bind);
        world.Invalidate();
        Loaded?.Invoke(Current);
    }

    private void Leave()
    {
        if (Current is not { } old) return;
        Current = null;
        old.Container.Dispose();
        old.Root.Destroy();
        // The input outlives scenes: a filter that was left set would lock the next one.
        world.Input.OnFilterClick = world.Input.OnFilterDrag = null;
    }

    private Scene Enter(string name, Action<Container>? bind)
    {
        var root = new SceneObject(name) { Active = false };
        root.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        foreach (var part in recipes[name]()) part.Transform.SetParent(root.Transform, keepWorldPlace: false);

        var container = new Container(project, root);
        bind?.Invoke(container);
        var components = root.GetComponentsInChildren<Component>(includeInactive: true).ToArray();
        foreach (var installer in components.OfType<Installer>())
        {
            container.Inject(installer);
            installer.InstallBindings();
        }
        foreach (var component in components.Where(component => component is not Installer)) container.Inject(component);
        container.CreateEager();
        root.Active = true;
        container.Initialize();
        return new Scene(name, root, container);
    }
}
