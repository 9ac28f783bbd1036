/*
 * Makes an advert card for one starter pack, which opens that pack's dialog when clicked.
 * IsPromoted gives the test for whether the card applies, and Build makes the card with a factory
 * for the component that wires its button.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The page of the advert panel that leads to a starter pack.</summary>
public sealed class StarterPackPage(StarterPackManager.ItemInfo pack) : ZuvoBehaviour
{
    [Inject] private readonly DialogManager dialogs = null!;

    /// <summary>
    /// A required level of 0 yields the lowest valid pack, so two packs are never promoted at once:
    /// at level 5 with both switched on, the test holds for the level 12 pack and fails for the
    /// level 20 one.
    /// </summary>
    public static Func<Container, bool> IsPromoted(StarterPackManager.ItemInfo pack) => menu =>
        menu.Resolve<StarterPackManager>().ShouldPromoteStartedPack(out var promoted, requiredLevel: 0) && promoted == pack;

    public static ScreenObject Build(StarterPackManager.ItemInfo pack) => AdvertCard.Page(
        nameof(StarterPackPage), Wares.Bowl, Theme.Bloom, Translator.T(LocKey.STARTER_PACK_INSTANT_LEVEL_X_MORE, pack.Level),
        LocText.BUY_NOW_BUTTON, _ => new StarterPackPage(pack));

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => dialogs.CreateDialog(pack.DialogName);
}
