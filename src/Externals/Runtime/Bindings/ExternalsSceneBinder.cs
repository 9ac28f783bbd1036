/*
 * Registers the scene's dialog, key input and memory display services with the container it is
 * given.
 */
using Engine;

namespace Externals;

/// <summary>The library's services that live and die with a scene.</summary>
public static class ExternalsSceneBinder
{
    public static void Bind(Container container)
    {
        container.Bind<DialogManager>().ToNewObject().Eager();
        container.BindInterfacesAndSelf<DialogManagerBridgeCommon>().ToNewObject();
        container.Bind<ClosableDialogCloser>();
        container.Bind<KeyInputHandler>().ToNewObject();
        // Decided once, at binding. The template is asked for by class name, so renaming the class
        // changes it.
        if (MemoryUsageTracker.IsDataValid) container.Bind<MemoryUsageTrackerDisplay>().ToTemplate(nameof(MemoryUsageTrackerDisplay)).Eager();
    }
}
