/*
 * Lays out trophies, reward views, dialogs and earning flights on an offline counter scene and
 * saves them as pictures. Stills go through Save, dialogs through SaveAndClose, which also clears
 * the stage for the next one, and flights through SaveMotion, which runs the stage while it
 * records. Few results are asserted, but errors gathered by the stage fail the test in Dispose.
 * The scene is built on the stage in the constructor, and positions are plain numbers worked out
 * from an index, so a longer list simply goes on in the next row.
 */
using System.Numerics;
using DataMainServer;
using DataMainServer.ClaimableReward;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Game;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage.Rewards;

/// <summary>Pictures of all that rewards show, to be judged by eye.</summary>
public sealed class RewardsGalleryTests : IDisposable
{
    /// <summary>
    /// Ends with a slash because picture names are appended to it directly.
    /// </summary>
    private const string Folder = "gallery/rewards/";

    private readonly Stage stage = new(GameProgram.StartAtTable);
    private readonly CounterScene scene;

    public RewardsGalleryTests() => scene = CounterScene.Offline(stage);

    public void Dispose()
    {
        // Taken before the stage is disposed and asserted last, so the stage is released even when
        // there were errors.
        string[] errors = [.. stage.Errors];
        stage.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void Trophies()
    {
        // The default ring is added at the end to get a cell of its own beside the listed
        // trophies.
        string[] ids = [.. scene.Get<TrophyRenderManager>().GetAllTrophies(), TrophyRenderManager.DEFAULT_RING];
        foreach (var (index, id) in ids.Index())
        {
            // Ten to a row: index 23 is column 3 of row 2, so x = 24 + 3 * 124 = 396 and y = 72 +
            // 2 * 128 = 328.
            var (x, y) = (24 + (index % 10 * 124), 72 + (index / 10 * 128));
            scene.Add<TrophyRenderSingleFrameUI>(Cell(x + 12, y, 96, 96, new TrophyRenderSingleFrameUI())).SetTrophy(id);
            // The caption drops what stands before the first underscore, so "arena_cup_e" reads
            // "cup_e". An id without an underscore stays whole, since IndexOf gives -1 and the
            // range then starts at 0.
            scene.Add<Label>(Cell(x, y + 98, 120, 22, Writing.Line(id[(id.IndexOf('_') + 1)..], Theme.Note, At.Center)));
        }
        Save("trophies");
    }

    /// <summary>
    /// One row for each trophy, in eight steps of 22.5 degrees from 0 to 157.5.
    /// </summary>
    [Fact]
    public void Trophies_turn()
    {
        foreach (var (row, id) in ((string[])["ring_pirates", "ring_star", "arena_cup_e", "arena_cup_a"]).Index())
        {
            var trophy = scene.Get<TrophyRenderManager>().Get(id);
            for (int step = 0; step < 8; step++)
            {
                // Declared inside the loop so that each Draw closure keeps its own angle. A
                // closure over step would share one variable, and painting after the loop would
                // find it at 8, which is 180 degrees.
                float degrees = step * 22.5f;
                var turned = new Painted { Draw = (canvas, size) => trophy.Paint(canvas, size, degrees) };
                scene.Add<Painted>(Cell(20 + (step * 156), 76 + (row * 158), 150, 150, turned));
            }
        }
        Save("trophies-turn");
    }

    [Fact]
    public void Views()
    {
        // Sixteen rewards fill two rows of eight. "Kites" and "ring_of_tomorrow" are there to show
        // what is drawn for an item and a trophy the game doesn't know.
        Reward[] rewards =
        [
            new() { CoinReward = new() { CoinAmount = 12_500 } }, new() { Charges = 20 }, new() { DiceToUnlock = 3 },
            new() { GiftboxTier1TicketsReward = 3 }, new() { GiftboxTier2TicketsReward = 2 }, new() { GiftboxTier3TicketsReward = 1 },
            new() { BaseSpinTheWheelSpinTickets = 2 }, new() { ScratchcardTicketsByTiers = new() { [0] = 2 } },
            new() { ScratchcardTicketsByTiers = new() { [2] = 1 } }, new() { HasWildCard = true }, new() { Trophy = "ring_love" },
            Item("Boards", 1), Item("AvatarFrames", 2), Item("Dice", 5), Item("Kites", 1), new() { Trophy = "ring_of_tomorrow" },
        ];
        // Index 9 is column 1 of row 1, so its card stands at x = 24 + 154 = 178 and y = 90 + 150
        // = 240.
        foreach (var (index, reward) in rewards.Index())
            Show(RewardViewLook.Tile(), 24 + (index % 8 * 154), 90 + (index / 8 * 150), 140, reward);
        // Several kinds at once in one wide row, with a large sum, to show how they share the
        // width.
        Show(RewardViewLook.Row(), 24, 400, 600, new()
        {
            CoinReward = new() { CoinAmount = 1_250_000 }, Charges = 5, GiftboxTier3TicketsReward = 1,
            CollectableReward = Item("Dice", 5).CollectableReward,
        });
        // Created straight under the wall from its template, without a card around it, so it needs
        // its own box before it is shown.
        var line = stage.Services.Create(DefaultEventBroadcasterItemView.Template, scene.Wall.Transform);
        line.Rect.Box(660, 388, 120, 94);
        line.Show(new UserRep { UserId = "emre", Name = "Emre Yıldız" }, rewards[0]);
        stage.Settle();
        Save("views");

        static Reward Item(string collection, int id) =>
            new() { CollectableReward = new() { CollectionId = collection, ItemIdToGive = id } };

        // The card carries the panel and the view is its child, set in from the edges. Add is
        // given the card but returns the view component found below it.
        void Show(ScreenObject view, float x, float y, float width, Reward reward)
        {
            view.Rect.Stretch(14, 14, 14, 10);
            var card = new ScreenObject { Box = (x, y, width, 130), Components = [new Panel()], Children = [view] };
            scene.Add<RewardViewBase>(card).Set(reward);
        }
    }

    [Fact]
    public void Claim_dialog()
    {
        var all = new PersistentNotificationReward
        {
            Coins = 250_000, Charges = 10, GiftboxTier1Tickets = 3, GiftboxTier2Tickets = 2, GiftboxTier3Tickets = 1,
        };
        // The bare new() takes its type from all in the second tuple. Without that typed element
        // the array would have no type to infer.
        foreach (var (name, reward) in new[] { ("claim", new() { Coins = 5000, Charges = 10 }), ("claim-all", all) })
        {
            var dialog = scene.Open<ClaimRewardsDialog>(ClaimRewardsDialog.Path);
            dialog.Set(LocText.CLAIM_COINS_CONGRATULATIONS_TITLE, LocText.REWARD_READY_TO_CLAIM_TIP, new() { ClaimableReward = reward });
            SaveAndClose(dialog, name, seconds: 0.5);
        }
    }

    /// <summary>
    /// The picture is taken 1.6 seconds after the dialog was set, plus the two frames that Save
    /// adds.
    /// </summary>
    [Fact]
    public void Level_up()
    {
        var dialog = scene.Open<LevelUpDialog>(LevelUpDialog.Path);
        dialog.Set(new([new() { ClaimableReward = new() { Coins = 2500, Trophy = "ring_star" } }]), 28);
        SaveAndClose(dialog, "level-up", seconds: 1.6);
    }

    /// <summary>
    /// The same dialog with and without a reward. A null reward also changes the message, which
    /// then gets 112 in place of 1.
    /// </summary>
    [Fact]
    public void Ranking()
    {
        (string, PersistentNotificationReward?)[] cases =
            [("ranking", new() { Coins = 50_000, Trophy = "ring_leaderboard1" }), ("ranking-bare", null)];
        foreach (var (name, reward) in cases)
        {
            var dialog = scene.Open<LeaderboardYesterdayRankingDialog>(LeaderboardYesterdayRankingDialog.Path);
            string message = Translator.T(LocKey.CLAIM_COINS_YESTERDAY_RANK_GLOBAL, reward is null ? 112 : 1);
            dialog.Set(LocText.CLAIM_COINS_CONGRATULATIONS_TITLE, message, new() { ClaimableReward = reward });
            SaveAndClose(dialog, name, seconds: 0.9);
        }
    }

    /// <summary>
    /// One sheet for each coin animation, with the same amount and the same spot, so that the
    /// sheets can be compared.
    /// </summary>
    [Fact]
    public void Coin_flights()
    {
        var all = scene.Get<EarningAnimations>();
        var flights = new[]
        {
            ("default", all.DefaultCoinsAnimation), ("large-rect", all.LargeRectCoinsAnimation),
            ("small-circle", all.SmallCircleCoinsAnimation), ("large-circle", all.LargeCircleCoinsAnimation),
        };
        foreach (var (name, animation) in flights)
        {
            Begin().FlyCoins(500, scene.Spot, animation);
            SaveMotion($"flight-{name}", 0.12);
            // Lets the flight end, or its last coins would show up in the next sheet.
            stage.Settle();
        }
    }

    /// <summary>
    /// With one less than the limit owned, just 1 of the 5 earned charges still fits, and the other
    /// 4 have no room. The dialog is left open so that the sheet shows the flight in front of it.
    /// </summary>
    [Fact]
    public void Charges_bounce_off_above_a_dialog()
    {
        scene.Own(coins: 1000, charges: CounterScene.ChargeLimit - 1);
        scene.Open<ClaimRewardsDialog>(ClaimRewardsDialog.Path).Set("Charges", "", new() { ClaimableReward = new() { Charges = 5 } });
        stage.Settle();
        Begin().FlyCharges(1, scene.Spot, totalEarned: 5);
        // The balance reaches the limit after the flight has been started and before the first
        // picture is taken.
        scene.Own(coins: 1000, charges: CounterScene.ChargeLimit);
        SaveMotion("flight-charges", 0.15);
    }

    [Fact]
    public void Trophy_flight()
    {
        Begin().FlyTrophy("arena_cup_c", scene.Spot);
        SaveMotion("flight-trophy", 0.28);
    }

    /// <summary>
    /// The labels start empty, so their texts at the end must have been written during the flights.
    /// They show the counts from SomeParts, "3/8" and "1/4", and not the 7 parts passed in.
    /// </summary>
    [Fact]
    public void Parts_and_new_dice()
    {
        Label dice = Writing.Line("", Theme.Name), boxes = Writing.Line("", Theme.Name);
        var parts = scene.Add<EarningAnimatorDiceGiftboxParts>(new ScreenObject
        {
            Place = (At.Center, -200, 200, 240, 80),
            Components = [new EarningAnimatorDiceGiftboxParts { DicePartsText = dice, GiftboxPartsText = boxes, Parts = new SomeParts() }],
            Children = [Cell(0, 0, 240, 40, dice), Cell(0, 40, 240, 40, boxes)],
        });
        parts.EarnedDiceParts(new Vector2(800, 300), onDone: null, diceId: 3);
        parts.EarnedGiftboxParts(7, new Vector2(600, 200), onDone: null);
        SaveMotion("flight-parts", 0.21);
        Assert.Equal((Translator.T(LocKey.DICE_PARTS_TEXT, "3/8"), Translator.T(LocKey.BOX_PARTS_TEXT, "1/4")), (dice.Text, boxes.Text));

        bool isDone = false;
        var earned = scene.Add<DiceEarnedAnimation>(DiceEarnedAnimation.Build(rest: new(300, -200), parked: new(0, 40)));
        earned.SetDiceSprite(3);
        earned.AnimateEarnedDice(onDone: () => isDone = true);
        SaveMotion("flight-new-dice", 0.28);
        // There is no Settle before this, so the recording itself must run the stage long enough
        // for the animation to finish. A shorter time in SaveMotion could make this fail.
        Assert.True(isDone);
    }

    /// <summary>
    /// Puts one component in a box of its own, given as left, top, width and height.
    /// </summary>
    private static ScreenObject Cell(float x, float y, float width, float height, Component content) =>
        new() { Box = (x, y, width, height), Components = [content] };

    private RewardClaim Begin() => scene.Get<RewardClaims>().Begin(scene.Spot);

    /// <summary>
    /// Two frames pass first, so that what was just added or changed is laid out and drawn in the
    /// picture.
    /// </summary>
    private void Save(string name)
    {
        stage.Frames(2);
        stage.Save(Folder + name);
    }

    /// <summary>
    /// The same area is cut out for each sheet, from the top left corner to 1140 across and 720
    /// down.
    /// </summary>
    private void SaveMotion(string name, double seconds) => ContactSheet.Save(stage, Folder + name, seconds, new SKRectI(0, 0, 1140, 720));

    /// <summary>
    /// The given seconds choose the moment of the picture. Closing and settling afterwards matter
    /// to the tests that loop, because the next dialog must not open over this one.
    /// </summary>
    private void SaveAndClose(NotificationClaimDialog dialog, string name, double seconds)
    {
        stage.Run(seconds);
        Save(name);
        dialog.Close();
        stage.Settle();
    }

    /// <summary>
    /// Fixed counts that never change, so the texts expected on the labels are known beforehand.
    /// </summary>
    private sealed class SomeParts : IEventParts
    {
        public (int Owned, int Required)? DiceParts => (3, 8);

        public (int Owned, int Required)? GiftboxParts => (1, 4);
    }
}
