using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>What a player meets who wants something and lacks the charges for it.</summary>
public sealed class ChargesOfferShower
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly Container container = null!;

    /// <summary>At a table no dialog comes between him and his game.</summary>
    public void Show(string purchaseOrigin)
    {
        LogUtil.Log($"Too few charges for {purchaseOrigin}");
        if (!container.IsBound<GameController>()) dialogManager.CreateDialog(ChargesOfferDialog.Path);
        else
        {
            InGameNotificationManagerSingleton.DisplayNotification(
                LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT, notificationType: InGameNotificationType.NEGATIVE);
        }
    }
}

/// <summary>Three packs of charges, doubled for a player's first purchase.</summary>
public static class ChargesOfferDialog
{
    public const string Path = "UI/ChargesOfferDialog";

    /// <summary>Each costs what the pack in the same place of <see cref="ChargeWares.Packs"/> does.</summary>
    private static readonly string[] Tiers =
        [IAPProductIdList.PersonalizedTier2, IAPProductIdList.PersonalizedTier5, IAPProductIdList.PersonalizedTier10];

    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        ScreenObject[] wares = [.. Tiers.Zip(ChargeWares.Packs, static (tier, pack) => Ware(tier, pack.ProductId, pack.Picture))];
        var promise = Notice.Row(Writing.Line(LocText.CHARGES_OFFER_DOUBLED_TEXT, Theme.Strong(18, Theme.BloomDeep), At.Center));
        var panel = Notice.Panel(
            "ChargesOfferDialog", 640,
            StallLook.Awning(LocText.BUY_CHARGES, Theme.Sea),
            Notice.Row(Notice.Text(LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT)),
            ChargeWares.Row(wares),
            promise,
            StoreDialog.CloseButton(dialog));
        panel.AddComponent(new CloseDialogUponAnyPurchaseSuccess());
        panel.AddComponent(new InitialChargesOfferElements
        {
            ObjectsToActivate = [promise],
            PurchaseButtons = [.. wares.Select(static ware => ware.GetComponent<DiceChargesPurchasePanelPersonalized>()!)],
        });
        return DialogScreen.Around(dialog, panel);
    }

    private static ScreenObject Ware(string tier, string packId, Thing picture)
    {
        var buy = new GlazedButton { Kind = picture == ChargeWares.Jar ? ButtonKind.Lemon : ButtonKind.Sea };
        Label amount = Writing.Line("", Theme.Round(26), At.Center), usual = StallLook.SlipWords();
        var twice = StallLook.Slip("Twice", StallLook.SlipWords("×2", 20), Theme.Bloom).Placed(At.TopRight, 0, -22, 56, 34);
        var former = StallLook.Slip("Usual", usual, Theme.InkSoft).Placed(At.Top, 0, -170, 70, 26);
        new ScreenObject("Stroke") { Fill = new(12, 7), Components = [new Painted { Draw = Strike, Reach = 2 }] }
            .Transform.SetParent(former.Transform, keepWorldPlace: false);
        var ware = ChargeWares.Ware(tier, picture, amount, buy, twice, former);
        ware.AddComponent(new DiceChargesPurchasePanelPersonalized
        {
            ProductId = tier, PackId = packId, Origin = nameof(ChargesOfferDialog), BuyButton = buy, ChargesText = amount,
            UsualChargesText = usual, OfferMarks = [twice, former],
        });
        return ware;
    }

    private static void Strike(SKCanvas canvas, SKSize size)
    {
        using var stroke = Shape.Polygon(new(0, size.Height), new(size.Width, 0));
        canvas.Line(stroke, 1.5f, SKColors.White.Alpha(0.8f));
    }
}
