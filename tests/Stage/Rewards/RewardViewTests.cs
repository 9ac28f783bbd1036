/*
 * Puts reward views on a running stage and checks them by what the scene then holds: names of
 * active things, label texts, visible words and callbacks that were run. The stage is made by its
 * field initializer, and the constructor builds the offline counter scene on top of it, so that
 * order must stay. Tests place a view through Add or inside a dialog, set a reward on it, and let
 * the stage tap, run or settle before they look. When a test ends, Dispose also fails it if the
 * stage has gathered errors.
 */
using System.Numerics;
using DataMainServer.ClaimableReward;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using Zuvo.Localization;

namespace Tests.Stage.Rewards;

public sealed class RewardViewTests : IDisposable
{
    /// <summary>
    /// The click test puts this same instance in its array and compares against it, so it must stay
    /// one shared object that no test changes.
    /// </summary>
    private static readonly Reward Unknown = new() { CollectableReward = new() { CollectionId = "Kites", ItemIdToGive = 1 } };

    private readonly Stage stage = new(GameProgram.StartAtTable);
    private readonly CounterScene scene;

    public RewardViewTests() => scene = CounterScene.Offline(stage);

    public void Dispose()
    {
        // Copied before the stage is disposed and asserted after it, so a failing assertion can't
        // leave the stage undisposed.
        string[] errors = [.. stage.Errors];
        stage.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>
    /// A single view takes all the rewards in turn, so a thing or number left over from one case
    /// would turn up in the string of the next. Names come first and label texts after them: 900
    /// coins with 3 tickets give "Coins GiftboxTier1 3", where just the tickets have a number. Card
    /// tiers 0 and 1 are added up, 2 + 5 = 7, and an amount of 1 shows no number.
    /// </summary>
    [Fact]
    public void One_view_shows_reward_after_reward_and_keeps_nothing()
    {
        var view = Add<RewardViewBase>(RewardViewLook.Tile());
        (Reward Reward, string Shown)[] cases =
        [
            (Coins(1500), "Coins 1,500"),
            (Coins(1), "Coins"),
            (new() { CoinReward = new() { CoinAmount = 900 }, GiftboxTier1TicketsReward = 3 }, "Coins GiftboxTier1 3"),
            (new() { ScratchcardTicketsByTiers = new() { [0] = 2, [1] = 5 } }, "ScratchCards 7"),
            (new() { ScratchcardTicketsByTiers = new() { [2] = 1, [3] = 1 } }, "GoldenScratchCards 2"),
            (new() { ScratchcardTicketsByTiers = new() { [2] = 5 } }, "GoldenScratchCards"),
            (new() { CollectableReward = new() { CollectionId = "Boards", ItemIdToGive = 1 } }, "Item"),
            (new() { Trophy = "ring_love", DiceToUnlock = 3, HasWildCard = true }, "Trophy Dice WildCard"),
            (new() { Charges = 1200 }, "Charges 1,200"),
            (new() { LuckyBoxTicketsByTiers = new() { [0] = 4 } }, ""),
        ];
        foreach (var (reward, shown) in cases)
        {
            view.Set(reward);
            // Children that are switched off are left out, so the string holds what the row shows
            // and not what it keeps ready.
            var things = view.SceneObject.GetComponentInChildren<RowLayout>()!.SceneObject.Children.Where(thing => thing.Active);
            var numbers = view.SceneObject.GetComponentsInChildren<Label>();
            Assert.Equal(shown, string.Join(' ', things.Select(thing => thing.Name).Concat(numbers.Select(label => label.Text))));
        }
    }

    /// <summary>
    /// Three taps must give one "claim": the tap on the unknown item brings up a notice instead,
    /// the one on coins reaches the cell, and the last comes after SetClaimed and does nothing.
    /// </summary>
    [Fact]
    public void An_unknown_item_takes_the_click_and_other_rewards_leave_it_to_their_cell()
    {
        var (view, button, clicks) = (RewardViewLook.Compact(), new Button(), "");
        var cell = Add<ClaimableView>(new ScreenObject("Cell")
        {
            Components =
            [
                new Panel(), button,
                new ClaimableView { Button = button, LockedSceneObject = new(), ClaimableSceneObject = new(), ClaimedSceneObject = new() },
            ],
            Children = [view],
        });
        // Appending makes a second claim visible as "claimclaim", which a flag would hide.
        cell.SetClaimable(() => clicks += "claim");
        foreach (var reward in (Reward[])[Unknown, Coins(5)])
        {
            view.GetComponent<RewardView>()!.Set(reward);
            stage.Tap("Cell");
            Assert.Equal(reward == Unknown, stage.See("MagnifyingGlassImage") is not null);
        }
        Assert.NotNull(stage.See(LocText.UNKNOWN_ITEM_UPDATE_GAME_PLZ));
        cell.SetClaimed();
        stage.Tap("Cell");
        Assert.Equal("claim", clicks);
    }

    /// <summary>
    /// Checks which part of a mixed reward is chosen to fly. The five filled fields of the
    /// notification come out as four rewards, the last with nothing that can fly. Where one reward
    /// holds several kinds, 7 coins win over 2 charges, and "ring_sea" wins over 7 coins.
    /// </summary>
    [Fact]
    public void The_trophy_flies_before_coins_and_coins_before_charges()
    {
        var view = Add<RewardView>(RewardViewLook.Row());
        var whole = new PersistentNotificationReward
        {
            Coins = 500, Trophy = "ring_love", Charges = 2, GiftboxTier3Tickets = 2, DiceIdToGive = 3,
        };
        Assert.Equal(["coins 500", "ring_love", "charges 2", "nothing"], whole.ToMultipleRewards().Select(Flown));
        Assert.Equal("coins 7", Flown(new() { CoinReward = new() { CoinAmount = 7 }, Charges = 2 }));
        Assert.Equal("ring_sea", Flown(new() { CoinReward = new() { CoinAmount = 7 }, Trophy = "ring_sea" }));

        // The view still holds the last reward given to Flown, the trophy with 7 coins, and that
        // is what gets animated. The callback must wait for the end of the flight, which is more
        // than 3.2 seconds away.
        bool isDone = false;
        view.AnimateEarningOfReward(() => isDone = true);
        stage.Run(3.2);
        Assert.False(isDone);
        stage.Settle();
        Assert.True(isDone);

        // Sets the reward on the shared view and puts its choice into words. The kind is read when
        // there is no trophy, so a flight without a trophy must name its kind.
        string Flown(Reward reward)
        {
            view.Set(reward);
            bool canFly = view.CanAnimateEarning(out long amount, out var kind, out string? trophy);
            return canFly ? trophy ?? $"{kind!.Name} {amount}" : "nothing";
        }
    }

    /// <summary>
    /// The title is given as a key and must appear translated, while the tip must appear just as it
    /// was given.
    /// </summary>
    [Fact]
    public void A_frame_follows_its_contents()
    {
        var dialogs = scene.Get<DialogManager>();
        var contents = new NotificationContents
        {
            TitleText = LocKey.CLAIM_YOUR_REWARD, TipText = "As written", ClickOutsideToClose = false, CloseButtonEnabled = true,
        };
        var reward = RewardViewLook.Row();
        reward.AddComponent(contents);
        // The template closes over the reward object made above, which is why the test can still
        // set its coins after the dialog exists.
        var dialog = dialogs.CreateDialogFromPrecreated(
            dialogs.PreCreateDialog(new Template<DialogSimple>(() => NotificationContainer.Around(reward, 520, 300))));
        reward.GetComponent<RewardView>()!.Set(Coins(1500));
        stage.Settle();
        stage.Save("gallery/rewards/frame");
        Assert.All([LocText.CLAIM_YOUR_REWARD, "As written"], text => Assert.NotNull(stage.See(text)));
        // A drag that ends where it began is a short press outside the frame. As
        // ClickOutsideToClose is false, the dialog must still be shown afterwards.
        stage.Drag(new Vector2(20), new Vector2(20), seconds: 0.05);
        Assert.Equal(DialogState.SHOWN, dialog.CurrentState);
        stage.Tap("Close");
        stage.RunUntil(() => dialog.IsDestroyed, "the end of the dialog");
    }

    private static Reward Coins(long amount) => new() { CoinReward = new() { CoinAmount = amount } };

    /// <summary>
    /// Gives the view a size and place before it joins the scene, and returns the component T that
    /// the scene finds for it.
    /// </summary>
    private T Add<T>(ScreenObject view) where T : class
    {
        view.Rect.Place(At.Center, 0, 0, 200, 140);
        return scene.Add<T>(view);
    }
}
