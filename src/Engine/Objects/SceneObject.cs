using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A named node of a scene: a transform, components and children. It can be built freely, as one nested initialiser;
/// its components wake when it is put into a running scene.
/// </summary>
public class SceneObject : EngineObject
{
    private readonly List<Component> components = [];
    private bool activeSelf = true;
    private bool activeInHierarchy;

    public SceneObject(string name = "") : this(name, new Transform()) { }

    private protected SceneObject(string name, Transform transform)
    {
        Name = name;
        Transform = transform;
        transform.Attach(this);
        components.Add(transform);
    }

    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>The transform of an object that stands on a screen.</summary>
    public RectTransform Rect => Transform as RectTransform
        ?? throw new InvalidOperationException($"{Name} stands in space, not on a screen.");

    public string? Tag { get; set; }

    /// <summary>One of 32 layers, by which cameras choose what they show; see <see cref="LayerNames"/>.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            World?.InvalidateSpace();
        }
    }

    /// <summary>The object's own switch; it runs only when all its ancestors are switched on too.</summary>
    public bool Active
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || IsDestroyed) return;
            activeSelf = value;
            RefreshActivity();
            Transform.Parent?.ChildrenChanged();
        }
    }

    public bool ActiveInHierarchy => activeInHierarchy;

    /// <summary>The running world this object stands in; null while it is only being built.</summary>
    public World? World { get; private set; }

    public SceneObject? Parent => Transform.Parent?.SceneObject;

    /// <summary>Adds components, in this order. Made for object initialisers.</summary>
    public IEnumerable<Component> Components
    {
        get => components;
        init
        {
            foreach (var component in value) AddComponent(component);
        }
    }

    /// <summary>Adds children, in this order. Made for object initialisers.</summary>
    public IEnumerable<SceneObject> Children
    {
        get
        {
            for (int i = 0; i < Transform.ChildCount; i++) yield return Transform.GetChild(i).SceneObject;
        }
        init
        {
            foreach (var child in value) child.Transform.SetParent(Transform, keepWorldPlace: false);
        }
    }

    public T AddComponent<T>() where T : Component, new() => AddComponent(new T());

    public T AddComponent<T>(T component) where T : Component
    {
        Attach(component);
        Wake(component);
        return component;
    }

    /// <summary>The first component of this type, or interface; null when there is none.</summary>
    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted && !component.IsDestroyed) return wanted;
        }
        return null;
    }

    public IEnumerable<T> GetComponents<T>() where T : class => components.OfType<T>();

    /// <summary>Depth first, this object included.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        GetComponentsInChildren<T>(includeInactive).FirstOrDefault();

    /// <inheritdoc cref="GetComponentInChildren{T}"/>
    public IEnumerable<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        if (IsDestroyed || (!includeInactive && !activeSelf)) yield break;
        foreach (var component in components.ToArray())
        {
            if (component is T wanted && !component.IsDestroyed) yield return wanted;
        }
        foreach (var child in Children.ToArray())
        {
            foreach (var found in child.GetComponentsInChildren<T>(includeInactive)) yield return found;
        }
    }

    /// <summary>The nearest one upwards, this object included.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at.GetComponent<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>A descendant by name or path ("Panel/Title"); inactive ones included.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.Children.FirstOrDefault(child => child.Name == name);
            if (at is null) return null;
        }
        return at;
    }

    public void DestroyChildren()
    {
        foreach (var child in Children.ToArray()) child.Destroy();
    }

    /// <summary>Lets the object live on when its scene is replaced.</summary>
    public void KeepAcrossScenes()
    {
        if (World is { } world) Transform.SetParent(world.KeptRoot.Transform, keepWorldPlace: true);
        else throw new InvalidOperationException($"{Name} stands in no scene yet.");
    }

    /// <summary>Destroys the object and all below it, at once.</summary>
    public override void Destroy()
    {
        if (IsDestroyed) return;
        activeSelf = false;
        RefreshActivity();
        MarkDestroyed();
        Transform.Detach();
        World?.Invalidate();
        World = null;
    }

    public override string ToString() => Name;

    /// <summary>Adds a component that sleeps until <see cref="Wake(Component)"/>, or until the object wakes.</summary>
    internal void Attach(Component component)
    {
        if (IsDestroyed) throw new InvalidOperationException($"{Name} was destroyed; {component.GetType().Name} can't be added.");
        component.Attach(this);
        components.Add(component);
    }

    internal void Wake(Component component)
    {
        if (!activeInHierarchy) return;
        World!.Lifecycle.Create(component);
        RefreshComponent(component);
    }

    /// <summary>For loops in every frame: nothing is copied or allocated.</summary>
    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(components);

    internal void EnterWorld(World? world)
    {
        if (World == world) return;
        if (activeInHierarchy) FallAsleep();
        World = world;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.EnterWorld(world);
    }

    /// <summary>Brings the running state of this object and all below it in line with the switches.</summary>
    internal void RefreshActivity()
    {
        var world = World;
        if (world is null) return;
        bool now = activeSelf && (Parent?.activeInHierarchy ?? true) && !IsDestroyed;
        if (now == activeInHierarchy) return;
        world.Invalidate();
        if (now)
        {
            var woken = world.Lifecycle.Rent();
            Wake(woken);
            foreach (var component in woken) world.Lifecycle.Create(component);
            foreach (var component in woken)
            {
                if (component.HasOwner) component.SceneObject.RefreshComponent(component);
            }
            world.Lifecycle.Return(woken);
        }
        else
        {
            FallAsleep();
        }
    }

    internal void RefreshComponent(Component component)
    {
        bool run = component.Enabled && activeInHierarchy && !component.IsDestroyed && component.IsCreated;
        if (run == component.IsActive || World is not { } world) return;
        if (run) world.Lifecycle.Enable(component);
        else world.Lifecycle.Disable(component);
    }

    internal void RemoveComponent(Component component)
    {
        if (component.IsActive) World?.Lifecycle.Disable(component);
        component.StopAllRoutines();
        component.MarkDestroyed();
        components.Remove(component);
        if (component.IsCreated) Lifecycle.Guard(component, static c => c.OnDestroyed());
        World?.Invalidate();
    }

    private void Wake(List<Component> woken)
    {
        activeInHierarchy = true;
        woken.AddRange(components);
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).SceneObject;
            if (child.activeSelf) child.Wake(woken);
        }
    }

    private void FallAsleep()
    {
        activeInHierarchy = false;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.IsActive) World?.Lifecycle.Disable(component);
            component.StopAllRoutines();
        }
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.GetChild(i).SceneObject;
            if (child.activeInHierarchy) child.FallAsleep();
        }
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components.ToArray())
        {
            component.MarkDestroyed();
            if (component.IsCreated) Lifecycle.Guard(component, static c => c.OnDestroyed());
        }
        for (int i = Transform.ChildCount - 1; i >= 0; i--)
        {
            if (i < Transform.ChildCount) Transform.GetChild(i).SceneObject.MarkDestroyed();
        }
    }
}
