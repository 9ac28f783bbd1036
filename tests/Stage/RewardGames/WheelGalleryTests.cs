using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using Tests.Stage.Menu;

namespace Tests.Stage.RewardGames;

public sealed class WheelGalleryTests
{
    [Fact]
    public async Task Wheels()
    {
        await MenuArt.Prepare();
        using var stage = WheelStage.WithRipeWheel();
        stage.Tap("CollectBonus");
        stage.AwaitFreeWheel();
        Save(stage, "free");
        // The feed makes up its strangers: once in a few hundred times, none has won enough for a preview.
        if (stage.World.Find<SpinWheelRecentWinnerData>()!.GetCache().Any(static win => win.AllowRaise))
        {
            stage.RunUntil(() => stage.World.FindAll<Animator>().Any(static preview => preview.IsIn("SpinWinnerAppear")), "a winner");
            Save(stage, "winner-preview");
        }
        stage.Tap("DoubleSpin");
        stage.WatchAdvert();
        stage.AwaitPrize();
        Save(stage, "won");
        stage.AwaitPaidWheel(0);
        Save(stage, "paid-0");
        stage.Tap("ShowWinners");
        Save(stage, "winners");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Press(Key.Escape);
        Save(stage, "prompt");
        stage.Press(Key.Escape);
        stage.AwaitNoWheel();
        Save(stage, "menu");
    }

    [Fact]
    public async Task Events()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, prepare: static (server, _) => server.Begin(GameEventId.SPINSANITY));
        stage.Await<SpinomaniaDialog>().CloseDialog();
        Save(stage, "menu-event");
        foreach (var look in SpinEventLook.All)
        {
            var dialog = stage.Get<DialogManager>().CreateDialog(look.DialogPath);
            Save(stage, $"event-{look.Event}");
            dialog.SceneObject.Destroy();
        }
        stage.OpenPaidWheel(0);
        for (int tier = 1; tier < 6; tier++)
        {
            stage.Tap($"Tier{tier}");
            stage.AwaitPaidWheel(tier);
            Save(stage, $"paid-{tier}");
        }
    }

    [Fact]
    public async Task A_jackpot_on_the_mystery_wheel()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, server: new(staging: true));
        stage.Server.Begin(GameEventId.SPIN_MYSTERY);
        stage.Exchange();
        stage.OpenPaidWheel(3);
        Save(stage, "mystery");
        stage.World.Input.Post(InputEvent.KeyDown(Key.J));
        stage.BuySpin();
        stage.AwaitPrize();
        Save(stage, "jackpot");
        stage.AwaitPaidWheel(4);
        stage.AssertCounterIsTrue();
    }

    private static void Save(OnlineStage stage, string name)
    {
        stage.Settle();
        stage.Save($"gallery/wheels/{name}");
        Assert.Empty(stage.Errors);
    }
}
