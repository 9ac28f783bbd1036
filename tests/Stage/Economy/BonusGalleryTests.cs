/*
 * Saves pictures of the bonus and piggy bank dialogs in the states a player can meet. Server and
 * managers are put into each state directly, then the menu or a dialog is opened and photographed.
 * Save settles the stage and fails on any logged error, and SaveAndClose also clears the dialog
 * away for the next picture.
 */
using DataMainServer.GameEvents;
using Externals;
using Game;
using Tests.Stage.Menu;

namespace Tests.Stage.Economy;

public sealed class BonusGalleryTests
{
    [Fact]
    public async Task Bonuses()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, coins: 9_000, prepare: static (server, me) =>
        {
            server.Do<LocalServer.HourlyBonus>(bonus => bonus.BeginNextStage(me.Id));
            // With 58 minutes gone the bonus is still counting down. The three minutes skipped
            // later make 61, past the hour after which it can be collected.
            server.Skip(TimeSpan.FromMinutes(58));
        });
        stage.Get<PremiumPiggyManager>().UpdateOrRefreshOffer(100_000, 1);
        Save(stage, "menu-waiting");
        stage.Tap("HourlyBonus");
        SaveAndClose(stage, "hourly-info");
        stage.Skip(TimeSpan.FromMinutes(3));
        Save(stage, "menu-ripe");
        stage.Tap("CollectBonus");
        SaveAndClose(stage, "hourly-choice");
        // Opened directly with made-up values and a callback that does nothing, as only the look
        // of the dialog matters.
        stage.Get<DialogManager>().CreateDialog<HourlyBonusDialog>(HourlyBonusDialog.ChoicePath)!.Set(0, 3, 2, static (_, _, _, _) => { });
        SaveAndClose(stage, "charges-choice");
        stage.Get<DialogManager>().CreateDialog(WatchAdDialog.Path);
        SaveAndClose(stage, "watch-advert");
        stage.Get<WelcomeBonusManager>().Set(new() { NextClaimedTier = 2 });
        stage.Tap("WelcomeBonusButton");
        Save(stage, "welcome");
    }

    [Fact]
    public async Task Piggies()
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 5, coins: 900_000, prepare: static (server, me) =>
        {
            // The lambda after this one marks the piggy dialog as shown just now, before the game
            // starts on the device.
            server.Do<LocalServer.PiggyBank>(piggy => piggy.Add(me.Id, 64_350));
        }, prepareDevice: static _ => PiggyBankDialog.LastShowTime = TimeGetter.UtcNow);
        stage.Server.Begin(GameEventId.PIGGY_SECRET_PRIZE);
        // The event has begun on the server only. The exchange brings the news to the client
        // before its dialog is opened.
        stage.Exchange();
        stage.Get<PremiumPiggyManager>().UpdateOrRefreshOffer(168_700, 0);
        // The end of the offer is stored as ticks in text form, here seven hours ahead, and must
        // be written before the dialog is created.
        ZuvoPlayerPrefs.SetString("PerfectTimingPiggy_OFFER_END", $"{TimeGetter.UtcNow.AddHours(7).Ticks}");
        string[] paths =
        [
            PiggyBankDialog.Path, PiggyBankDialog.FullPath, PiggyBankDialog.InfoPath,
            PerfectTimingPiggyDialog.Path, SecretPiggyEventDialog.Path,
            .. PremiumPiggyTiers.All.Select(static tier => tier.PiggyDialogTemplate),
        ];
        foreach (string path in paths)
        {
            stage.Get<DialogManager>().CreateDialog(path);
            SaveAndClose(stage, Path.GetFileName(path));
        }
        // Kept out of the list because it needs an amount and is a movement: it is saved as a
        // contact sheet and not as one picture.
        PiggyBankBreakingDialog.Open(stage.Get<DialogManager>(), PiggyBankBreakingDialog.Path, 84_350);
        stage.Settle();
        ContactSheet.Save(stage, "gallery/bonuses/breaking", seconds: 0.12);
    }

    private static void Save(OnlineStage stage, string name)
    {
        stage.Settle();
        stage.Save($"gallery/bonuses/{name}");
        Assert.Empty(stage.Errors);
    }

    private static void SaveAndClose(OnlineStage stage, string name)
    {
        Save(stage, name);
        // Closes just the foremost dialog, and throws if there is none, so call it only with a
        // dialog open.
        stage.Get<DialogManager>().ForemostDialog!.CloseDialog();
        stage.Settle();
    }
}
