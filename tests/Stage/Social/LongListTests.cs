using DataMainServer;
using DataMainServer.ClubService;
using DataMainServer.Friends;
using DataMainServer.Leaderboards;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>A server may name as many people as it likes, and the window stands still while it builds their rows.</summary>
public sealed class LongListTests
{
    private const int Many = 2500, AFew = 20;

    [Fact]
    public void However_many_people_a_list_names_a_frame_builds_few_rows_and_the_list_no_more_than_it_may_need()
    {
        using var stage = new OnlineStage(level: 12, prepare: static (server, me) =>
            server.Admit(server.FoundClub(server.NewPlayer(level: 12).Id), me.Id, ClubMemberRank.NormalMember));
        var (line, dialogs, friends) = (stage.Line, stage.Get<DialogManager>(), stage.Get<FriendsManager>());
        List<UserRep> people = [.. Enumerable.Range(0, Many).Select(static i => new UserRep { UserId = $"id {i}", Name = $"Name {i}" })];

        line.AnswerNext<GetFriendRequestsReq>(new GetFriendRequestsRes { FriendRequests = people });
        Open(AFew, () => dialogs.CreateDialog(FriendRequestsListDialog.Path));
        Assert.Equal(1000, stage.Get<FriendRequestsManager>().Count());
        stage.Get<FriendRequestsManager>().RemoveAll(notifyObservers: true);
        stage.Get<FriendSentRequestsManager>().AddOrUpdate(people, notifyObservers: true);
        Open(AFew, () => dialogs.CreateDialog(FriendsSentRequestsDialog.Path));
        line.AnswerNext<GetBlockedUsersReq>(new GetBlockedUsersRes { BlockedUsers = people });
        Open(AFew, () => dialogs.CreateDialog(BlockedUsersListDialog.Path));

        line.AnswerNext<GetSelfClubRequestsReq>(new GetSelfClubRequestsRes { UserReps = people });
        Open(ScrollList.MostRows, () => dialogs.CreateDialog(ClubJoinRequestsDialog.Path));
        var scores = people.ConvertAll(static user => new DataMainServer.Leaderboards.LeaderboardItem { User = user });
        line.AnswerNext<GetLeaderboardsReq>(new GetLeaderboardsRes { Scores = scores });
        Open(ScrollList.MostRows, () => dialogs.CreateDialog(LeaderboardsTabsTwo.Path));
        stage.Tap("ClubsTile");
        var members = people.ConvertAll(static user => new ClubMemberWithUserRepAndClashPoints { UserRep = user, ClubMember = new() });
        Open(ScrollList.MostRows, () => stage.World.Find<ClubMemberList>()!.Set(members, own: null));

        friends.AddOrUpdate(people.Select(static user => new FriendRep { UserRep = user }), notifyObservers: true);
        Assert.Equal(1000, friends.Count());
        Open(ScrollList.MostRows, () => PlayWithFriendsDialog.Open(dialogs, people[5]));
        Open(ScrollList.MostRows, () => dialogs.CreateDialog(ClubFriendInviteDialog.Path));
        Open(2 * AFew, () => dialogs.CreateDialog(CleanFriendListDialog.Path), inAll: 2 * ScrollList.MostRows);
        line.AnswerNext<GetConversationsReq>(new GetConversationsRes { Conversations = ConversationsWith(people) });
        Open(AFew, () => dialogs.CreateDialog(ConversationListDialog.Path), inAll: 2 * ScrollList.MostRows, frames: 240);

        void Open(int mostInAFrame, Action open, int inAll = ScrollList.MostRows, int frames = 60)
        {
            int before = Rows(), rows = before;
            open();
            for (int frame = 0; frame < frames; frame++)
            {
                int next = Rows();
                Assert.InRange(next - rows, int.MinValue, mostInAFrame);
                rows = next;
                stage.Frames(1);
            }
            Assert.InRange(rows - before, inAll - AFew, inAll + AFew);
            stage.UnseenPaintings = 0;
            stage.World.Invalidate();
            stage.Frames(2);
            stage.UnseenPaintings = Stage.UsualUnseenPaintings;
            // Names are dear to lay out, so only those in sight are.
            Assert.InRange(stage.World.FindAll<Label>().Count(static label => label.IsArranged && label.Text.StartsWith("Name ")), 3, AFew);
            while (dialogs.ForemostDialog is { } dialog)
            {
                dialog.CloseDialog();
                stage.Settle();
            }
        }

        int Rows() => stage.World.FindAll<RowGround>(includeInactive: true).Count();
    }

    [Fact]
    public void Conversations_that_are_closed_before_all_have_come_go_on_when_they_are_seen_again()
    {
        const int all = 90;
        using var stage = new OnlineStage(level: 12);
        stage.Line.AnswerNext<GetConversationsReq>(new GetConversationsRes
        {
            Conversations = ConversationsWith(Enumerable.Range(0, all).Select(static i => new UserRep { UserId = $"id {i}", Name = $"Name {i}" })),
        });
        stage.Touch("FriendsTile");
        stage.RunUntil(() => stage.World.Find<ConversationList>()?.Items.Count > 5, "the first rows");
        var list = stage.World.Find<ConversationList>()!;
        var page = list.SceneObject;
        page.Active = false;
        int built = list.Items.Count;
        stage.Run(2);
        Assert.Equal(built, list.Items.Count);
        page.Active = true;
        stage.Run(2);
        Assert.Equal(Enumerable.Range(0, all).Select(static i => $"id {i}").Order(), list.Items.Select(static row => row.UserId).Order());
    }

    private static List<Conversation> ConversationsWith(IEnumerable<UserRep> people) =>
        [.. people.Select(static (user, i) => new Conversation { ConversationId = i + 1_000_000, UserRep = user })];
}
