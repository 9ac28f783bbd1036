using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;
using static Tests.Stage.Collecting;

namespace Tests.Stage;

public sealed class CollectionsGalleryTests
{
    [Fact]
    public void They_run_from_the_right_in_Arabic()
    {
        using var stage = Collector(SupportedLanguages.Arabic);
        stage.PutOn(DiceId, 79);
        stage.Tap(OpenCollectionsButton.TileId);
        Save(stage, "dice-from-right");
        AssertFromRight("DiceTab", "BoardsTab", "CloseCollections");
        AssertFromRight("PreviousSet", "Set 10", "Set 9", "Set 8", "NextSet");
        AssertFromRight("SetReward", "Item 79", "SidePanel");
        stage.Drag(new Vector2(500, 420), new Vector2(700, 420), seconds: 0.2);
        Assert.Equal(8, stage.World.Find<CollectionView>()!.ShownSetId);
        stage.Tap(CollectionsDialog.TrophyCollectionId + "Tab");
        Save(stage, "trophy-from-right");

        void AssertFromRight(params string[] names) =>
            Assert.Equal(names, names.OrderByDescending(name => RectTransformUtils.GetRectCenterScreenPosition(stage.See(name)!.Rect).X));
    }

    [Fact]
    public async Task The_collections_can_be_seen()
    {
        await MenuArt.Prepare();
        using var stage = Collector();
        stage.Services.Resolve<ICollectableUsageTracker>(DiceId).MarkAsNew(74);
        stage.PutOn(DiceId, 79);
        Save(stage, "menu");
        stage.Tap(OpenCollectionsButton.TileId);
        Save(stage, "dice");
        stage.Tap("Item 78");
        Save(stage, "buy-item");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("Set 10");
        stage.RunUntil(() => stage.See(LocText.CONTINUE_BUTTON) is not null, "the reward");
        stage.Settle();
        Save(stage, "set-reward");
        stage.Tap(LocText.CONTINUE_BUTTON);
        Save(stage, "set-claimed");
        foreach (string tab in (string[])[BoardsId, FramesId, EmotesId, CollectionsDialog.TrophyCollectionId])
        {
            stage.Tap(tab + "Tab");
            if (tab == BoardsId) stage.World.Find<CollectionView>()!.ShowSet(4);
            stage.Settle();
            Save(stage, tab.ToLowerInvariant());
        }
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Their_offers_and_choices_can_be_seen()
    {
        await MenuArt.Prepare();
        using var stage = Collector();
        stage.Server.Begin(GameEventId.DICE_STORM);
        stage.RestartGame();
        stage.Await<DiceStormDialog>();
        Leave("storm");
        Save(stage, "storm-page");
        Show<IDialog>("charges-store", ChargesStoreDialog.Path);
        Show<IDialog>("charges-offer", ChargesOfferDialog.Path);
        Show<IDialog>("promo", CollectionsPromoDialog.Path);
        Show<IDialog>("offer-charges", MatchMakingChargesOfferDialog.Path);
        Show<IDialog>("offer-dice", MatchMakingSelectDiceOfferDialog.Path);
        Show<IDialog>("pack-dice", DicePurchaseSelectionDialog.Path);
        Show<CollectableSelectionDialog>("choice", CollectableSelectionDialog.Path, static dialog => dialog.Set(
            BoardsId, SelectableItemTier.Common, 5, LocText.COMMON_BOARD_CHOOSE, LocText.COMMON_BOARD_ALLOWNED, static _ => { }));
        Show<DicePurchaseReceivedDialog>(
            "dice-received", DicePurchaseReceivedDialog.Path, static dialog => dialog.Set(79, LocText.DICE_UNLOCKED_TEXT, null, true));
        Show<CollectablePreviewDialog>(
            "preview", CollectablePreviewDialog.Path, dialog => dialog.Set(stage.Get<CollectableProvider>().Get(24, BoardsId)));
        stage.World.Find<BetRoomButton>()!.ClickFromCode();
        stage.Settle();
        Save(stage, "own-board");
        Assert.Empty(stage.Errors);

        void Show<T>(string name, string path, Action<T>? setUp = null) where T : class
        {
            var dialog = stage.Get<DialogManager>().CreateDialog<T>(path)!;
            setUp?.Invoke(dialog);
            Leave(name);
        }

        void Leave(string name)
        {
            stage.Settle();
            Save(stage, name);
            stage.Get<DialogManager>().ForemostDialog!.CloseDialog();
            stage.Settle();
        }
    }

    [Fact]
    public void The_pickers_at_the_table_can_be_seen()
    {
        using var stage = Collector();
        stage.Services.Resolve<ICollectableUsageTracker>(DiceId).MarkAsNew(74);
        var game =
            OnlineGame.Begin(stage, OnlineGame.Race([(5, 6)], [(5, 6)], 2, 1, 2, 1), opponent: stage.Server.NewPlayer()).RunUntilRunning();
        game.PlayTurn();
        stage.Settle();
        Save(stage, "table");
        stage.Tap("DiceGameButton", "Dice 74");
        Save(stage, "dice-picker");
        stage.Tap(LocText.BOARDS);
        Save(stage, "board-picker");
        stage.Tap("ClosePicker", "Chat");
        Save(stage, "recent-emotes");
        stage.Tap("Set 1");
        Save(stage, "emote-set");
        game.Opponent.PlaysByItself = true;
        stage.Press(Key.Escape);
        game.PlayToEnd();
        stage.Tap("Rematch");
        Save(stage, "rematch");
        Assert.Empty(stage.Errors);
    }

    private static OnlineStage Collector(string language = SupportedLanguages.English) =>
        new(level: 12, coins: 50_000, charges: 100, prepare: GiveCollection, language: language);

    private static void GiveCollection(TestServer server, TestPlayer me)
    {
        server.GiveItems(me.Id, DiceId, [72, 74, 75, 79, .. Enumerable.Range(80, 8), 66]);
        server.GiveItems(me.Id, BoardsId, 19, 24);
        server.GiveItems(me.Id, FramesId, 1, 6);
        server.GiveItems(me.Id, EmotesId, 16, 17, 21, 25);
        server.Do<Collectables>(
            collectables => collectables.Give(me.Id, [new(DiceId, 73, 3), new(DiceId, 78, 1), new(BoardsId, 22, 2)], default));
        server.Do<Ledger>(ledger => ledger.Give(me.Id, new Prize { Trophy = "arena_cup_a" }, default));
    }

    /// <summary>Boards are painted on other threads.</summary>
    private static void Save(OnlineStage stage, string name)
    {
        stage.Await(() => stage.World.FindAll<GrownGraphic>().All(static graphic => !graphic.IsActive || graphic.IsGrown));
        foreach (var item in stage.World.FindAll<ItemGraphic>()) item.Repaint();
        stage.Frames(1);
        stage.Save($"gallery/collections/{name}");
    }
}
