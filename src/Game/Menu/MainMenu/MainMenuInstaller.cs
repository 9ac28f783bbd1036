using Engine;

namespace Game;

/// <summary>The services of one stay in the menu.</summary>
public sealed class MainMenuInstaller : Installer
{
    public override void InstallBindings()
    {
        foreach (var wing in Wings.All) wing.BindMenu(Container);
    }
}
