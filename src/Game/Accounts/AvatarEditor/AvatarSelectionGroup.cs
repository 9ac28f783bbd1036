using Engine;
using Externals;

namespace Game;

/// <summary>A face, a pair of glasses or a frame to be chosen.</summary>
public sealed class AvatarElementSelector : Button
{
    public required PlayerPicture Picture { get; init; }

    /// <summary>On while it is the chosen one.</summary>
    public required SceneObject Dot { get; init; }

    /// <summary>Its place in the catalogue, or a frame's id.</summary>
    public int Number { get; set; }
}

/// <summary>The choices of one kind in the avatar editor, of which one is marked.</summary>
public sealed partial class AvatarSelectionGroup : ZuvoBehaviour
{
    private const float LockedAlpha = 0.35f;

    private readonly List<AvatarElementSelector> items = [];

    [Inject] private readonly Container container = null!;

    public required Template<AvatarElementSelector> ItemTemplate { get; init; }

    public required Transform Content { get; init; }

    public required ScrollRectPosition Scroll { get; init; }

    public required GroupAlpha Group { get; init; }

    public IReadOnlyList<AvatarElementSelector> Items => items;

    public bool IsLocked
    {
        get => !Group.Interactable;
        set => (Group.Interactable, Group.Alpha) = (!value, value ? LockedAlpha : 1);
    }

    public AvatarElementSelector Add(int number, Action onSelected)
    {
        var item = container.Create(ItemTemplate, Content);
        (item.Number, item.SceneObject.Name) = (number, $"{Name} {number}");
        item.Clicked += onSelected;
        items.Add(item);
        return item;
    }

    public void MoveDot(int number)
    {
        foreach (var item in items) item.Dot.Active = item.Number == number;
        if (!items.Exists(item => item.Number == number)) LogUtil.LogError($"NOT found {number}");
    }

    /// <summary>Scrolls to the chosen one, as soon as all have their places.</summary>
    public void Reveal() => RunNextFrame(() =>
    {
        if (items.Find(static item => item.Dot.Active) is { } chosen) Scroll.ScrollTo(chosen.Rect, animate: false);
    });
}
