using Engine;
using Externals;

namespace Game;

/// <summary>One item, large, for a player who wants to know what a reward is.</summary>
public class CollectablePreviewDialog : Component
{
    public const string Path = "UI/CollectablePreview";

    private readonly ItemShowcase showcase = new();

    public static ScreenObject Build(CollectablePreviewDialog preview)
    {
        var dialog = new DialogSimple();
        var panel = Notice.Panel("ItemPreview", 480, preview.showcase.Row(), Notice.Close(dialog));
        panel.AddComponent(preview);
        return DialogScreen.Around(dialog, panel);
    }

    public void Set(Collectable collectable) => showcase.Show(collectable);
}

/// <inheritdoc/>
public sealed class DicePreviewDialog : CollectablePreviewDialog
{
    public new const string Path = "UI/DicePreview";

    public void SetDice(Dice dice) => Set(dice);
}
