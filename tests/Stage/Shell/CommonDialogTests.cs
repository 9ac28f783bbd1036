/*
 * Runs dialogs against a client that talks to a local server, and compares what the player sees
 * with what the server holds. Each test makes its own online stage and disposes it at the end.
 * Open creates a dialog and waits until it is at rest, and Leave puts a notification on the server
 * and brings it to the client. The line between the two can be stalled, cut or made to fail, and
 * such a fault must be set before the action it is meant to hit.
 */
using DataMainServer.CoinPromoCodes;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class CommonDialogTests
{
    /// <summary>
    /// The update dialog lies beneath and must outlast the back key. After an answer, one dialog is
    /// left. When the confirmation can't be cancelled, Escape tells nothing and both remain, hence
    /// the count of 2.
    /// </summary>
    [Theory]
    [InlineData(true, "Yes", "yes"), InlineData(true, "Escape", "cancel"), InlineData(false, "Escape", "")]
    public void A_confirmation_is_answered_once_and_the_back_key_never_gets_past_it(bool cancelable, string action, string expected)
    {
        using var stage = new OnlineStage();
        string told = "";
        Open<UpdateGameDialog>(stage, UpdateGameDialog.Path);
        Open<ConfirmationDialog>(stage, ConfirmationDialog.Path)
            .Set("Sure?", "", () => told += "no", "No", () => told += "yes", "Yes", cancelable, () => told += "cancel");
        if (action != "Escape") stage.Touch(action);
        // For "Yes" both presses come after the answer and must add nothing to it. For a
        // cancelable question the first press cancels, and the second must neither cancel again
        // nor close the dialog beneath.
        stage.Press(Key.Escape);
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal((expected, expected == "" ? 2 : 1), (told, stage.Get<DialogManager>().CreatedDialogCount));
    }

    /// <summary>
    /// Pressing the button also ends the dialog, yet "closed" must not follow "left". It is told
    /// just when the dialog ends without an answer.
    /// </summary>
    [Theory]
    [InlineData("Left", "left"), InlineData("Escape", "closed")]
    public void A_simple_confirmation_tells_exactly_one_thing(string action, string expected)
    {
        using var stage = new OnlineStage();
        var left = new GlazedButton { Text = "Left" };
        var (question, told) = (new ConfirmationDialogSimple { LeftButton = left }, "");
        var dialogs = stage.Get<DialogManager>();
        dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(new Template<DialogSimple>(() =>
        {
            var panel = Notice.Panel("Question", Notice.Buttons(left));
            panel.AddComponent(question);
            return DialogScreen.Around(new DialogSimple(), panel);
        })));
        // The question was added to the panel inside the template, so the handlers can be set on
        // it once the dialog exists. There is no right button, so its handler is null.
        question.Set(() => told += "left", null, () => told += "closed");
        stage.Settle();
        if (action == "Escape") stage.Press(Key.Escape);
        else stage.Tap(action);
        stage.Settle();
        Assert.Equal((expected, 0), (told, dialogs.CreatedDialogCount));
    }

    /// <summary>
    /// Starting from 1000 coins, the counter must end at 1700 where the prize was paid and at 1000
    /// where there were no coins or the server refused. A refusal must also leave the notification
    /// on the server, so the prize can still be claimed later.
    /// </summary>
    [Theory]
    [InlineData("coins", 700), InlineData("a trophy alone", 0), InlineData("no reward", 0)]
    [InlineData("closed early", 700), InlineData("line cut", 700), InlineData("refused", 0)]
    public void However_a_claim_ends_the_counter_runs_on_and_the_reward_is_not_lost(string ending, int paid)
    {
        using var stage = new OnlineStage(coins: 1000);
        var prize = ending switch
        {
            "no reward" => null,
            "a trophy alone" => new Prize { Trophy = "ring_love" },
            _ => new Prize { Coins = 700 },
        };
        var notification = Leave(stage, PersistentNotificationType.ArenaCompleted, new NotificationArenaCompleted(), prize);
        var dialog = Open<ClaimCoinsDialog>(stage, ClaimCoinsDialog.Path);
        int closed = 0;
        dialog.OnClose += () => closed++;
        dialog.Set("Well done", "", notification);
        if (ending == "line cut") stage.Line.CutAfter<RemoveNotificationReq>();
        if (ending == "refused") stage.Line.FailNext<RemoveNotificationReq>();
        // Holding the line back keeps the answer away, which gives time to find the paused counter
        // and, in one case, to close the dialog while the claim is still under way.
        stage.Line.IsStalled = true;
        stage.Tap(prize is null ? LocText.OK_BUTTON : LocText.CLAIM_BUTTON);
        // Single also checks that exactly one counter is paused at this point. It has to be picked
        // now, since the pause is over by the end.
        var counter = stage.World.FindAll<UserCoinsText>().Single(counter => counter.Paused);
        if (ending == "closed early") dialog.Close();
        stage.Settle();
        stage.Line.IsStalled = false;
        stage.Exchange();
        stage.Line.Mend();

        // Waits for all of it together: one close, a signed-in client even after the cut, and a
        // running counter with the right sum. If OnClose were raised twice before the rest came
        // true, closed would pass 1 and the wait could not succeed.
        stage.RunUntil(() => closed == 1 && stage.IsSignedIn && !counter.Paused && counter.VisibleCurrency == 1000 + paid, "true sum");
        Assert.Equal(1000 + paid, stage.Account.Coins);
        Assert.Equal(ending == "refused" ? 1 : 0, stage.Server.Get<Notifications>().Of(stage.UserId).Count);
    }

    /// <summary>
    /// The text holds markup on purpose. Finding it with its tags proves that they are shown as
    /// letters and not turned into bold type.
    /// </summary>
    [Fact]
    public void An_administrators_message_is_shown_as_it_was_written_and_removed_when_it_was_read()
    {
        const string text = "<b>Good</b> morning";
        using var stage = new OnlineStage();
        var message = Leave(stage, PersistentNotificationType.AdminMessage, new NotificationAdminMessage { MessageText = text });
        Open<AdminMessageDialog>(stage, AdminMessageDialog.Path).Set(message);
        stage.Frames(2);
        Assert.NotNull(stage.See(text));
        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntil(() => stage.See(text) is null, "end of the message");
        Assert.Empty(stage.Server.Get<Notifications>().Of(stage.UserId));
    }

    /// <summary>
    /// The account starts with no coins, so after the claim its balance is exactly what the code
    /// paid, and the expected message can be made from it. The failed request in the middle must
    /// not use up the code, or the next try would be refused.
    /// </summary>
    [Fact]
    public void A_gift_code_pays_once_and_every_refusal_says_why()
    {
        using var stage = new OnlineStage(coins: 0);
        Open<PromoCodeDialog>(stage, PromoCodeDialog.Path);
        stage.Tap(LocText.CLAIM_BUTTON);
        // Claiming with an empty field must not reach the server at all.
        Assert.Empty(stage.Line.Sent<UsePromoCodeReq>());
        string code = stage.Server.Get<GiftCodeList>().Codes[0].Code;
        Enter("NONSENSE", () => LocText.NOTIFICATION_INVALIDCODE);
        stage.Line.FailNext<UsePromoCodeReq>();
        Enter(code, () => LocText.NOTIFICATION_ERROR_COMMON);
        Enter(code, () => Translator.T(LocKey.PROMOCODE_CLAIMED_REWARD, GameUtil.FormatChips(stage.Account.Coins)));
        stage.Settle();
        stage.Save("gallery/shell/gift-code-claimed");
        stage.Tap(LocText.DONE_BUTTON);
        // A new dialog meets the same code, now used. The refusal must also leave the input field
        // empty.
        var again = Open<PromoCodeDialog>(stage, PromoCodeDialog.Path);
        Enter(code, () => LocText.NOTIFICATION_PROMOCODE_ALREADYUSED);
        Assert.Empty(again.CodeInput.Text);

        // The answer is a function because the text with the paid sum is known only after the
        // claim has come back, so it is made anew at each look.
        void Enter(string typed, Func<string> answer)
        {
            // Clears older notices, so that one left from an earlier try can't be taken for the
            // answer to this one.
            InGameNotificationManagerSingleton.HideAllNotifications();
            stage.Type(typed);
            stage.Press(Key.Enter);
            stage.RunUntil(() => stage.See(answer()) is not null, answer());
        }
    }

    /// <summary>
    /// The rows lie close to the limits. With 7 lost games, 9 taps or 5 drags are few enough for
    /// the tip, while 10 taps with 6 drags are not, and 6 lost games are too few whatever the rest.
    /// </summary>
    [Theory]
    [InlineData(7, 9, 50, true), InlineData(7, 50, 5, true), InlineData(7, 10, 6, false), InlineData(6, 0, 0, false)]
    public void The_checker_tip_comes_once_to_who_keeps_to_one_way(int games, int taps, int drags, bool isShown)
    {
        using var stage = new OnlineStage();
        stage.Get<LocalStatsService>().Modify(stats =>
            (stats.TotalLoseCount, stats.TapCount, stats.DragAndDropCount, stats.DragAndDropTipShown) = (games, taps, drags, false));
        // Asked outside a fresh launch, the answer is no, even for numbers that call for the tip.
        Assert.False(CheckerMovementTipDialog.ShouldShow(stage.Services, freshLaunch: false));
        Assert.Equal(isShown, CheckerMovementTipDialog.ShouldShow(stage.Services, freshLaunch: true));
        // Asking did not use up the tip, but opening the dialog does, so the same question
        // afterwards gets a no.
        Open<CheckerMovementTipDialog>(stage, CheckerMovementTipDialog.Path);
        Assert.False(CheckerMovementTipDialog.ShouldShow(stage.Services, freshLaunch: true));
    }

    /// <summary>
    /// Settling lets the opening finish, so that taps and keys in the tests meet a dialog at rest.
    /// </summary>
    private static T Open<T>(OnlineStage stage, string path) where T : class
    {
        var dialog = stage.Get<DialogManager>().CreateDialog<T>(path)!;
        stage.Settle();
        return dialog;
    }

    /// <summary>
    /// The exchange must come between leaving and looking up: the notification is made on the
    /// server, and the client's manager can find it by its id only once it has arrived. What is
    /// returned is the client's own record, which the dialogs take.
    /// </summary>
    private static PersistentNotification Leave(
        OnlineStage stage, PersistentNotificationType type, WireRecords.TBase news, Prize? prize = null)
    {
        string id = stage.Server.Do((Notifications notifications) => notifications.Leave(stage.UserId, type, news, prize));
        stage.Exchange();
        return stage.Get<PersistentNotificationsManager>().Get(id)!;
    }
}
