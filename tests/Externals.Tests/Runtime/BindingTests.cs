namespace Externals.Tests;

public sealed class BindingTests : LibraryTest
{
    private readonly List<string> calls = [];
    private readonly Container container;

    public BindingTests()
    {
        ZuvoPlayerPrefs.SetImplementation(new PlayerPrefsEngineCached());
        FirebaseRemote.ForgetForTest();
        container = new Container(home: World.KeptRoot);
    }

    public override void Dispose()
    {
        EngineLog.Filter = null;
        base.Dispose();
    }

    [Fact]
    public void The_library_starts_with_the_process_and_each_scene()
    {
        ExternalsProjectBinder.Bind(container);
        container.Start();
        Assert.NotNull(FirebaseInitializer.Instance);
        Assert.True(container.Resolve<OfficeIPChecker>().IsOutsideOffice);
        Assert.True(MainThreadDeferer.HasInstance);
        Assert.Same(container.Resolve<IRunTillSuccess>(), container.Resolve<IRunTillSuccess>());

        var scene = new Container(container, Put(new SceneObject("Scene")));
        ExternalsSceneBinder.Bind(scene);
        scene.Start();
        Assert.Same(scene.Resolve<DialogManager>(), container.Resolve<DialogManagerBridgeProject>().DialogManager);
        Assert.Equal(nameof(KeyInputHandler), scene.Resolve<KeyInputHandler>().Name);
        scene.Dispose();
        container.Dispose();
        Assert.DoesNotContain(Log, line => !line.Contains("targetServerKindValue") && !line.Contains("DebugConsoleEnabler Initialize"));
    }

    private sealed class Radio(List<string> calls) : IInitializable, ITickable, IDisposable
    {
        [Inject] public string? Station { get; private set; }
        public void Initialize() => calls.Add($"initialized with {Station}");
        public void Tick() => calls.Add("ticked");
        public void Dispose() => calls.Add("disposed");
    }

    [Fact]
    public void Ready_objects_are_found_by_type_and_id()
    {
        container.BindInstance("Jazz");
        var register = new SimpleDI(container);
        var (first, second) = (new Radio(calls), new Radio(calls));
        register.Bind(first, "a", [typeof(IDisposable)]);
        register.Initialize();
        register.Bind(second, "b");
        register.Tick();
        register.Dispose();
        Assert.Equal("Jazz", second.Station);
        Assert.Equal(
            ["initialized with Jazz", "initialized with Jazz", "ticked", "ticked", "ticked", "disposed", "disposed", "disposed"], calls);

        Assert.Same(second, register.Resolve<Radio>("b"));
        Assert.Same(first, register.Resolve("a", typeof(IDisposable)));
        Assert.Equal([first, second], register.ResolveAll<Radio>()!);
        Assert.Null(register.ResolveAll<string>());
        Assert.Null(register.TryResolve<Radio>("c"));
        Assert.Null(register.TryResolve<Radio>());
        var failure = Assert.Throws<InvalidOperationException>(() => register.Bind(new Radio(calls), "a"));
        Assert.Equal("Multiple use for id a for binding of type Radio", failure.Message);
    }
}
