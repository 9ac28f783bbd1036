using System.Numerics;

namespace Engine;

/// <summary>
/// An object that stands on a screen: its transform is a rectangle. The usual ways to place one can be written into its
/// initialiser; for all others there is <c>Rect = { AnchorMin = ..., AnchorMax = ... }</c>.
/// </summary>
public sealed class ScreenObject(string name = "") : SceneObject(name, new RectTransform())
{
    /// <inheritdoc cref="RectTransform.Box"/>
    public (float X, float Y, float Width, float Height) Box
    {
        init => Rect.Box(value.X, value.Y, value.Width, value.Height);
    }

    /// <inheritdoc cref="RectTransform.Place"/>
    public (Vector2 At, float X, float Y, float Width, float Height) Place
    {
        init => Rect.Place(value.At, value.X, value.Y, value.Width, value.Height);
    }

    /// <inheritdoc cref="RectTransform.Stretch"/>
    public Edges Fill
    {
        init => Rect.Stretch(value.Left, value.Top, value.Right, value.Bottom);
    }
}
