/*
 * Checks how a Container finds, makes, fills, starts, ticks and ends what is bound in it, and how
 * a SceneLoader gives each scene a container of its own below the project's. Each test has a fresh
 * TestWorld and project container. The small classes inside write what happens to them into the
 * shared list Calls, and the tests compare it as a whole, so that order and repetition count as
 * much as content.
 */
namespace Engine.Tests;

public sealed class ContainerTests : IDisposable
{
    /// <summary>
    /// Static because the container makes the instances, which know nothing of the test. That works
    /// as xUnit runs the tests of one class one after another.
    /// </summary>
    private static readonly List<string> Calls = [];
    private readonly TestWorld test = new();
    private readonly Container project;

    public ContainerTests()
    {
        // The list outlives the instance, so what the last test wrote must go.
        Calls.Clear();
        project = new Container(home: test.World.KeptRoot);
    }

    public void Dispose() => test.Dispose();

    private interface ITool;

    private sealed class Hammer : ITool;

    private sealed class Saw : ITool;

    /// <summary>
    /// Takes a value in three ways: the number from the binding's arguments, the tool at once, and
    /// the spare only when its Value is read.
    /// </summary>
    private sealed record Sized(int Size, ITool Tool, Lazy<ITool> Spare);

    private class Service(string name) : IInitializable, ITickable, IDisposable
    {
        public void Initialize() => Calls.Add($"{name} initialized");
        public void Tick() => Calls.Add($"{name} ticked");
        public void Dispose() => Calls.Add($"{name} disposed");
    }

    private sealed class First() : Service("first");

    private sealed class Second() : Service("second");

    /// <summary>
    /// Is filled through a property, a field and a method. Nothing binds a Hammer where it is used,
    /// so the nullable field must stay null without an error, and Ready must run after the members
    /// are filled.
    /// </summary>
    private sealed class Bee
    {
        [Inject] public Flower Flower { get; private set; } = null!;
        [Inject] private readonly Hammer? hammer = null;
        [Inject] private void Ready() => Calls.Add(Flower is not null && hammer is null ? "bee ready" : "bee half made");
    }

    /// <summary>
    /// Bee needs Flower and Flower needs Bee; the Lazy breaks the ring. Its value is read only on
    /// demand, since in the constructor the bee would not be finished yet.
    /// </summary>
    private sealed class Flower([Inject] Lazy<Bee> bee)
    {
        public Bee Bee => bee.Value;
    }

    /// <summary>
    /// Left and Right need each other in their constructors, so neither can be made first.
    /// </summary>
    private sealed class Left(Right right)
    {
        public Right Right { get; } = right;
    }

    private sealed class Right(Left left)
    {
        public Left Left { get; } = left;
    }

    private sealed class Lamp : Component
    {
        [Inject] public ITool Tool { get; private set; } = null!;
        /// <summary>
        /// Tells whether the tool was there already when the component woke.
        /// </summary>
        protected override void OnCreated() => Calls.Add(Tool is null ? "lamp woke empty" : $"{Name} woke");
    }

    private sealed class Shade : Component;

    [Fact]
    public void Requests_see_the_nearest_level_and_only_their_own_id()
    {
        project.Bind<ITool>().To<Hammer>();
        project.Bind<ITool>().To<Saw>().WithId("spare");
        var scene = new Container(project);
        Assert.IsType<Hammer>(scene.Resolve<ITool>());
        Assert.IsType<Saw>(scene.Resolve<ITool>("spare"));
        // The spare isn't counted: a request without an id passes over bindings that have one.
        Assert.Single(scene.ResolveAll<ITool>());

        scene.Bind<ITool>().To<Saw>();
        Assert.IsType<Saw>(scene.Resolve<ITool>());
        Assert.IsType<Hammer>(project.Resolve<ITool>());
        // Resolve stops at the nearest level, while ResolveAll gathers from all, the outer one
        // first.
        Assert.Equal([typeof(Hammer), typeof(Saw)], scene.ResolveAll<ITool>().Select(tool => tool.GetType()));

        // Only the scene's own binding goes, so the project's hammer shows through again.
        Assert.True(scene.Unbind<ITool>());
        Assert.IsType<Hammer>(scene.Resolve<ITool>());
        Assert.False(scene.IsBound<ITool>("lost"));
        Assert.Contains("lost", Assert.Throws<InvalidOperationException>(() => scene.Resolve<ITool>("lost")).Message);
    }

    [Fact]
    public void One_line_makes_one_instance_unless_it_is_transient()
    {
        project.BindInterfacesAndSelf<Hammer>();
        project.Bind<Saw>().Transient();
        // The alias makes nothing itself but passes the request on to the binding of Saw.
        project.Bind<ITool>().ToBound<Saw>().WithId("alias");
        Assert.Same(project.Resolve<ITool>(), project.Resolve<Hammer>());
        Assert.NotSame(project.Resolve<Saw>(), project.Resolve<Saw>());
        Assert.IsType<Saw>(project.Resolve<ITool>("alias"));
    }

