using Engine;

namespace Externals;

/// <summary>Where a pool's objects come from.</summary>
public interface IInstantiationStrategy
{
    /// <summary>A new object; none when its template is missing.</summary>
    SceneObject? Instantiate();
}

/// <summary>New objects from a template, with all their parts injected, where the container puts its objects or under a parent.</summary>
public sealed class InstantiationFromTemplate(Template? template, Container instantiator, Transform? root = null) : IInstantiationStrategy
{
    public SceneObject? Instantiate() => template is null ? null : instantiator.CreateTree(template, root);
}

/// <summary>The same with the template at a path.</summary>
public sealed class InstantiationFromTemplateInResources(string path, Container instantiator, Transform? root = null)
    : IInstantiationStrategy
{
    private readonly InstantiationFromTemplate instantiationFromTemplate = new(Resources.Load<Template>(path), instantiator, root);

    public SceneObject? Instantiate() => instantiationFromTemplate.Instantiate();
}
