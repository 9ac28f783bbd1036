using DataMainServer.ClubService;
using Engine;
using Game;
using LocalServer.Tests;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class ClubChatGalleryTests
{
    [Theory]
    [InlineData("chat", false)]
    [InlineData("chat-from-right", true)]
    public void A_clubs_chat(string name, bool isFromRight)
    {
        string club = "";
        TestPlayer officer = null!;
        using var stage = new OnlineStage(level: 12, charges: 10, prepare: (server, me) =>
        {
            (club, officer) = (server.FoundClub(me.Id, onRequest: true), server.NewPenFriend(me.Id, "Emre Yıldız"));
            server.Admit(club, officer.Id, ClubMemberRank.Officer);
            officer.Writes(me.Id, ChatSteps.InvitationTo(server.ClubNamed("Lemon Grove")));
        }, language: isFromRight ? SupportedLanguages.Arabic : SupportedLanguages.English);
        stage.World.Input.ReadsFromRight = isFromRight;
        stage.OpenClubChat();
        officer.SaysInClub("Herkese bol şans!");
        stage.Tap("Announce");
        stage.Say("The battle begins at eight. Every win counts, so bring your coffee!");
        stage.Tap("Announce");
        stage.Server.NewPlayer(level: 9, name: "Zoë Laurent").AskToJoin(club);
        stage.Line.FailNext<SendClubChatMessageReq>();
        stage.Say("Who is playing tonight?");
        stage.SaveClubPicture(name);
        var lines = stage.World.FindAll<ClubMessageListItem>().ToList();
        Assert.Equal(2, lines.Count);
        Assert.All(lines, line => Assert.InRange(Math.Abs(MiddleOf(line.NameText) - MiddleOf(line.UserView)), 20, 180));

        stage.Tap("Conversation");
        stage.Say("مرحبًا يا صديقي");
        stage.SaveClubPicture(name + "-invitation");

        float MiddleOf(Component part)
        {
            Assert.True(stage.World.Input.TryLocate(part.SceneObject, out var bounds));
            return (bounds.Min.X + bounds.Max.X) / 2;
        }
    }
}
