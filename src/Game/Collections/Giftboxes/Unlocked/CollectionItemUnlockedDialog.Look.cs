/*
 * Builds the screen on which a single unlocked item is celebrated: the item on a slab before rays,
 * fireworks, and two buttons below. It starts transparent and without buttons, and Play brings the
 * parts in one after another. The component receives references to the parts it moves and fades,
 * so these must be the same objects that are placed in the tree.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.GiftboxLook;

namespace Game;

public sealed partial class CollectionItemUnlockedDialog
{
    /// <summary>
    /// The slab is 430 high and centred at -20, so its lower edge lies at -235, behind the buttons,
    /// whose upper edge is at -246 + 32 = -214. Raised by 48 the edge is at -187 and clears them by
    /// 27.
    /// </summary>
    private const float RisesBy = 48;

    public static ScreenObject Build()
    {
        GlazedButton equip = new() { Text = LocText.EQUIP_BUTTON, Kind = ButtonKind.Lemon }, cancel = new() { Text = LocText.LATER_BUTTON };
        var showcase = new ItemShowcase();
        var section = new ScreenObject("Item")
        {
            Place = (At.Center, 0, -20, 380, 430),
            Children =
            [
                Rays(0, 20, 900), Centred("Title", 0, 266, 620, 64, Bright(LocText.ITEM_UNLOCKED_SHOWN_AFTER_IAP, 48)),
                new ScreenObject("Slab") { Fill = new(0), Components = [new Panel { Radius = Theme.DialogRadius }] },
                new ScreenObject("Showcase") { Fill = new(20, 18, 20, 18), Children = [showcase.Build(300)] },
            ],
        };
        // Inactive until Play shows it, which it does only if the player is to choose.
        var buttons = new ScreenObject("Buttons")
        {
            Active = false, Place = (At.Center, 0, -246, 0, 0),
            Children = [Centred("Later", -122, 0, 228, 64, cancel), Centred("Use", 122, 0, 228, 64, equip)],
        };
        var unlocked = new CollectionItemUnlockedDialog
        {
            AnimationRoot = new GroupAlpha { Alpha = 0 }, Fireworks = FireworksLook.Build(), Showcase = showcase,
            AnimationSection = section.Rect, EquipSection = buttons.AddComponent(new ImageFadeOutFadeIn()), EquipButton = equip,
            CancelButton = cancel,
        };
        // Neither escape nor a click outside closes this dialog, so it stays until Play or Hide
        // closes it.
        var screen = DialogScreen.Around(
            new DialogSimple { AutoEscapeClose = false, ClickOutsideToClose = false },
            new ScreenObject(nameof(CollectionItemUnlockedDialog))
            {
                Fill = new(0), Components = [unlocked.AnimationRoot, unlocked], Children = [section, unlocked.Fireworks, buttons],
            });
        screen.AddComponent(TallStage(screen.GetComponent<ScreenCanvas>()!));
        return screen;
    }
}
