using Engine;
using Externals;

namespace Game;

/// <summary>The services that every scene has, whatever it shows. It stands before the scene's own installer.</summary>
public sealed class CommonSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        ExternalsSceneBinder.Bind(Container);
        foreach (var wing in Wings.All) wing.BindScene(Container);
    }
}
