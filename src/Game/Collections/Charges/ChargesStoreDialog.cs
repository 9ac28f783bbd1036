using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The stall that sells charges.</summary>
public static class ChargesStoreDialog
{
    public const string Path = "UI/ChargesStoreDialog";

    public static ScreenObject Build()
    {
        var dialog = new DialogFadeTo();
        var panel = Notice.Panel(
            "ChargesStoreDialog", 790,
            StallLook.Awning(LocText.CHARGES_TEXT, Theme.Sea),
            ChargeWares.Row(ChargeWares.All("ChargesStoreDialog/")),
            Notice.Row(Notice.Text(LocText.CHARGES_STORE_TEXT)),
            StoreDialog.CloseButton(dialog));
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>The menu's counter, whose plus leads here.</summary>
    public static ScreenObject Counter()
    {
        var counter = CounterLook.Charges(hasMore: true);
        counter.AddComponent(new OpenChargesStoreButton { Button = counter.GetComponent<Purse>()!.More });
        return counter;
    }
}

/// <summary>Makes a button open the store of charges.</summary>
public sealed class OpenChargesStoreButton : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;

    /// <summary>The one on the same object unless set.</summary>
    public Button Button { get => field ??= GetComponent<Button>()!; init; }

    public void OnButtonClick() => dialogManager.CreateDialog(ChargesStoreDialog.Path);

    protected override void OnCreated() => Button.Clicked += OnButtonClick;
}

public sealed class ChargesPurchasedAnimation : PurchasedAnimation
{
    public const string Path = "UI/Misc/ChargesPurchasedAnimation";

    public void StartAnim(long charges, Thing? image, Action? onDone)
    {
        (AmountText.Text, Picture.Thing) = (GameUtil.FormatWithCommas(charges), image ?? ChargeWares.Lantern);
        Play(onDone);
    }
}