    [Fact]
    public void Arguments_factories_and_bindings_for_one_client()
    {
        project.Bind<ITool>().To<Hammer>();
        // This goes before the general binding, but only for what Sized asks for, its Lazy
        // included. A direct request still gets the hammer.
        project.Bind<ITool>().To<Saw>().OnlyFor<Sized>();
        project.Bind<Sized>().WithArguments(7);
        Assert.Equal(7, project.Resolve<Sized>().Size);
        Assert.IsType<Saw>(project.Resolve<Sized>().Tool);
        Assert.IsType<Saw>(project.Resolve<Sized>().Spare.Value);
        Assert.IsType<Hammer>(project.Resolve<ITool>());

        project.Bind<string>().ToMethodMany(_ => ["a", "b"]);
        Assert.Equal(["a", "b"], project.ResolveAll<string>());
        // One binding gives two strings, and a request for a single one can't choose between them.
        Assert.Throws<InvalidOperationException>(() => project.Resolve<string>());
        // An argument that no constructor takes is an error, not something to be passed over.
        Assert.Throws<InvalidOperationException>(() => project.Create<Hammer>("useless"));

        // Bound to null differs from not bound: Resolve gives null and doesn't throw.
        project.Bind<Bee>().ToInstance(null);
        Assert.Null(project.Resolve(typeof(Bee)));
    }

    [Fact]
    public void Resources_come_by_path_or_all_under_a_folder()
    {
        Resources.Register("Shed/Left", () => new Hammer());
        Resources.Register("Shed/Back/Right", () => new Hammer());
        Resources.Register("Shed/Back/Note", () => "for later");
        project.Bind<Hammer>().ToResource("Shed/Left").WithId("left");
        project.Bind<Hammer>().ToResources("Shed");
        project.Bind<ITool>().ToMethod(container => container.Resolve<Hammer>("left"));
        Assert.Same(Resources.Load<Hammer>("Shed/Left"), project.Resolve<ITool>());
        // The folder is searched to its depth, the note is left out as it is no Hammer, and the
        // order is by path, not by registration: "Shed/Back/Right" comes before "Shed/Left".
        Assert.Equal([Resources.Load<Hammer>("Shed/Back/Right")!, Resources.Load<Hammer>("Shed/Left")!], project.ResolveAll<Hammer>());
    }

    [Fact]
    public void Cycles_close_through_members_and_lazy_references()
    {
        project.Bind<Bee>();
        project.Bind<Flower>();
        var bee = project.Resolve<Bee>();
        Assert.Same(bee, bee.Flower.Bee);
        Assert.Equal(["bee ready"], Calls);

        project.Bind<Left>();
        project.Bind<Right>();
        Assert.Contains("Left → Right → Left", Assert.Throws<InvalidOperationException>(() => project.Resolve<Left>()).Message);
    }

    [Fact]
    public void Services_start_tick_and_end_in_order_each_with_its_own_container()
    {
        project.BindInterfacesAndSelf<First>();
        project.BindInterfaces<Second>().WithId("with id");
        // Bound only as its class and not by its interfaces, it is neither started nor ticked nor
        // ended, so its name is missing below.
        project.Bind<Service>().ToInstance(new Service("bound as itself"));
        project.Start();
        project.Tick();
        // The child has no services of its own, so starting and ending it must not touch those of
        // the project.
        var child = new Container(project);
        child.Start();
        child.Dispose();
        project.Dispose();
        // Services start and tick in the order of their bindings and end in reverse. An id doesn't
        // keep a service out.
        Assert.Equal(
            ["first initialized", "second initialized", "first ticked", "second ticked", "second disposed", "first disposed"], Calls);
    }

    /// <summary>
    /// Each constructor asks the container for another Nest while it is still running itself. That
    /// is no ring, as the depth falls to 0: Create(2) holds 1, which holds 0, which holds null.
    /// </summary>
    private sealed class Nest(Container container, int depth)
    {
        public Nest? Inner { get; } = depth > 0 ? container.Create<Nest>(depth - 1) : null;
    }

    private sealed class Broken : IInitializable
    {
        public Broken() => throw new InvalidOperationException("out of order");
        public void Initialize() => Calls.Add("broken initialized");
    }

    [Fact]
    public void A_service_that_cannot_be_made_is_told_and_the_others_start()
    {
        project.BindInterfacesAndSelf<Broken>();
        project.BindInterfacesAndSelf<First>();
        project.Start();
        Assert.Equal(["first initialized"], Calls);
        // The error goes to the log instead of stopping Start, so the service after it still
        // begins.
        Assert.Contains(test.Log, line => line.Text.Contains("out of order"));

        Assert.Null(project.Create<Nest>(2).Inner!.Inner!.Inner);
    }

