/*
 * Offers the giftboxes of GiftboxPurchasePanel in a dialog, with or without a hostess beside them.
 * Build lays out the panel, and Open creates the dialog from a path and notes what led to it. When
 * the dialog starts, that origin is passed down to the purchase panels, so Open has to set it
 * before OnStarted runs.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Offers the two better giftboxes. Daphne presents them to who has never bought one.</summary>
public sealed class GiftboxSellOfferDialog : Component
{
    public const string V1Path = "UI/DiceDialogs/GiftboxSellOfferV1Dialog", V2Path = "UI/DiceDialogs/GiftboxSellOfferV2Dialog";

    /// <summary>What has led here, for the analytics.</summary>
    public string? Origin { get; set; }

    /// <summary>Below the title.</summary>
    public required Label Sentence { get; init; }

    public static IDialog Open(DialogManager dialogs, string path, string origin)
    {
        var dialog = dialogs.CreateDialog(path);
        // Whatever is built for the path must hold this component, or the assignment fails on
        // null.
        dialog.SceneObject.GetComponentInChildren<GiftboxSellOfferDialog>()!.Origin = origin;
        return dialog;
    }

    public static ScreenObject Build(bool hasHostess)
    {
        var dialog = new DialogSimple();
        var sentence = Notice.Text(LocText.GIFTBOX_SELL_OFFER_WIP_DIALOG_TEXT_2);
        var hostess = new ScreenObject("Hostess")
        {
            Components = [new LayoutElement { PreferredWidth = 306, PreferredHeight = 446 }],
            Children =
            [
                // She rises from the panel's lower edge.
                new ScreenObject("Figure")
                {
                    Place = (At.Bottom, 0, -14, 328, 478), Components = [new HostessFigure { State = HostessState.CHEER }],
                },
            ],
        };
        // With the hostess the panel is 980 wide, and 660 without. In a tall window she is hidden
        // and the panel shrinks to 660, then grows back when the window is no longer tall.
        const float width = 660, widthWithHostess = 980;
        var panel = Notice.Panel(nameof(GiftboxSellOfferDialog), hasHostess ? widthWithHostess : width,
            Notice.Row(Notice.Title(LocText.GIFTBOX_SELL_OFFER_WIP_DIALOG_TEXT_4)),
            Notice.Row(sentence),
            Shelf(hasHostess ? [hostess, .. GiftboxPurchasePanel.Columns()] : GiftboxPurchasePanel.Columns()),
            Notice.Close(dialog));
        // In a tall window the boxes need the room.
        if (hasHostess)
            panel.AddComponent(new TallDialog(isTall => (hostess.Active, panel.Rect.Width) = (!isTall, isTall ? width : widthWithHostess)));
        // Sits on the panel, above the boxes, so that OnStarted finds the purchase panels among
        // its children.
        panel.AddComponent(new GiftboxSellOfferDialog { Sentence = sentence });
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }

    internal static ScreenObject Shelf(SceneObject[] boxes) => new("Boxes")
    {
        Components = [new RowLayout { Padding = new(0, 8, 0, 0), Spacing = 24, Alignment = At.Bottom }, new ReadingOrder()],
        Children = boxes,
    };

    protected override void OnStarted()
    {
        // Inactive panels are included, so that one shown later has its origin too. An Origin of
        // "Shop" becomes "Shop/GiftboxSellOfferDialog", and on purchase the panel adds a slash and
        // the NameKey of its box.
        foreach (var panel in SceneObject.GetComponentsInChildren<GiftboxPurchasePanel>(includeInactive: true))
            panel.Origin = $"{Origin}/{nameof(GiftboxSellOfferDialog)}";
    }
}
