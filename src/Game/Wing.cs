using Engine;
using Externals;

namespace Game;

/// <summary>
/// A part of the game, and all that it adds to the whole. <see cref="Wings"/> lists them in their order. Nothing here may ask a
/// container for something: it is filled, and what is in it is made afterwards.
/// </summary>
public abstract class Wing
{
    /// <summary>What it offers by path: dialogs, sounds, pictures. Once, before all else.</summary>
    public virtual void Register() { }

    /// <summary>The scenes that it brings.</summary>
    public virtual void RegisterScenes(SceneLoader scenes) { }

    /// <summary>The services that live as long as the program.</summary>
    public virtual void Bind(Container project) { }

    /// <summary>The services that every scene has, whatever it shows.</summary>
    public virtual void BindScene(Container scene) { }

    /// <summary>The services of one stay in the menu, beside those of every scene.</summary>
    public virtual void BindMenu(Container menu) { }

    /// <summary>The services of one table, beside those of every scene. Who plays there, and by what means, stands in the settings.</summary>
    public virtual void BindTable(Container table, GameLaunchSettings settings) { }

    /// <summary>Lists a dialog.</summary>
    protected static void Dialog(string path, Func<SceneObject> build) => Resources.Register(path, () => new Template<IDialog>(build));
}
