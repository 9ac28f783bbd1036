using Engine;
using Externals;

namespace Game;

/// <summary>One item, large, for a player who wants to know what a reward is.</summary>
public sealed class CollectablePreviewDialog : Component
{
    public const string Path = "UI/CollectablePreview";

    private readonly ItemShowcase showcase = new();

    public static ScreenObject Build()
    {
        var (dialog, preview) = (new DialogSimple(), new CollectablePreviewDialog());
        var panel = Notice.Panel("ItemPreview", 480, preview.showcase.Row(), Notice.Close(dialog));
        panel.AddComponent(preview);
        return DialogScreen.Around(dialog, panel);
    }

    public void Set(Collectable collectable) => showcase.Show(collectable);
}
