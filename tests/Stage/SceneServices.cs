using Engine;
using Externals;

namespace Tests.Stage;

/// <summary>A way to the services of the running scene from outside: whatever opens as a dialog gets them.</summary>
internal static class SceneServices
{
    /// <param name="world">Whose scene is complete.</param>
    /// <param name="nextFrame">Lets the dialog come before it is closed.</param>
    public static Container Of(World world, Action nextFrame)
    {
        var dialogs = world.Find<DialogManager>()!;
        var caller = dialogs.CreateDialogFromPrecreated<Caller>(dialogs.PreCreateDialog(new Template<DialogSimple>(static () =>
        {
            var panel = new ScreenObject("Nothing");
            return new ScreenObject("Nothing") { Components = [new DialogSimple { MainPanel = panel.Rect }, new Caller()], Children = [panel] };
        })), fadeIn: false)!;
        var services = caller.Services;
        nextFrame();
        caller.SceneObject.Destroy();
        return services;
    }

    private sealed class Caller : Component
    {
        [Inject] private readonly Container services = null!;

        // Its own container ends with the dialog.
        public Container Services => services.Resolve<SceneLoader>().Current!.Container;
    }
}
