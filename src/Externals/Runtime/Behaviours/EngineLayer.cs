using Engine;

namespace Externals;

/// <summary>A layer chosen by its number, other than the default one.</summary>
public sealed class EngineLayer
{
    public int LayerIndex { get; private set; }

    public int Mask => 1 << LayerIndex;

    public void Set(int layerIndex)
    {
        if (layerIndex is > 0 and < LayerNames.Count) LayerIndex = layerIndex;
    }
}
