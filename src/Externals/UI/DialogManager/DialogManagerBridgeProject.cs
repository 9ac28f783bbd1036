using Engine;

namespace Externals;

/// <summary>By this, services that outlive the scenes reach the present scene's <see cref="Externals.DialogManager"/>.</summary>
public sealed class DialogManagerBridgeProject
{
    private DialogManager? dialogManger;

    /// <summary>None between two scenes.</summary>
    public DialogManager? DialogManager => dialogManger.OrNull();

    public void InitializeBridge(DialogManager manager)
    {
        if (dialogManger is not null)
        {
            EngineLog.Error("DialogManagerBridgeProject was not disposed by DialogManagerBridgeCommon."
                + "Make sure it's done one time per scene and cleaned when it's destroyed.");
        }
        dialogManger = manager;
    }

    public void DisposeBridge() => dialogManger = null;
}
