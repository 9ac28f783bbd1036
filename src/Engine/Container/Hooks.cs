namespace Engine;

/// <summary>Called once, when the container that owns the service starts. Bind the service under its interfaces.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Called every frame while the container that owns the service lives. Bind the service under its interfaces.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>
/// Marks what the container fills in: a constructor, fields, properties, and methods, which run last. A member or
/// parameter of a nullable type is optional.
/// </summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Parameter | AttributeTargets.Method)]
public sealed class InjectAttribute(object? id = null) : Attribute
{
    /// <summary>The id that the wanted binding was given.</summary>
    public object? Id { get; } = id;
}

/// <summary>A part of a scene that fills the scene's container. It receives its own members from the project first.</summary>
public abstract class Installer : Component
{
    [Inject] protected Container Container { get; private set; } = null!;

    public abstract void InstallBindings();
}
