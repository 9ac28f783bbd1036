using System.Numerics;
using DataMainServer.GameEvents;
using DataMainServer.LuckyBoxService;
using Engine;
using Externals;
using Game;
using LocalServer;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage.RewardGames;

public sealed class CardAndBoxGalleryTests
{
    [Fact]
    public async Task Cards()
    {
        await MenuArt.Prepare();
        using var stage = CardAndBoxSteps.During(GameEventId.SCRATCH_CARD);
        Save(stage, "cards-menu");
        stage.Get<DialogManager>().CreateDialog(ScratchPopupDialog.Path);
        Save(stage, "cards-popup", after: 0.4);
        stage.Tap(LocText.SCRATCH_TEXT);
        foreach (int tier in (int[])[0, 1, 2, 6])
        {
            stage.RunUntil(() => stage.See("Pack0") is not null, "the packs");
            stage.Settle();
            Save(stage, $"card{tier}-packs");
            if (tier == 1)
            {
                stage.Touch("Pack0");
                ContactSheet.Save(stage, "gallery/cards-and-boxes/card1-unpacking", seconds: 0.07);
            }
            stage.RunUntilCardIsOffered(tier);
            if (tier < 2) Save(stage, $"card{tier}-offered");
            stage.GiveTicket(TicketKind.ScratchCard, tier);
            var card = stage.RunUntilScratchable();
            if (tier == 1) Save(stage, "card1-waiting");
            stage.Drag(stage.PixelOf(card.Squares[0].Rect) + new Vector2(-40, -30), stage.PixelOf(card.Squares[5].Rect));
            stage.Drag(stage.PixelOf(card.Squares[0].Rect) + new Vector2(-40, 20), stage.PixelOf(card.Squares[2].Rect));
            if (tier == 2) Save(stage, "card2-scratched");
            stage.ScratchCard();
            if (tier == 2) stage.Get<ScratchCardRepresentation>().DEBUG_SetTier(6);
            if (tier == 6) Save(stage, "card6-won", after: 0.8);
        }
        stage.RunUntilCardIsOffered(6);
        stage.Press(Key.Escape);
        Save(stage, "cards-prompt", after: 0.4);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Boxes()
    {
        await MenuArt.Prepare();
        using var stage = CardAndBoxSteps.During(GameEventId.LUCKY_BOX);
        stage.Tap("LuckyBoxButton");
        Save(stage, "box-clover", after: 1.4);
        Save(stage, "box-swap", after: 1.35);
        stage.RunUntil(() => stage.World.Find<LuckyBoxDialog>()!.PurchaseButtons[0].Interactable, "the choice");
        Save(stage, "box-choice");
        stage.Line.AnswerNext<ClaimLuckyBoxReq>(new ClaimLuckyBoxRes
        {
            Reward = new() { BaseCoins = 2_400_000, CloverExtraCoins = 1_200_000, JackpotExtraCoins = 20_000_000, TotalCoins = 23_600_000 },
        });
        stage.GiveTicket(TicketKind.LuckyBox, 6);
        Save(stage, "box-jackpot", after: 2.3);
        stage.Press(Key.Escape);

        var dialogs = stage.Get<DialogManager>();
        dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(new Template<DialogSimple>(AllPots)));
        Save(stage, "box-tiers", after: 2);
        Assert.Empty(stage.Errors);
    }

    private static ScreenObject AllPots()
    {
        var pots = Enumerable.Range(0, 7).Select(static tier =>
            GiftboxLook.Centred("Pot", (tier - 3) * 168, 0, 164, 164, new ThingGraphic { Thing = LuckyBoxAssets.Of(tier).Closed }));
        return DialogScreen.Around(new DialogSimple(), Notice.Panel("Pots", 1240, Notice.Room("Shelf", 180, [.. pots])));
    }

    private static void Save(OnlineStage stage, string name, double after = 0)
    {
        stage.Run(after);
        stage.Save($"gallery/cards-and-boxes/{name}");
    }
}
