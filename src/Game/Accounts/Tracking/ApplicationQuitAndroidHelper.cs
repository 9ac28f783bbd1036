using Engine;
using Externals;

namespace Game;

/// <summary>The program ends with its object. For systems that keep a process alive after its last screen; a desktop needs none.</summary>
public sealed class ApplicationQuitAndroidHelper : Component
{
    protected override void OnDestroyed() => ApplicationQuit.Quit();
}
