using Externals;
using Game;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage.Collections;

public sealed class GiftboxGalleryTests
{
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public async Task Opening(int tier)
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 9_000, width: tier == 2 ? 1024 : 1280, height: tier == 2 ? 768 : 720);
        stage.GiveBoxes(tier);
        stage.RunUntilPrompt(LocText.TAP_TO_OPEN);
        Save(stage, $"box{tier}-closed");
        var opening = stage.Get<DialogManager>().GetDialog<GiftboxOpeningDialog>()!;
        for (int card = 0; !opening.Summary.IsActive; card++)
        {
            stage.Tap("TapArea");
            stage.RunUntilPrompt(LocText.TAP_TO_CONTINUE);
            if (opening.Summary.IsActive || card == tier - 1)
                Save(stage, opening.Summary.IsActive ? $"box{tier}-summary" : $"box{tier}-card");
            else if (tier == 1 && card == 1) Save(stage, "box-unlocks");
        }
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Dialogs()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 9_000);
        var dialogs = stage.Get<DialogManager>();
        foreach (int points in (int[])[6, 4])
        {
            stage.Server.Do<LocalServer.WinPoints>(winPoints => winPoints.Add(stage.UserId, points));
            stage.Settle();
            Save(stage, $"menu-plus-{points}");
        }
        Show("chances", () => dialogs.CreateDialog(GiftboxChancesDialog.Path));
        Show("offer", () => dialogs.CreateDialog(GiftboxSellOfferDialog.V1Path));
        Show("first-offer", () => dialogs.CreateDialog(GiftboxSellOfferDialog.V2Path));
        Show("store", () => dialogs.CreateDialog<SegmentedStoreDialog>(SegmentedStoreDialog.Path)!.Set(StoreSegment.Giftbox));
        Show("extra-card", () => GiftboxExtraRewardsDialog.Offer(dialogs));
        Show("new-die", () => NewCollectableUnlockedDialog.Open(dialogs, "Dice", [9]));
        Show("new-emotes", () => NewCollectableUnlockedDialog.Open(dialogs, "Emotes", [16, 22, 25, 30, 41]));
        Show("item-unlocked", () => dialogs.CreateDialog<CollectionItemUnlockedDialog>(CollectionItemUnlockedDialog.Path)!
            .Play("Dice", 11, autoSelectItem: false, autoHideAfterAnimation: false, 0.25f, 0.5f));

        stage.Draw("Dice", 16, 4);
        WildCardDialog.Open(dialogs, [stage.Draw("Dice", 16, 2)]);
        stage.RunUntilPrompt(LocText.TAP_TO_REVEAL_TEXT);
        stage.Tap("TapArea");
        Save(stage, "spare-cards-flying");
        stage.RunUntilPrompt(LocText.TAP_TO_CLAIM_TEXT);
        Save(stage, "spare-cards");
        Assert.Empty(stage.Errors);

        void Show(string name, Action open)
        {
            open();
            stage.Settle();
            Save(stage, name);
            dialogs.ForemostDialog!.CloseDialog();
            stage.Settle();
        }
    }

    private static void Save(OnlineStage stage, string name) => stage.Save($"gallery/giftboxes/{name}");
}