    [Fact]
    public void What_is_bound_while_running_starts_with_the_next_tick()
    {
        project.Start();
        project.BindInterfacesAndSelf<First>();
        project.Tick();
        project.Tick();
        project.Unbind<First>();
        project.Tick();
        // The first tick both initializes and ticks it, the second only ticks. After Unbind it
        // hears nothing more, and isn't disposed by that either.
        Assert.Equal(["first initialized", "first ticked", "first ticked"], Calls);
    }

    [Fact]
    public void Components_are_filled_before_they_wake()
    {
        project.Bind<ITool>().To<Hammer>();
        // Eager makes the lamp in Start although nobody asks for it, which is why "Lamp woke"
        // comes first.
        project.Bind<Lamp>().ToNewObject().Eager();
        project.Start();
        project.CreateComponent<Lamp>("Lantern");

        var template = new Template<Lamp>(() => new SceneObject("Street lamp")
        {
            Components = [new Lamp()],
            Children = [new SceneObject("Shade") { Components = [new Shade()] }],
        });
        // Both types share one binding and so one copy of the template: the shade found hangs
        // under the lamp found, and the street lamp wakes once.
        project.Bind(typeof(Lamp), typeof(Shade)).WithId("street").ToTemplate(template);
        Assert.Same(project.Resolve<Lamp>("street").SceneObject, project.Resolve<Shade>("street").SceneObject.Parent);
        Assert.Equal(["Lamp woke", "Lantern woke", "Street lamp woke"], Calls);
    }

    private sealed class Hall : Installer
    {
        [Inject] private readonly string? greeting = null;

        public override void InstallBindings()
        {
            Calls.Add(greeting ?? "no greeting");
            Container.Bind<ITool>().To<Hammer>();
            Container.Bind<Lamp>().ToSceneComponent();
            Container.BindInterfacesAndSelf<First>();
        }
    }

    [Fact]
    public void A_new_scene_replaces_the_old_one_as_a_whole()
    {
        var scenes = new SceneLoader(test.World, project);
        scenes.Register("Hall", () => [new SceneObject("Hall") { Components = [new Hall()] }, new SceneObject("Lamp") { Components = [new Lamp()] }]);
        scenes.Register("Yard", () => [new SceneObject("Yard")]);
        project.Start();

        // The extra bindings are made before the installer of the scene is filled, so Hall finds
        // its greeting.
        scenes.Load("Hall", container => container.BindInstance("hello"));
        test.Frames(1);
        Assert.Equal("Lamp", scenes.Current!.Container.Resolve<Lamp>().Name);
        var lamp = test.World.Find<Lamp>();
        test.Frames(1);
        scenes.Load("Yard");
        test.Frames(1);

        // A scene is exchanged in the frame after Load. Hall's service ticks in the first frame
        // and in the second; in the third it is disposed without another tick.
        Assert.Equal(["hello", "Lamp woke", "first initialized", "first ticked", "first ticked", "first disposed"], Calls);
        Assert.False(lamp.Exists());
        Assert.Equal("Yard", scenes.Current.Name);
    }

    [Fact]
    public void With_the_program_all_services_end_those_of_the_scene_first()
    {
        var scenes = new SceneLoader(test.World, project);
        scenes.Register("Yard", () => [new SceneObject("Yard")]);
        project.BindInterfaces<First>();
        project.Start();
        scenes.Load("Yard", container => container.BindInterfaces<Second>());
        test.Frames(1);
        Calls.Clear();
        test.World.Dispose();
        Assert.Equal(["second disposed", "first disposed"], Calls);
    }

    [Fact]
    public void A_scene_takes_all_with_it_but_what_is_kept()
    {
        SceneObject ball = new("Ball"), keepsake = new("Keepsake");
        var scenes = new SceneLoader(test.World, project);
        scenes.Register("Yard", () => [new SceneObject("Box") { Children = [ball, keepsake] }]);
        scenes.Load("Yard");
        test.Frames(1);
        // A thing without a parent doesn't leave its scene: it moves to the scene's root, and goes
        // with it.
        ball.Transform.SetParent(null);
        Assert.Same(scenes.Current!.Root, ball.Parent);
        keepsake.KeepAcrossScenes();
        scenes.Register("Street", () => []);
        // These filters refuse everything; loading the next scene must take them away, or the
        // keepsake couldn't be clicked.
        test.World.Input.OnFilterClick = test.World.Input.OnFilterDrag = _ => false;
        scenes.Load("Street");
        test.Frames(1);
        Assert.True(test.World.Input.IsClickAllowed(keepsake) && test.World.Input.IsDragAllowed(keepsake));
        Assert.Equal((false, true, true), (ball.Exists(), keepsake.Exists(), keepsake.ActiveInHierarchy));
    }
}
