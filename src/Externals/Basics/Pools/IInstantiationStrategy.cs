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

/// <summary>The same with the template at a path. While there is none, it makes nothing.</summary>
public sealed class InstantiationFromTemplateInResources(string path, Container instantiator, Transform? root = null)
    : IInstantiationStrategy
{
    private readonly InstantiationFromTemplate instantiationFromTemplate = new(Load(path), instantiator, root);

    public SceneObject? Instantiate() => instantiationFromTemplate.Instantiate();

    private static Template? Load(string path)
    {
        if (Resources.TryLoad<Template>(path, out var template)) return template;
        LogUtil.LogError($"Template was null for res path: {path}, add it to resources folder - inside externals if possible.");
        return null;
    }
}
