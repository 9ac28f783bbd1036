using Engine;

namespace Externals;

/// <summary>Widgets put their parts together themselves: they make them at once and hang them in when they wake.</summary>
public static class Parts
{
    /// <summary>Above what the screen put on the widget, or below it.</summary>
    public static void Hang(this Component widget, SceneObject part, bool below = false)
    {
        part.Transform.SetParent(widget.Transform, keepWorldPlace: false);
        if (below) part.Transform.SetAsFirstSibling();
    }
}
