/*
 * Builds a small notice for a player with too few coins, whose button leads to the store. Build
 * puts the panel together and attaches the component, which receives the same button and wires it
 * on start.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Says that the coins don't reach, and shows the way to the store.</summary>
public sealed class NotEnoughChipsDialog : ZuvoBehaviour
{
    public const string Path = "UI/NotEnoughChipsDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly StoreDialogLauncher storeLauncher = null!;

    public required Button StoreButton { get; init; }

    public static ScreenObject Build()
    {
        // Made before the panel because the close button needs it.
        var dialog = new DialogSimple();
        var store = new GlazedButton { Text = LocText.OPEN_STORE_BUTTON, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "NotEnoughChips",
            Notice.Crest(Wares.Stacks),
            Notice.Row(Notice.Text(LocText.NOTIFICATION_NOT_ENOUGH_COINS)),
            Notice.Buttons(store),
            Notice.Close(dialog));
        panel.AddComponent(new NotEnoughChipsDialog { StoreButton = store });
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted() => StoreButton.Clicked += () =>
    {
        // Closed first, so that the notice doesn't stay open beside the store it leads to. The
        // store then opens at the coins, without an offer, and with this class's name as the
        // origin.
        dialog.CloseDialog();
        storeLauncher.Show(nameof(NotEnoughChipsDialog), showOffer: false, StoreSegment.Coins);
    };
}
