/*
 * Checks that dialogs still work in a window of 640 by 716, half a screen, and that a wide window
 * is none the worse for it. Most tests open something and hand it to ShowInHalfAScreen, which
 * narrows the window, saves a picture, looks for texts that came out too small, widens it again
 * and compares the places of the controls. Two tests use AssertSameWhetherTallBeforeOrSince to
 * compare a window that began tall with one that became so. Both helpers take their boxes from
 * PlaceOf. The test of the club's leader starts in the narrow window and plays through it by taps.
 */
using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.Events;
using Tests.Stage.Menu;
using Tests.Stage.RewardGames;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class TallDialogTests
{
    [Theory]
    [InlineData("FriendsTile", "en"), InlineData("FriendsTile", "ar"), InlineData("QuestsTile", "en"), InlineData("Leaderboards", "ar")]
    [InlineData("PlayerCard", "en"), InlineData("PlayerCard", "ar"), InlineData(OpenCollectionsButton.TileId, "ar")]
    [InlineData("WelcomeBonusButton", "en"), InlineData("WelcomeBonusButton", "ar")]
    [InlineData("ClubsTile", "en"), InlineData("ClubsTile", "ar")]
    [InlineData("ClubsTile", "en", "Dolphin Bay"), InlineData("ClubsTile", "ar", "Dolphin Bay"), InlineData("ClubsTile/Rules", "ar", "Dolphin Bay")]
    public async Task In_half_a_screen_all_can_be_read_and_pressed_and_in_a_wide_window_it_is_as_before(
        string way, string language, string? club = null)
    {
        await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12, language: language, prepare: club is null ? null : ClubStage.MemberOf(club));
        // A way with a slash is a row of taps: "ClubsTile/Rules" presses the tile and then the
        // rules. In the picture's name the slash becomes a hyphen, as it would otherwise start a
        // folder: ClubsTile-Rules-member-ar.
        stage.Tap(way.Split('/'));
        // The friends panel is no dialog, so with no dialog in front it is looked up in the world
        // instead. Either way the object needs a ScreenCanvas, which the helper reads.
        var opened = stage.Get<DialogManager>().ForemostDialog?.SceneObject ?? stage.World.Find<MainMenuFriendsPanel>()!.SceneObject;
        ShowInHalfAScreen(stage, opened, $"{way.Replace('/', '-')}{(club is null ? "" : "-member")}-{language}");
    }

    [Theory]
    [InlineData("Night Owls", "en"), InlineData("Night Owls", "ar"), InlineData("Tavla Kahvesi", "en"), InlineData("Tavla Kahvesi", "ar")]
    public void In_half_a_screen_the_page_of_any_club_can_be_read_and_pressed(string club, string language)
    {
        // The player belongs to Night Owls in all four cases, so one name shows the page of the
        // own club and the other that of a strange club.
        using var stage = new OnlineStage(level: 12, language: language, prepare: ClubStage.MemberOf("Night Owls"));
        var dialog = ClubDialog.Open(stage.Get<DialogManager>());
        dialog.OpenClubPanel(stage.Server.ClubNamed(club));
        stage.Settle();
        // The own club's battle comes first.
        if (stage.See(LocText.MY_CLUB) is not null) stage.Tap(LocText.MY_CLUB);
        // Rows that arrived only after the first measuring would add controls to the second one,
        // and the comparison would fail.
        stage.Await<ClubMemberItem>();
        ShowInHalfAScreen(stage, stage.Get<DialogManager>().ForemostDialog!.SceneObject, $"{club}-{language}");
    }

    [Theory]
    [InlineData("en"), InlineData("ar")]
    public void In_half_a_screen_the_plate_of_a_wheel_has_the_whole_width_for_its_turn(string language)
    {
        using var stage = new OnlineStage(level: 12, language: language, prepare: static (server, me) =>
        {
            server.RipenWheel(me.Id);
            server.Begin(GameEventId.SPINSANITY);
        });
        // The event begun above brings up its own dialog, which has to go before the wheels are
        // opened, so that the foremost dialog is theirs.
        stage.Await<SpinomaniaDialog>().CloseDialog();
        SpinTheWheelContainerDialog.Open(stage.Get<DialogManager>(), static wheels => wheels.ShowBasicWheel());
        stage.AwaitFreeWheel();
        var wheels = stage.Get<DialogManager>().ForemostDialog!.SceneObject;
        ShowInHalfAScreen(stage, wheels, $"wheel-free-{language}");

        // The helper has left the window wide, so it is narrowed again for the turn itself.
        stage.World.Display.Resize(640, 716);
        stage.Tap("NormalSpin");
        stage.AwaitPrize();
        Assert.True(stage.World.Input.TryLocate(stage.Wheels!.CurrentWheel!.Look.Spinner.SceneObject, out var plate));
        // Measured in a window 640 wide: the plate must take at least 500 of it, and its middle
        // may be no more than 2 away from 320.
        Assert.InRange(plate.Max.X - plate.Min.X, 500, 620);
        Assert.InRange((plate.Max.X + plate.Min.X) / 2, 318, 322);
        stage.AwaitPaidWheel(0);
        // Needed before the helper is called again: it measures first at whatever size it finds
        // and later compares that with 1280 by 720.
        stage.World.Display.Resize(1280, 720);
        stage.Settle();
        ShowInHalfAScreen(stage, wheels, $"wheel-paid-{language}");
    }

    [Theory]
    [InlineData(GameEventId.DICE_MADNESS_COLLECTION, "en"), InlineData(GameEventId.DOUBLE_BLAST_COLLECTION, "ar")]
    [InlineData(GameEventId.HOT_BOARD, "en"), InlineData(GameEventId.HOT_BOARD, "ar")]
    [InlineData(GameEventId.BOARD_BRAWL, "en"), InlineData(GameEventId.BOARD_BRAWL, "ar")]
    public void And_with_the_events(GameEventId kind, string language)
    {
        using var stage = EventStage.During(
            kind,
            (server, me) =>
            {
                // The other kinds are opened without this step; here the player is qualified on
                // the server before the dialog is opened.
                if (kind == GameEventId.BOARD_BRAWL) server.Qualify(me);
            },
            language);
        ShowInHalfAScreen(stage, stage.Open<DialogFadeTo>(kind).SceneObject, $"{kind}-{language}".ToLowerInvariant());
    }

    /// <summary>However many stakes they can afford.</summary>
    [Theory]
    [InlineData(60), InlineData(2600), InlineData(6000), InlineData(150_000), InlineData(2_000_000)]
    public void In_half_a_screen_the_challenge_of_a_friend_can_be_read_and_pressed(long coins)
    {
        using var stage = new OnlineStage(level: 12, coins: coins);
        // The friend gets the same sum as the player, so neither side's purse narrows the choice
        // of stakes more than the other's.
        stage.NewFriend("Ben Okafor", coins: coins);
        stage.OpenMode("PlayWithFriendsTile");
        stage.Tap("Ben Okafor");
        ShowInHalfAScreen(stage, stage.Get<DialogManager>().ForemostDialog!.SceneObject, $"challenge-{coins}");
    }

    [Theory]
    [InlineData("en"), InlineData("ar")]
    public void In_half_a_screen_a_gift_the_games_to_watch_and_the_cards_of_a_giftbox_can_be_read_and_pressed(string language)
    {
        using var stage = new OnlineStage(level: 12, language: language);
        var dialogs = stage.Get<DialogManager>();
        var ben = stage.NewFriend("Ben Okafor", coins: 6000);
        // The client learns of the new friend with a delay; the next line takes the friend and the
        // UserRep for granted and would fail on null.
        stage.Await(() => stage.Get<FriendsManager>().Get(ben.Id)?.UserRep is not null);
        SendGiftDialog.Open(dialogs, stage.Get<FriendsManager>().Get(ben.Id)!.UserRep!);
        Show("gift");
        dialogs.CreateDialog(SpectateGameDialog.Path);
        stage.Await<SpectateGameButton>();
        Show("watch");
        GiftboxExtraRewardsDialog.Offer(dialogs);
        Show("extra-card");
        dialogs.CreateDialog(GiftboxSellOfferDialog.V2Path);
        Show("giftboxes");
        WildCardDialog.Open(dialogs, [stage.Draw("Dice", 16, 2)]);
        // The card has two states, each with its prompt: the first tap turns it over, and the
        // picture is taken once it can be claimed.
        stage.RunUntilPrompt(LocText.TAP_TO_REVEAL_TEXT);
        stage.Tap("TapArea");
        stage.RunUntilPrompt(LocText.TAP_TO_CLAIM_TEXT);
        Show("card");

        // Closes the dialog after its picture, so that the foremost one is the next to be opened.
        // Each dialog must therefore be open before its call.
        void Show(string name)
        {
            stage.Settle();
            ShowInHalfAScreen(stage, dialogs.ForemostDialog!.SceneObject, $"{name}-{language}");
            dialogs.ForemostDialog!.CloseDialog();
            stage.Settle();
        }
    }

    [Fact]
    public void In_half_a_screen_a_leader_reaches_the_last_member_and_by_one_button_all_that_he_may_do_beside()
    {
        using var stage = new OnlineStage(
            level: 12, width: 640, height: 716, prepare: static (server, me) =>
            {
                // Entry on request makes Ben's wish to join an application, which the leader then
                // accepts through the menu.
                string club = server.FoundClub(me.Id, onRequest: true);
                for (int i = 0; i < 9; i++) server.NewMember(club);
            });
        stage.Server.NewPlayer(level: 8, name: "Ben").AskToJoin(stage.Server.ClubNamed("Blue Shutters"));
        stage.Tap("ClubsTile", "OfficesMenu", LocText.APPLICATIONS, LocText.ACCEPT_BUTTON);
        stage.Press(Key.Escape);
        stage.Settle();
        // The leader, the nine members from the loop and Ben, who was just accepted. After one is
        // sent away ten remain.
        Assert.Equal(11, stage.World.FindAll<ClubMemberItem>().Count());

        // Zero is the lower end of the list, where the last members are.
        stage.World.Find<ClubMemberList>()!.SceneObject.GetComponentInChildren<ScrollList>()!.VerticalNormalizedPosition = 0;
        stage.Settle();
        stage.Save("gallery/ui/half-club-scrolled");
        // The player's own row may be the last, and a leader is not to be sent away, so it is
        // passed over.
        stage.Tap(stage.World.FindAll<ClubMemberItem>().Last(row => row.UserId != stage.UserId));
        stage.Tap(ClubStage.Loud(LocText.KICK), LocText.YES_BUTTON);
        Assert.Equal(10, stage.World.FindAll<ClubMemberItem>().Count());
        stage.Tap("OfficesMenu", LocText.CLUB_SETTINGS);
        stage.Await<ClubForm>();
    }

    [Fact]
    public void A_row_that_runs_from_the_right_is_the_same_whether_the_window_was_tall_before_or_became_so() =>
        AssertSameWhetherTallBeforeOrSince(
            "ar", static stage => stage.Tap("Leaderboards"), static world => world.FindAll<RankingRow>().First().SceneObject);

    [Fact]
    public void The_head_of_a_clubs_page_is_the_same_whether_the_window_was_tall_before_or_became_so() =>
        AssertSameWhetherTallBeforeOrSince(
            "en",
            static stage =>
            {
                ClubDialog.Open(stage.Get<DialogManager>()).OpenClubPanel(stage.Server.ClubNamed("Lemon Grove"));
                // The facts stand in the same page as the members, whose arrival shows that the
                // club's data is there. Single then demands exactly one part named "Facts" in the
                // whole world.
                stage.Await<ClubMemberItem>();
            },
            static world => world.FindAll<Transform>().Single(static part => part.Name == "Facts").Parent!.SceneObject);

    private static void AssertSameWhetherTallBeforeOrSince(string language, Action<OnlineStage> open, Func<World, SceneObject> find)
    {
        // The first run starts at the narrow size, where the later resize changes nothing; the
        // second starts wide and is narrowed while the page is open. Each has its own stage, so
        // only names and boxes outlive it.
        var (before, since) = (Parts(640, 716), Parts(1280, 720));
        // Two empty lists would be equal too, so this makes sure that something was measured.
        Assert.True(before.Length > 5);
        Assert.Equal(before, since);

        (string, Vector2, Vector2)[] Parts(int width, int height)
        {
            using var stage = new OnlineStage(level: 12, width: width, height: height, language: language);
            open(stage);
            stage.World.Display.Resize(640, 716);
            stage.Settle();
            return [.. find(stage.World).GetComponentsInChildren<Graphic>().Select(part => PlaceOf(stage, part))];
        }
    }

    /// <summary>
    /// Expects the window at 1280 by 720 and leaves it so. Nothing is pressed here: the controls
    /// are judged by where they lie.
    /// </summary>
    private static void ShowInHalfAScreen(OnlineStage stage, SceneObject opened, string name)
    {
        var screen = opened.GetComponent<ScreenCanvas>()!;
        var before = PlacesNow();
        stage.World.Display.Resize(640, 716);
        stage.Settle();
        stage.Save($"gallery/ui/half-{name}");
        Assert.Empty(TextFit.SmallOnesOf(stage.World, screen));
        stage.World.Display.Resize(1280, 720);
        stage.Settle();
        // Compares names, boxes and order exactly, without tolerance, so a control that comes back
        // a fraction of a pixel off fails. Scroll bars are left out of both lists.
        Assert.Equal(before, PlacesNow());

        (string, Vector2, Vector2)[] PlacesNow() =>
        [
            .. screen.SceneObject.GetComponentsInChildren<Selectable>().Where(static control => control is not ScrollBar)
                .Select(control => PlaceOf(stage, control)),
        ];
    }

    /// <summary>
    /// A part that can't be located yields a null name and zero boxes. Hidden both times it
    /// compares as equal, but hidden just once it counts as a difference.
    /// </summary>
    private static (string, Vector2, Vector2) PlaceOf(OnlineStage stage, Component part) =>
        stage.World.Input.TryLocate(part.SceneObject, out var box) ? (part.Name, box.Min, box.Max) : default;
}
