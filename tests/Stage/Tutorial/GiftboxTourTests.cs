/*
 * Plays the giftbox tour on an online stage, once through to putting the new item on and once
 * closing its dialog instead. Arrive builds a stage on which the tour is due, Hear waits for a
 * line of text and saves a picture of it, and AwaitNewItem clears other dialogs away until the one
 * for the new item is there. Both tests finish by checking that no step, click filter or error is
 * left over.
 */
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Zuvo.Localization;
using static Game.FirstTimeUserExperienceStarter;

namespace Tests.Stage;

public sealed class GiftboxTourTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    public void The_hostess_leads_to_the_first_box_and_to_its_item_once(int width, int height)
    {
        using var stage = Arrive(width, height);
        Hear(stage, LocText.GIFTBOX_TUTORIAL_TEXT_1, $"giftbox-{width}");
        stage.Tap("SettingsButton");
        stage.Tap("OpenWinPointBox");
        stage.OpenBox();

        AwaitNewItem(stage);
        Hear(stage, LocText.A_NEW_ITEM_BEAUTIFUL_CLICK_IT_TO_START_USING_IT, $"new-item-{width}");
        // Escape must leave the dialog standing, since its equip button is looked up and tapped
        // right after.
        stage.Press(Key.Escape);
        stage.World.Input.Tap(TutorialFilterTag.Find(NewCollectableUnlockedDialog.EquipButtonTag));
        Hear(stage, LocText.ENJOY_YOU_NEW_ITEM, $"new-item-on-{width}");
        stage.Tap(LocText.OK_BUTTON);
        stage.RunUntil(() => !stage.Get<TutorialState>().HasSteps, "end of the tour");

        Assert.NotEqual(0, stage.Account.ActiveDiceId);
        Assert.Null(stage.World.Input.OnFilterClick);
        // The progress part has to hang directly under its usual parent at the end, so a tour that
        // had moved it and left it elsewhere would fail here.
        Assert.Same(TutorialFilterTag.Find(GiftboxClaimMenuPanel.ParentTag), TutorialFilterTag.Find(GiftboxClaimMenuPanel.ProgressTag).Parent);
        var starter = stage.Get<FirstTimeUserExperienceStarter>();
        Assert.False(starter.ShouldShowGiftboxClaimTutorial || starter.ShouldShowGiftboxNewCollectablesDialogTutorial);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Who_likes_his_own_dice_better_keeps_them()
    {
        const int worn = 74;
        using var stage = Arrive(1280, 720, (server, me) =>
        {
            server.GiveItems(me.Id, Collecting.DiceId, worn);
            // The item is given first and worn second, so the account already has a dice of its
            // own when the tour offers another.
            server.Do<Accounts>(accounts => accounts.Change(me.Id, account => account with { ActiveDiceId = worn }));
        });
        Hear(stage, LocText.GIFTBOX_TUTORIAL_TEXT_1, "giftbox");
        stage.Tap("OpenWinPointBox");
        stage.OpenBox();
        AwaitNewItem(stage);
        Hear(stage, LocText.A_NEW_ITEM_BEAUTIFUL_CLICK_IT_TO_START_USING_IT, "new-item-or-not");
        stage.Tap(stage.World.Find<NewCollectableUnlockedDialog>()!.CloseButton);
        Assert.Null(stage.World.Find<NewCollectableUnlockedDialog>());
        Assert.False(stage.Get<TutorialState>().HasSteps);
        Assert.Null(stage.World.Input.OnFilterClick);
        Assert.Equal(worn, stage.Account.ActiveDiceId);
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Both shown-flags are deleted from the device, as either would keep its half of the tour from
    /// starting. The caller's own preparation runs after the points are added.
    /// </summary>
    private static OnlineStage Arrive(int width, int height, Action<TestServer, TestPlayer>? prepare = null) => new(
        level: 3, width: width, height: height,
        prepare: (server, me) =>
        {
            server.Do<WinPoints>(points => points.Add(me.Id, 10));
            prepare?.Invoke(server, me);
        },
        prepareDevice: _ =>
        {
            ZuvoPlayerPrefs.DeleteKey(GIFTBOXES_TUTORIAL_CLAIM_SHOWN);
            ZuvoPlayerPrefs.DeleteKey(GIFTBOXES_TUTORIAL_NEW_COLLECTABLES_DIALOG_SHOWN);
        });

    private static void AwaitNewItem(OnlineStage stage)
    {
        var dialogs = stage.Get<DialogManager>();
        // The condition acts as well as looks: each time it is asked it may tap or press a key.
        stage.RunUntil(() => CloseOthers() is not null, "new item", 30);

        NewCollectableUnlockedDialog? CloseOthers()
        {
            // Looked up before anything is pressed, so that Escape is never sent once the wanted
            // dialog exists. Other dialogs get it only in the SHOWN state, not while they come or
            // go.
            var wanted = stage.World.Find<NewCollectableUnlockedDialog>();
            if (stage.See(LocText.NO_THANKS_TEXT) is not null) stage.Tap(LocText.NO_THANKS_TEXT);
            else if (wanted is null && dialogs.ForemostDialog is { CurrentState: DialogState.SHOWN }) stage.Press(Key.Escape);
            return wanted;
        }
    }

    private static void Hear(Stage stage, string text, string picture)
    {
        // The whole text must match, and it also serves as the name of the wait.
        stage.RunUntil(() => stage.World.FindAll<Label>().Any(label => label.Text == text), text);
        stage.Settle();
        stage.Save("gallery/tutorial/" + picture);
    }
}
