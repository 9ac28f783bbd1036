using Engine;

namespace Externals;

/// <summary>Shows the thing in space beside it above all others, however far away it is.</summary>
public sealed class RenderIgnoringDepthBuffer : Component
{
    private const int LastOfAll = 5000;

    protected override void OnStarted() => GetComponent<SpaceGraphic>()?.Order = LastOfAll;
}
