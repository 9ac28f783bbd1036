using Engine;

namespace Externals;

/// <summary>A row of pictures of which the one that was clicked last is marked.</summary>
public sealed class SelectItemFromGroup : Component
{
    [Inject] private readonly Container instantiator = null!;
    private List<ItemInSelectableGroup> spawnedItems = [];

    public readonly record struct ItemData(Picture? Icon, Action? OnSelected, bool IsSelectedOnStart);

    public required Template<ItemInSelectableGroup> Template { get; init; }

    /// <summary>Makes an item under this object for each. Those of an earlier call stay, but are not looked after any more.</summary>
    public void Set(IEnumerable<ItemData> itemDatas) => spawnedItems = [.. itemDatas.Select(Spawn)];

    public void SelectItem(ItemInSelectableGroup itemToSetSelected)
    {
        foreach (var item in spawnedItems) item.SetSelected(item == itemToSetSelected);
    }

    private ItemInSelectableGroup Spawn(ItemData data)
    {
        var item = instantiator.Create(Template, Transform);
        item.SetSelected(data.IsSelectedOnStart);
        item.SetSprite(data.Icon);
        item.Btn.Clicked += () =>
        {
            SelectItem(item);
            data.OnSelected?.Invoke();
        };
        return item;
    }
}
