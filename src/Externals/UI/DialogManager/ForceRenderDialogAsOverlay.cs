using Engine;

namespace Externals;

/// <summary>On a dialog's root: the dialog lies above everything, whatever opens later.</summary>
public sealed class ForceRenderDialogAsOverlay : Component
{
    private const float AboveAllCameras = 1000;

    /// <summary>Decides between several overlays; below 1 the dialog keeps its own order.</summary>
    public int SortOrderToSet { get; set; } = -1;

    internal void Apply(ScreenCanvas canvas)
    {
        canvas.Depth = AboveAllCameras;
        if (SortOrderToSet > 0) canvas.Order = SortOrderToSet;
    }
}
