using Engine;

namespace Game;

/// <summary>Gives the light of a point the outline that the points of the board in use have.</summary>
public sealed class PointLightOutline(SpacePicture light) : Component
{
    private string? outline;

    protected override void OnEnabled()
    {
        string current = World.Find<BoardModel>()?.Material.PointShape ?? PointShapes.Plain;
        if (current == outline) return;
        outline = current;
        light.Draw = (canvas, size) => TargetPainter.PaintRay(canvas, size, current);
    }
}
