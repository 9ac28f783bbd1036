/*
 * Tells the player once that complete collections are rewarded. Offer adds the dialog to the
 * menu's queue if the level is high enough and the stored flag isn't set; Build lays out three
 * sample items, the text and an OK button. As soon as the built panel starts, it stores the flag,
 * and later calls of Offer return at once.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells a player, once on a device, that full sets pay.</summary>
public sealed class CollectionsPromoDialog : Component
{
    public const string Path = "UI/CollectionsPopupDialog", SeenKey = "CollectionsPromoDialog_pk";

    private const int FromLevel = 5;

    public static bool WasSeenBefore => ZuvoPlayerPrefs.GetBool(SeenKey);

    public static void Offer(MenuEntry entry)
    {
        // A player of level 4 gets nothing and the flag stays unset, so the offer still comes once
        // he has reached level 5.
        if (WasSeenBefore || entry.Level < FromLevel) return;
        // The button into which the dialog fades is resolved inside the callback, not at the time
        // of the offer.
        entry.Limited.AddDialog(
            entry.Dialog<DialogFadeTo>(
                Path, dialog => dialog.SetFadeOutTransform(entry.Services.Resolve<Button>(OpenCollectionsButton.TileId).Rect)),
            ShowRequestInfo.EveryEntry("CollectionsPopupDialog"));
    }

    public static ScreenObject Build()
    {
        var (dialog, ok) = (new DialogFadeTo(), new GlazedButton { Text = LocText.OK_BUTTON, Kind = ButtonKind.Lemon });
        ok.Clicked += dialog.UI_Quit;
        var panel = Notice.Panel(
            "CollectionsPopupDialog", 660,
            Notice.Room(
                "Finds", 216,
                Find(CollectablesServiceConstants.AvatarFramesCollectablesId, 3, -196, 156),
                Find(CollectablesServiceConstants.DiceCollectablesId, 79, 0, 196),
                Find(CollectablesServiceConstants.BoardsCollectablesId, 24, 196, 156)),
            Notice.Row(Notice.Title(LocText.COLLECT_AND_WIN_TITLE)),
            Notice.Row(Notice.Text($"{LocText.COMPLETE_COLLECTIONS_TO_WIN_INFO}\n{LocText.OPEN_GIFTBOXES_TO_COLLECT_INFO}")),
            Notice.Buttons(ok));
        // Put on the panel so that its OnStarted runs with the dialog; without it the flag would
        // never be stored.
        panel.AddComponent(new CollectionsPromoDialog());
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted()
    {
        // Stored at the start, not on OK, so the dialog counts as seen however it is closed.
        ZuvoPlayerPrefs.SetBool(SeenKey, true);
        ZuvoPlayerPrefs.Save();
    }

    /// <summary>
    /// The three tiles stand at x = -196, 0 and 196. The middle one, 196 wide, ends at 98 and its
    /// neighbour, 156 wide, begins at 196 - 78 = 118, which leaves 20 between them.
    /// </summary>
    private static ScreenObject Find(string collectionId, int itemId, float x, float width)
    {
        var tile = ItemTiles.Tile(TileStyle.Bare).Placed(At.Bottom, x, 4, width, width * 1.06f);
        tile.AddComponent(new ShownItem(collectionId, itemId));
        return tile;
    }

    /// <summary>
    /// Fills the tile on which it sits. It is a component because the provider is injected, while
    /// the static Build has no container to ask.
    /// </summary>
    private sealed class ShownItem(string collectionId, int itemId) : Component
    {
        [Inject] private readonly CollectableProvider collectables = null!;

        protected override void OnCreated()
        {
            var tile = GetComponent<CollectableMenuItem>()!;
            tile.Set(collectables.Get(itemId, collectionId));
            tile.DisableEquipBtn();
        }
    }
}
