using System.Text.RegularExpressions;
using DataMainServer.FriendsGame;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;
using Tests.Stage.Menu;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed partial class GuestWordsTests
{
    private static readonly string[] Names = ["Your prize ⸻⸻⸻⸻⸻⸻⸻⸻⸻", "WWWWWWWWWWWWWWWWWWWW", "王小明王小明王小明王小明王小明王小明王小"];

    /// <summary>"Your prize" once filled the card, and whoever took it had accepted a game for 200,000.</summary>
    [Fact]
    public async Task Whatever_somebody_calls_himself_his_challenge_says_in_each_language_that_it_is_one()
    {
        if (Stage.IsLookedAt) await MenuArt.Prepare();
        using var stage = new OnlineStage(level: 12);
        foreach (string language in SupportedLanguages.Languages)
        {
            Stage.Speak(language);
            foreach (var (i, name) in Names.Index())
            {
                stage.Get<DialogManager>().CreateDialog<FriendGameInvitationDialog>(FriendGameInvitationDialog.Path)!.SetGameInfo(
                    new() { BetRoomId = "room11", SenderUser = new() { UserId = $"{i}", Name = name } }, gameInProgress: false);
                InGameNotificationManagerSingleton.DisplayNotification(Translator.T(LocKey.FRIEND_REQUEST_RECEIVED, name));
                stage.Run(1);
                if (Stage.IsLookedAt) stage.Save($"gallery/friends/names-{language}-{i}");
                var sentences = TextFit.LabelsOf(stage.World).Where(static label => GuestWords.AreIn(label.Text)).ToList();
                Assert.Equal(2, sentences.Count);
                Assert.All(sentences, static label =>
                {
                    Assert.False(label.IsCut, label.Shown);
                    Assert.True(label.ShownSize > label.Style.Size * 0.9f, $"{label.Shown} is written small");
                    Assert.All(Guest.Split(label.Text), words => Assert.Contains(words.Trim('\u200F'), label.Shown, StringComparison.Ordinal));
                });
                InGameNotificationManagerSingleton.HideAllNotifications();
                stage.Press(Key.Escape);
                stage.Run(1);
            }
        }
    }

    /// <summary>Both cards once read "Wilhel… invites you to a game". The window is half of a screen.</summary>
    [Fact]
    public void However_small_the_room_a_namesake_keeps_his_number()
    {
        const string name = "Wilhelmina Grossmann", number = "… (2)";
        using var stage = new OnlineStage(level: 12, coins: 9000, width: 640, height: 716);
        stage.NewFriend(name);
        var twin = stage.NewFriend(name);
        twin.WriteTo(stage.UserId, "Hello");
        stage.RunUntil(() => Sees("(2): "), "his message");
        stage.Save("gallery/friends/namesake-toast");
        var game = OnlineGame.Begin(stage, TestGames.AboutToWin(), opponent: stage.Server.NewPlayer(name: name)).RunUntilRunning();
        stage.Save("gallery/friends/namesake-table");
        Assert.True(Sees("(3)"));
        twin.Send(new InviteFriendReq { FriendUserId = stage.UserId, BetRoomId = "room4" });
        stage.RunUntil(() => Sees(number), "his challenge");
        stage.Save("gallery/friends/namesake-challenge");
        twin.Send(new CancelInvitationReq());
        game.PlayToEnd();
        stage.Save("gallery/friends/namesake-result");
        Assert.True(Sees("(3)"));

        bool Sees(string words) => TextFit.LabelsOf(stage.World).Any(label => label.Shown.Contains(words) && !label.IsCut);
    }

    [GeneratedRegex("\u2068[^\u2069]*\u2069")]
    private static partial Regex Guest { get; }
}
