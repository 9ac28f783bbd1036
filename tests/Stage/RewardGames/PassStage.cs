using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;

namespace Tests.Stage.RewardGames;

/// <summary>What a player does and sees at the season's pass.</summary>
internal static class PassStage
{
    /// <summary>In the menu of a running season whose introduction and first offer he has seen.</summary>
    public static OnlineStage InSeason(Action<PassProgress>? progress = null, int level = 12, Action<TestServer, TestPlayer>? prepare = null)
    {
        string season = "";
        return new OnlineStage(level: level, coins: 10_000, prepare: (server, me) =>
        {
            season = server.Begin(GameEventId.BATTLE_PASS, TimeSpan.FromDays(27)).Guid;
            if (progress is not null) server.Do<BattlePass>(pass => pass.Change(me.Id, progress));
            prepare?.Invoke(server, me);
        }, prepareDevice: _ =>
        {
            ZuvoPlayerPrefs.SetString(BattlePassInfoDialog.PREFS_KEY_LAST_KNOWN_BP_ID_INFO, season);
            ZuvoPlayerPrefs.SetString(BattlePassPurchaseDialog.PREFS_KEY_LAST_KNOWN_BP_ID_PURCHASE, season);
        });
    }

    extension(OnlineStage stage)
    {
        public BattlePassHelper Pass => stage.Get<BattlePassHelper>();

        public (int Level, int Points) Progress => (stage.Pass.GetCurrentLevel(), stage.Pass.GetCurrentPointsInCurrentLevel());

        public void OpenTrack()
        {
            stage.Tap(nameof(BattlePassMiniButton));
        }

        /// <summary>Scrolls there and taps the reward itself.</summary>
        public void TapReward(int level, bool isPaid)
        {
            var row = stage.World.FindAll<BattlePassLevelView>().Single(row => row.CachedLevel == level);
            var scroll = row.SceneObject.GetComponentInParent<ScrollRectPosition>()!;
            scroll.ScrollTo(row.Rect, animate: false);
            stage.Frames(2);
            stage.World.Input.Tap((isPaid ? row.PaidItem : row.FreeItem!).SceneObject);
            stage.Settle();
        }

        /// <summary>It must be there or coming; then it is taken away.</summary>
        public void Dismiss<T>() where T : Component
        {
            stage.Await<T>().SceneObject.GetComponentInParent<IDialog>()!.FadeOut();
            stage.RunUntil(() => stage.World.Find<T>() is null, $"end of {typeof(T).Name}");
        }
    }
}
