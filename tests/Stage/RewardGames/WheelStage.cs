/*
 * Lets tests reach a wheel, spin it and read its prize on an OnlineStage. A free wheel is made due
 * on the server beforehand, while a paid one is opened straight on the dialog container. The
 * waiting members look at the live dialog again and again, so a test opens or awaits a wheel, then
 * taps, then reads the prize.
 */
using Externals;
using Game;

namespace Tests.Stage.RewardGames;

/// <summary>What a player does and sees at the wheels.</summary>
internal static class WheelStage
{
    public static OnlineStage WithRipeWheel(long coins = 1000) =>
        new(level: 12, coins: coins, prepare: static (server, me) => server.RipenWheel(me.Id));

    /// <summary>Brings the hourly bonus to its last stage, and lets that one's hour pass.</summary>
    public static void RipenWheel(this LocalServer.Tests.TestServer server, string userId)
    {
        // The server moves one stage per call, so four calls lead to the last one. The hour is
        // skipped only afterwards, because it has to pass for that stage.
        for (int stage = 0; stage < 4; stage++) server.Do<LocalServer.HourlyBonus>(bonus => bonus.BeginNextStage(userId));
        server.Skip(TimeSpan.FromHours(1));
    }

    extension(OnlineStage stage)
    {
        public SpinTheWheelContainerDialog? Wheels => stage.World.Find<SpinTheWheelContainerDialog>();

        public void OpenPaidWheel(int tier)
        {
            SpinTheWheelContainerDialog.Open(
                stage.Get<DialogManager>(),
                wheels => wheels.ShowPremiumWheel(tier, "Test", WheelOrigin.DEBUG_CONSOLE, autoStartOffer: true));
            stage.AwaitPaidWheel(tier);
        }

        public void AwaitFreeWheel()
        {
            stage.RunUntil(() => stage.Wheels is { IsCurrentWheelPremium: false, CurrentWheel.IsIdle: true }, "the free wheel");
            stage.Frames(3);
        }

        public void AwaitPaidWheel(int tier) => stage.RunUntil(
            () => stage.Wheels?.CurrentWheel is PremiumRewardWheel { IsIdle: true, AllowClosing: true } wheel && wheel.Tier == tier,
            $"the wheel of tier {tier}", seconds: 30);

        public void BuySpin()
        {
            stage.Tap("BuySpin");
            stage.ConfirmPurchase();
        }

        /// <returns>What stands on the slot under the pointer once the wheel has come to rest.</returns>
        public string AwaitPrize()
        {
            // Either object may show, depending on the prize. Reading a slot before this would
            // catch the wheel in mid-turn.
            stage.RunUntil(() => stage.Wheels?.CurrentWheel?.SceneObject is { } wheel && (wheel.Find("Reward")!.Active || wheel.Find("Jackpot")!.Active), "the prize", seconds: 20);
            // A slot turned by an angle has that angle's cosine as Right.X, so 0.999 admits about
            // 2.6 degrees to either side. Single fails unless exactly one slot lies there.
            return stage.Wheels!.CurrentWheel!.SceneObject.GetComponentsInChildren<WheelPrizeItem>()
                .Single(static slot => slot.Transform.Right.X > 0.999f).CoinsText.Text;
        }

        public void AwaitNoWheel() => stage.RunUntil(() => stage.Wheels is null, "the end of the wheels", seconds: 15);

        public void AssertCounterIsTrue() =>
            stage.RunUntil(() => stage.See(GameUtil.FormatChips(stage.Account.Coins)) is not null, "the true sum on the counter");
    }
}
