using Engine;

namespace Externals;

/// <summary>Lays items out on as many pages as they need. Each further page gets a toggle beside that of the first.</summary>
public sealed class DynamicPageFiller : Component
{
    [Inject] private readonly Container instantiator = null!;

    public required Transform PagesRoot { get; init; }

    public required Template PageTemplate { get; init; }

    /// <summary>None, like their template, where the pages have dots that count for themselves.</summary>
    public Transform? PageTogglesRoot { get; init; }

    public Template? PageToggleTemplate { get; init; }

    public int MaxElementsPerPage { get; init; } = 4;

    /// <summary>In the order in which they were laid out.</summary>
    public List<ItemAndPage> ItemsAndPages { get; } = [];

    /// <param name="Template">Of the item.</param>
    /// <param name="OnSpawned">Fills the new item.</param>
    public sealed record TemplateWithInitialization(Template Template, Action<SceneObject> OnSpawned);

    public sealed record ItemAndPage(SceneObject Item, SceneObject Page);

    public void SpawnItems(IReadOnlyList<TemplateWithInitialization> items)
    {
        var page = instantiator.CreateTree(PageTemplate, PagesRoot);
        int countOnPage = 0;
        foreach (var (template, onSpawned) in items)
        {
            if (countOnPage == MaxElementsPerPage)
            {
                page = instantiator.CreateTree(PageTemplate, PagesRoot);
                if (PageToggleTemplate is not null) instantiator.CreateTree(PageToggleTemplate, PageTogglesRoot);
                countOnPage = 0;
            }
            var item = instantiator.CreateTree(template, page.Transform);
            onSpawned(item);
            ItemsAndPages.Add(new(item, page));
            countOnPage++;
        }
    }
}
