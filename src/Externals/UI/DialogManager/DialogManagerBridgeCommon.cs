/*
 * Lends the scene's DialogManager to the longer-lived bridge on Initialize and clears it on
 * Dispose, so the bridge holds it only in between.
 */
using Engine;

namespace Externals;

/// <summary>The scene's end of the bridge.</summary>
public sealed class DialogManagerBridgeCommon : ZuvoBehaviour, IInitializable, IDisposable
{
    [Inject] private DialogManagerBridgeProject dialogMangerBridgeProject = null!;
    [Inject] private DialogManager dialogManager = null!;

    public void Initialize() => dialogMangerBridgeProject.InitializeBridge(dialogManager);

    public void Dispose() => dialogMangerBridgeProject.DisposeBridge();
}
