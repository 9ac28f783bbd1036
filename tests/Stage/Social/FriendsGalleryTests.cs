/*
 * Walks a simulated game client through the friends features and saves a picture of each state
 * under gallery/friends. Each test prepares the artwork, builds its own OnlineStage against a
 * local server, lets other players act by sending requests, taps its way to a dialog and saves it.
 * A test ends by asserting that the stage collected no errors, so a dialog that opens but reports
 * a failure is still caught. Order matters inside a test: a dialog left open or a toast left
 * standing would get into the next picture or in the way of the next tap.
 */
using DataMainServer.CustomCodeGameService;
using DataMainServer.FriendsGame;
using DataMainServer.GiftPurchase;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class FriendsGalleryTests
{
    [Fact]
    public async Task The_panel_and_its_dialogs()
    {
        // The artwork must be awaited before the stage is built, or the pictures could be taken
        // without it.
        await MenuArt.Prepare();
        using var stage = WithFriends();
        var ben = stage.NewFriend("Ben Okafor");
        ben.WriteTo(stage.UserId, "Rematch tonight? I want my coins back 😄");
        stage.Server.NewPlayer(name: "Κλειώ").Ask(stage.UserId);
        stage.Server.NewPlayer(name: "Dmitri", country: "BG").Ask(stage.UserId);
        Save(stage, "menu-and-toast");
        // The toasts belong in the picture above only. They are cleared here so that they neither
        // cover the panel nor take the tap on the tile.
        InGameNotificationManagerSingleton.HideAllNotifications();
        stage.Tap("FriendsTile");
        Save(stage, "panel");
        stage.Tap("Request");
        SaveAndClose(stage, "requests");
        stage.Tap("Ben Okafor");
        Save(stage, "panel-conversation");
        stage.Tap("ConversationOptions");
        SaveAndClose(stage, "options");

        var (dialogs, rep) = (stage.Get<DialogManager>(), stage.Server.Get<LocalServer.Accounts>().RepOf(ben.Id));
        // Residents who are not yet friends, filtered by the client's own friend list. Three are
        // used, each for one purpose: index 0 is blocked, 1 is sent a request, and 2 has his
        // profile opened. With fewer than three the indexing throws.
        var strangers =
            stage.Server.Get<LocalServer.Accounts>().Residents().FindAll(one => !stage.Get<FriendsManager>().IsYourFriend(one.Id));
        dialogs.CreateDialog(BlockedUsersListDialog.Path);
        // Taken before anybody is blocked, so this is the empty list. The loop below opens the
        // same dialog again as "blocked", once strangers[0] is in it.
        SaveAndClose(stage, "blocked-nobody");
        stage.Get<FriendsManager>().BlockUser(strangers[0].Id);
        stage.Get<FriendSentRequestsManager>().SendFriendRequest(stage.Server.Get<LocalServer.Accounts>().RepOf(strangers[1]));
        foreach (var (name, path) in new[]
        {
            ("hub", FriendsDialog.Path), ("hub-friends", FriendListDialog.Path), ("hub-conversations", ConversationListDialog.Path),
            ("sent", FriendsSentRequestsDialog.Path), ("blocked", BlockedUsersListDialog.Path), ("tidying", CleanFriendListDialog.Path),
            ("tidying-suggested", CleanFriendListDialog.SuggestionPath),
        })
        {
            dialogs.CreateDialog(path);
            SaveAndClose(stage, name);
        }
        dialogs.CreateDialog<FriendRequestAcceptDialog>(FriendRequestAcceptDialog.Path)!.Set(rep);
        SaveAndClose(stage, "request");
        PlayerProfileUI.Open(dialogs).SetUserProfile(strangers[2].Id, canAdd: true, canBlock: true);
        Save(stage, "profile");
        stage.Tap("BlockPlayer");
        Save(stage, "block");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Private_games_and_watching()
    {
        await MenuArt.Prepare();
        using var stage = WithFriends();
        var ben = stage.NewFriend("Ben Okafor", coins: 6000);
        stage.OpenMode("PlayWithFriendsTile");
        stage.Tap("Ben Okafor");
        Save(stage, "challenge");
        stage.Tap("SendChallenge");
        Save(stage, "challenge-waiting");
        ben.Send(new DeclareIntentReq { Intent = InviteResponseIntent.DECLINE });
        SaveAndClose(stage, "challenge-declined");
        // Clears what the declined challenge has left on screen before the next mode is opened.
        InGameWarning.KillAll();

        stage.OpenMode("PrivateGameTile");
        Save(stage, "code");
        stage.Tap("CreateGame");
        Save(stage, "code-stakes");
        stage.Tap("Stake 500");
        Save(stage, "code-created");
        stage.Tap("Back", "JoinGame");
        // Ben creates this game on the server, so the code is a real one that the player can join.
        // It is typed in two parts to picture the pad half filled: the first four characters, then
        // the rest.
        string code = $"{ben.Call<CreateNewGameRes>(new CreateNewGameReq { BetRoomId = "room4" }).GameCode}";
        stage.Type(code[..4]);
        Save(stage, "code-pad");
        stage.Type(code[4..]);
        SaveAndClose(stage, "code-joined");

        stage.OpenMode("WatchTile");
        // The watch dialog shows table pictures that become ready on their own time, and settling
        // alone is not relied on to wait for them.
        stage.Await(() => TablePictures.Of(BoardSkins.Terrace).IsReady);
        SaveAndClose(stage, "watch");
        ben.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room4" });
        Save(stage, "invitation");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task At_the_table()
    {
        await Materials.Prepare();
        using var stage = WithFriends();
        var (ben, cleo) = (stage.NewFriend("Ben Okafor"), stage.Server.NewPlayer(name: "Cleo"));
        // Cleo is the opponent so that Ben, the friend, stays outside the game and can invite the
        // player while he sits at the table.
        OnlineGame.Begin(stage, TestGames.AboutToWin(), opponent: cleo).RunUntilRunning();
        SpinWait.SpinUntil(() => stage.World.Find<BoardModel>()!.Picture is not null, TimeSpan.FromSeconds(30));
        ben.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room4" });
        Save(stage, "table-invitation");
        // Putting the invitation off does not end it: it stays on as "WaitingFriend", which is
        // tapped next to open it again.
        stage.Tap("Later");
        Save(stage, "table-waiting");
        stage.Tap("WaitingFriend");
        Save(stage, "table-waiting-open");
        stage.Press(Key.Escape);
        Save(stage, "pause");
        stage.Tap("Ben Okafor");
        Save(stage, "pause-conversation");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task Gifts()
    {
        await MenuArt.Prepare();
        // Built without WithFriends, because "panel-empty" needs a player who has no friends yet.
        // Ben is befriended only after that picture.
        using var stage = new OnlineStage(level: 12);
        stage.Tap("FriendsTile");
        SaveAndClose(stage, "panel-empty");
        var ben = stage.NewFriend("Ben Okafor");
        // The gift is declared first, with its recipient, wrapping and message, and the purchase
        // on the next line then pays for it.
        ben.Send(new DeclareGiftReq { RecipientUserId = stage.UserId, PackageId = 2, Message = "See you at the harbour, champion!" });
        ben.Buy(IAPProductIdList.GiftCoinsPack1);
        Save(stage, "gift-waiting");
        InGameNotificationManagerSingleton.HideAllNotifications();
        stage.Tap("WaitingGift");
        Save(stage, "gift-claim");
        stage.Tap("Claim");
        // The repay dialog follows the claim after a delay, so it is awaited first and then left
        // to come to rest.
        stage.Await<GiftRepayDialog>();
        stage.Settle();
        Save(stage, "gift-repay");
        stage.Tap(LocText.SEND_GIFT_TEXT, "Wrapping 4", "Message");
        stage.Type("Καλή τύχη!");
        Save(stage, "gift-send");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public async Task From_the_right()
    {
        await MenuArt.Prepare();
        using var stage = WithFriends(SupportedLanguages.Arabic);
        var ben = stage.NewFriend("نادين خوري");
        stage.Server.NewPlayer(name: "Dmitri").Ask(stage.UserId);
        stage.Tap("FriendsTile");
        Save(stage, "arabic-panel");
        var (dialogs, rep) = (stage.Get<DialogManager>(), stage.Get<FriendsManager>().Get(ben.Id)!.UserRep!);
        InGameNotificationManagerSingleton.HideAllNotifications();
        PlayWithFriendsDialog.Open(dialogs, rep);
        SaveAndClose(stage, "arabic-challenge");
        SendGiftDialog.Open(dialogs, rep);
        SaveAndClose(stage, "arabic-gift");
        dialogs.CreateDialog(SpectateGameDialog.Path);
        SaveAndClose(stage, "arabic-watch");
        // Enters a won game for Ben before the rankings are opened.
        stage.Server.FinishGame(ben.Id, wins: true);
        dialogs.CreateDialog(LeaderboardsTabsTwo.Path);
        SaveAndClose(stage, "arabic-rankings");
        dialogs.CreateDialog(CodeBasedJoiningDialog.Path);
        stage.Settle();
        stage.Tap("JoinGame");
        // Arabic-Indic digits for 427, so the pad is pictured with input in the script of the
        // chosen language.
        stage.Type("٤٢٧");
        Save(stage, "arabic-code");
        Assert.Empty(stage.Errors);
    }

    /// <summary>
    /// Builds a stage whose player has seven resident friends: three from the first call and four
    /// who are not awake. The first of the three opens a table, which gives the watch dialog a game
    /// to show. The prepare callback works on the server side and is static, so it can use only its
    /// two arguments.
    /// </summary>
    private static OnlineStage WithFriends(string language = SupportedLanguages.English) =>
        new(level: 12, coins: 48_000, language: language, prepare: static (server, me) =>
        {
            var awake = server.BefriendResidents(me.Id, 3);
            server.BefriendResidents(me.Id, 4, awake: false);
            server.Do((ResidentTables tables) => tables.Open(awake[0]));
        });

    /// <summary>
    /// Settles before saving, so that no dialog is pictured halfway through its movement.
    /// </summary>
    private static void Save(OnlineStage stage, string name)
    {
        stage.Settle();
        stage.Save($"gallery/friends/{name}");
    }

    /// <summary>
    /// The second settle lets the closing finish, so the caller can open or tap the next thing at
    /// once. It suits only states that a single Escape leaves.
    /// </summary>
    private static void SaveAndClose(OnlineStage stage, string name)
    {
        Save(stage, name);
        stage.Press(Key.Escape);
        stage.Settle();
    }
}
