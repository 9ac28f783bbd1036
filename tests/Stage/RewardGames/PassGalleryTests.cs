using DataMainServer.BattlePassService;
using DataMainServer.CollectablesService;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.Events;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage.RewardGames;

public sealed class PassGalleryTests
{
    [Fact]
    public async Task Track_and_offers()
    {
        await MenuArt.Prepare();
        using var stage = PassStage.InSeason(static progress =>
        {
            (progress.Level, progress.Points) = (3, 120);
            progress.Claims = [new(0, IsPaid: false, new Prize(), [])];
        });
        var dialogs = stage.Get<DialogManager>();
        Save(stage, "menu");
        stage.OpenTrack();
        Save(stage, "level-reached");
        stage.Settle();
        Save(stage, "shine");
        stage.RunUntil(() => stage.World.Find<PassingNotice>() is null, "end of the notice");
        Save(stage, "track");
        stage.TapReward(29, isPaid: false);
        Save(stage, "track-end");
        string[] paths =
        [
            BattlePassInfoDialog.Path, SeasonPassPurchaseDialogName.WithBoost, SeasonPassPurchaseDialogName.NoBoost,
            SeasonPassPurchaseDialogName.MidSeason,
        ];
        foreach (string path in paths) SaveAndClose(path);
        stage.Buy(IAPProductIdList.BattlePass);
        Save(stage, "welcome");
        stage.Settle();
        SaveAndClose(BattlePassPurchaseBoostDialog.Path);

        var rewards = stage.Pass.Levels.Take(10).Select(static level => level.FreeReward!).ToList();
        stage.Server.Do<Notifications>(notifications => notifications.Leave(
            stage.UserId, PersistentNotificationType.UncollectedBattlePassRewards,
            new UncollectedRewardsNotification { SeasonNumber = 2, Uncollected = rewards }));
        stage.Await<BattlePassUncollectedRewardsDialog>();
        Save(stage, "left-over");

        void SaveAndClose(string path)
        {
            var dialog = dialogs.CreateDialog(path);
            Save(stage, Path.GetFileName(path));
            dialog.SceneObject.Destroy();
        }
    }

    [Fact]
    public void Points_at_the_table()
    {
        using var stage = PassStage.InSeason(static progress => (progress.Level, progress.Points) = (2, 180));
        var game = OnlineGame.Begin(stage, TestGames.AboutToWin()).RunUntilRunning().PlayToEnd();
        game.RunUntilSeen(Translator.T(LocKey.LEVEL_LABEL, 4));
        stage.Settle();
        stage.Save("gallery/pass/points");
    }

    [Fact]
    public void Points_of_quests_and_of_the_hot_board()
    {
        using var stage = PassStage.InSeason();
        stage.Server.Begin(DataMainServer.GameEvents.GameEventId.HOT_BOARD);
        stage.RestartGame();
        stage.RunUntilMenu();
        stage.CloseAll();
        foreach (string button in (string[])["QuestsTile", "HotBoardInfo"])
        {
            stage.Tap(button);
            Save(stage, button);
            stage.CloseAll();
        }
        OnlineGame.Begin(stage, TestGames.AboutToWin(), stage.Get<HotBoardMenu>().HotRoom!.RoomId!).PlayToEnd();
        stage.RunUntil(() => stage.See(LocText.HOT_BOARD) is not null, "coins of the hot board");
        stage.Settle();
        stage.Save("gallery/pass/hot-win");
        Assert.Equal((1, 50), stage.Progress);
    }

    [Fact]
    public void Items_of_the_seasons()
    {
        using var stage = new OnlineStage();
        var sheet = new ScreenObject("Sheet") { Components = [new ScreenCanvas { Depth = 2000 }, new Wash { Color = Theme.Plaster }] };
        var items = ItemCatalogue.CollectionIds.SelectMany(ItemCatalogue.Of).Where(static item => item.BoundSeasonPassNumber > 0);
        foreach (var season in items.GroupBy(static item => item.BoundSeasonPassNumber - 1))
        {
            foreach (var (place, item) in season.Index())
            {
                var picture = new ItemGraphic { Item = stage.Get<CollectableProvider>().Get(item.Id, item.CollectionId) };
                float x = (season.Key % 3 * 425) + (place == 0 ? 8 : 96 + (82 * place)), y = 10 + (season.Key / 3 * 178);
                new ScreenObject { Box = (x, y, place == 0 ? 166 : 78, 160), Components = [picture] }.Transform.SetParent(
                    sheet.Transform, false);
            }
        }
        sheet.Transform.SetParent(stage.World.KeptRoot.Transform, keepWorldPlace: false);
        Save(stage, "items");
    }

    private static void Save(OnlineStage stage, string name)
    {
        stage.Settle();
        stage.Save($"gallery/pass/{name}");
        Assert.Empty(stage.Errors);
    }
}
