using Engine;

namespace Externals;

/// <summary>The input outlives scenes: a control of the former one must not keep the keys.</summary>
public sealed class EventSystemFixer(World world, SceneLoader scenes) : IInitializable
{
    public void Initialize() => scenes.Loaded += scene =>
    {
        if (world.Input.Selected?.Transform.IsWithin(scene.Root.Transform) != true) world.Input.Select(null);
    };
}

/// <summary>Ends the typing that the former scene left open, and with it the lists of input methods.</summary>
public sealed class MobileKeyboardSceneChangeFixer(World world, SceneLoader scenes) : IInitializable
{
    public void Initialize() => scenes.Loaded += _ =>
    {
        if (world.Input.Selected?.GetComponent<ITextEntry>() is null) world.Input.Host.StopTextInput();
    };
}
