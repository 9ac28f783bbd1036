using Engine;

namespace Externals;

/// <summary>A paged view whose pages are all the children of its content.</summary>
public sealed class ZuvoHorizontalScrollSnap : ZuvoScrollSnapBase
{
    /// <summary>Makes it the last page.</summary>
    public void AddChild(SceneObject page)
    {
        page.Transform.SetParent(Content, keepWorldPlace: false);
        page.Transform.SetAsLastSibling();
        PagesChanged();
    }

    /// <summary>Takes all pages out of the row and out of the scene.</summary>
    public SceneObject[] RemoveAllChildren()
    {
        SceneObject[] pages = [.. Pages];
        foreach (var page in pages) page.Transform.SetParent(null, keepWorldPlace: false);
        PagesChanged();
        return pages;
    }
}
