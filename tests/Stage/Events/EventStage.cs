using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.RewardGames;

namespace Tests.Stage.Events;

/// <summary>What a player does and sees during an event.</summary>
internal static class EventStage
{
    /// <summary>In a quiet menu: a dialog with which the event greets him is closed.</summary>
    public static OnlineStage During(
        GameEventId kind, Action<TestServer, TestPlayer>? prepare = null, string language = "en", int level = 12, long coins = 50_000)
    {
        var stage = new OnlineStage(level, coins, language: language, prepare: (server, me) =>
        {
            server.Begin(kind);
            prepare?.Invoke(server, me);
        });
        stage.CloseAll();
        return stage;
    }

    public static void Collect(this TestServer server, string userId, GameEventId kind, int points) =>
        server.Do((CollectingEvents events) => events.Add(userId, kind, points));

    /// <summary>Two wins and a room, without the client.</summary>
    public static void Qualify(this TestServer server, TestPlayer player)
    {
        server.FinishGame(player.Id);
        server.FinishGame(player.Id);
        player.Send(new DataMainServer.LeaderboardGameEvent.JoinLeaderboardEventReq());
    }

    extension(OnlineStage stage)
    {
        public void CloseAll() => stage.RunUntil(
            () => stage.CloseForemostUnless(
                stage.Get<DialogManager>().CreatedDialogCount == 0 && stage.Get<SequenceRunner>() is { CurrentTask: null } queue
                && queue.GetCount() == 0),
            "a quiet menu", seconds: 30);

        /// <summary>For waiting behind whatever else has something to say.</summary>
        public bool CloseForemostUnless(bool hasArrived)
        {
            if (!hasArrived && stage.Get<DialogManager>().ForemostDialog is { CurrentState: DialogState.SHOWN } dialog)
                dialog.CloseDialog();
            return hasArrived;
        }

        public SceneObject? PageOf(GameEventId kind) => stage.Get<MenuEventView>().PageParent.SceneObject.Find($"{kind}_Page");

        /// <summary>By its page in the menu, until the dialog has its data.</summary>
        public T Open<T>(GameEventId kind) where T : Component
        {
            stage.RunUntil(() => stage.PageOf(kind) is not null, $"the page of {kind}");
            stage.Frames(2);
            stage.PageOf(kind)!.GetComponent<Button>()!.Click();
            return stage.Shown<T>();
        }

        /// <summary>From wherever the menu stands, until the dialog has come to rest.</summary>
        public T OpenAnew<T>(GameEventId kind) where T : Component
        {
            stage.RunUntilMenu();
            stage.CloseAll();
            var dialog = stage.Open<T>(kind);
            // One with rooms turns to the dearest by itself.
            stage.Run(1);
            return dialog;
        }

        public T Shown<T>() where T : Component
        {
            stage.RunUntil(() => stage.World.Find<T>() is not null, typeof(T).Name, seconds: 20);
            stage.Settle();
            return stage.World.Find<T>()!;
        }

        /// <summary>The free wheel that is about to open.</summary>
        public void SpinAndLeave()
        {
            stage.AwaitFreeWheel();
            stage.Tap("NormalSpin");
            stage.AwaitPaidWheel(tier: 0);
            stage.Wheels!.SceneObject.GetComponentInParent<ClaimingDialog>()!.Leave();
            stage.AwaitNoWheel();
        }

        /// <summary>The newest first.</summary>
        public IEnumerable<long> Paid(DataMainServer.CoinChangeReason reason) =>
            stage.Server.Get<Ledger>().LogOf(stage.UserId).Where(entry => entry.Reason == reason).Select(static entry => entry.CoinsDiff);

        public void AwaitText(string textOrName) => stage.RunUntil(() => stage.See(textOrName) is not null, textOrName, seconds: 20);
    }
}
