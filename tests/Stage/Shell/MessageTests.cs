/*
 * Drives toasts, the mail dialog and the closing of dialogs through an online stage, with
 * simulated input and time. Toasts go through a static notification manager and are then looked
 * for on the screen, which takes some frames, so the tests run the stage until the words appear.
 * Links go through the static ZuvoUrlOpener.Opener, which the mail test swaps between a failing
 * opener and one that records addresses.
 */
using System.Numerics;
using System.Web;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What the game tells the player in passing, and what he writes to us.</summary>
public sealed class MessageTests
{
    [Fact]
    public void Write_us_explains_what_is_missing_and_then_opens_a_mail_with_every_character_intact()
    {
        const string text = "Dice & cube + 100%?\nBravo 🎲 #1";
        using var browser = new Browser();
        using var stage = new OnlineStage();
        var dialog = stage.Get<DialogManager>().CreateDialog<WriteUsDialog>(WriteUsDialog.Path)!;
        stage.Settle();
        stage.Tap("Message");
        // The first 19 characters are the line up to the question mark. That is still too short to
        // send once a subject is chosen, while the whole text passes.
        stage.Type(text[..19]);
        SendAndSee(LocText.NOTIFICATION_WRITEUS_NOSUBJECT);
        stage.Tap("Subject");
        stage.Tap(LocText.WRITEUS_MESSAGE_SUBJECT_SUGGESTION);
        SendAndSee(LocText.NOTIFICATION_WRITEUS_LIMIT);
        Assert.Empty(browser.Opened);

        dialog.SelectTopic(LocText.WRITEUS_MESSAGE_SUBJECT_ISSUE);
        // An unknown topic leaves the earlier choice in place, as the subject "A problem" below
        // shows.
        dialog.SelectTopic("The weather");
        dialog.Message.Text = text;
        // When the opener throws, the player must get the address in a toast and keep the dialog
        // with his text.
        ZuvoUrlOpener.Opener = _ => throw new InvalidOperationException("No mail program.");
        SendAndSee(Translator.T(LocKey.NOTIFICATION_WRITEUS_NO_MAIL_APP, "support@example.invalid"));
        stage.Settle();
        Assert.False(dialog.IsDestroyed);

        ZuvoUrlOpener.Opener = browser.Opened.Add;
        stage.Tap("Send");
        string[] mail = Assert.Single(browser.Opened).AbsoluteUri.Split('?');
        var fields = HttpUtility.ParseQueryString(mail[1]);
        Assert.Equal("mailto:support@example.invalid", mail[0]);
        // ParseQueryString reads a plus as a space, so the comparisons below can't tell the two
        // apart. Mail programs may show a plus as it is, so spaces have to be percent-encoded, and
        // the plus in the text too.
        Assert.DoesNotContain('+', mail[1]);
        Assert.Equal($"Backgammon - A problem - {ApplicationVersion.Name}", fields["subject"]);
        Assert.Equal($"{text}\n\nuserId: {stage.UserId}", fields["body"]);
        stage.RunUntil(() => dialog.IsDestroyed, "end of the dialog");

        void SendAndSee(string toast)
        {
            stage.Tap("Send");
            stage.RunUntil(() => stage.See(toast) is not null, toast, seconds: 1);
        }
    }

    [Fact]
    public void A_toast_leaves_free_what_was_just_pressed_where_everything_can_be_pressed()
    {
        using var stage = new OnlineStage(level: 12);
        stage.Tap(OpenCollectionsButton.TileId);
        // The heights run from one end of the screen to the other, so that a toast with one fixed
        // place would cover at least the pointer nearest to it.
        foreach (float height in (float[])[40, 120, 250, 400, 550, 680])
        {
            var hand = new Vector2(150, height);
            stage.World.Input.Post(InputEvent.Moved(hand));
            // One frame lets the game take in the pointer's new place before the toast is asked
            // for.
            stage.Frames(1);
            InGameNotificationManagerSingleton.DisplayNotification($"Pressed at {height}");
            stage.Run(0.8);
            stage.World.Input.TryLocate(stage.World.Find<InGameNotificationBase>()!.NotificationPanel.SceneObject, out var toast);
            // Brings the pointer into the window's coordinates, in which the toast's bounds are
            // given. The comparison is strict, so touching the edge is allowed.
            var point = stage.World.Input.InWindow(hand);
            Assert.False(point.X > toast.Min.X && point.X < toast.Max.X && point.Y > toast.Min.Y && point.Y < toast.Max.Y, $"{toast} covers {point}.");
            // The old toast has to be gone before the next round, or Find could return it instead
            // of the new one.
            InGameNotificationManagerSingleton.HideAllNotifications();
            stage.Run(0.8);
        }
    }

    [Fact]
    public void A_long_toast_is_cut_between_whole_characters_and_a_delayed_one_comes_only_to_who_stayed()
    {
        using var stage = new OnlineStage();
        // The astronaut is one visible character made of 7 UTF-16 units, so this is 40 characters
        // but 46 units. Adding "b" makes 41, and the cut must fall after the whole emoji and not
        // inside it.
        string fits = new string('a', 39) + "👩🏽‍🚀";
        InGameNotificationManagerSingleton.DisplayNotification(fits + "b", truncate: true);
        stage.RunUntil(() => stage.See(fits + "...") is not null, "toast");
        InGameNotificationManagerSingleton.HideAllNotifications();

        var delayed = stage.Get<ShowInGameNotificIfAppNotUnfocused>();
        // The callback takes the focus from the window, so this message must stay away even though
        // the focus comes back afterwards.
        delayed.TryShowAfter(1, InGameNotificationType.NEGATIVE, "Left", () => stage.World.Focus(false));
        stage.Settle();
        stage.World.Focus(true);
        delayed.TryShowAfter(1, InGameNotificationType.NEGATIVE, "Stayed", () => { });
        // At 0.9 of the 1 second neither message may be up; the second one then has to follow
        // within another second.
        stage.Run(0.9);
        Assert.Null(stage.World.Find<InGameNotificationBase>());
        stage.RunUntil(() => stage.See("Stayed") is not null, "toast", seconds: 1);
    }

    [Fact]
    public void Something_urgent_closes_only_the_dialogs_that_a_click_beside_them_would()
    {
        using var stage = new OnlineStage();
        var dialogs = stage.Get<DialogManager>();
        // This dialog keeps its default and has to survive. The next one is the same kind with
        // ClickOutsideToClose set, so that setting alone makes the difference.
        var stubborn = dialogs.CreateDialog(WriteUsDialog.Path);
        ((DialogSimple)dialogs.CreateDialog(WriteUsDialog.Path)).ClickOutsideToClose = true;
        stage.Settle();
        stage.Get<ClosableDialogCloser>().CloseAllCurrentlyOpenedDialogsWithXBtn();
        stage.Settle();
        Assert.Equal([stubborn], dialogs.ActiveDialogs);
    }
}
