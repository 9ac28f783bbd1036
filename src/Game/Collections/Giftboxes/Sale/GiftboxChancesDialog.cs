using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The three giftboxes side by side, and what the server says of each.</summary>
public sealed class GiftboxChancesDialog : ZuvoBehaviour
{
    public const string Path = "UI/DiceDialogs/GiftboxChancesDialog";

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    public required IReadOnlyDictionary<GiftboxType, GiftboxChancesItem> Items { get; init; }

    public required ImageFadeOutFadeIn LoadingSpinner { get; init; }

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var chances = new GiftboxChancesDialog
        {
            Items = GiftboxList.All.ToDictionary(static box => box.Type, GiftboxChancesItem.Build), LoadingSpinner = new(),
        };
        var panel = Notice.Panel(nameof(GiftboxChancesDialog), 940,
            Notice.Row(Notice.Title(LocText.GIFTBOX_CHANCES_TITLE)),
            Notice.Row(Notice.Text(LocText.GIFTBOX_CHANCES_TEXT)),
            GiftboxSellOfferDialog.Shelf([.. GiftboxList.All.Select(box => chances.Items[box.Type].UnderBox(box))]),
            new ScreenObject("Spinner")
            {
                Active = false, Place = (At.TopLeft, 26, -26, 40, 40),
                Components = [new LayoutElement { Ignore = true }, chances.LoadingSpinner, new Spinner()],
            },
            Notice.Close(dialog));
        panel.AddComponent(chances);
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnCreated()
    {
        LoadingSpinner.Show(0, 0.3f);
        mainServer.GiftboxesService.GetGiftboxTypeInfo(new GetGiftboxTypeInfoReq()).SetTarget(this)
            .OnComplete(answer =>
            {
                foreach (var (type, info) in answer.BoxTypeInfo ?? []) Items.GetValueOrDefault(type)?.SetItem(info);
                LoadingSpinner.Hide(0.3f);
            })
            .OnFailed(() =>
            {
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
                dialog.CloseDialog();
            });
    }
}
