using DataMainServer.PrivateChat;
using Engine;
using Game;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>Long conversations, and many of them.</summary>
public sealed class LongChatTests
{
    [Fact]
    public void Who_reads_further_up_keeps_his_place_until_he_comes_back()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(prepare: (server, me) =>
        {
            ben = server.NewPenFriend(me.Id);
            for (int i = 0; i < 60; i++) ben.Writes(me.Id, $"old {i}");
        });
        var messages = stage.OpenChat(ben.Id).Messages;
        messages.Scroll.VerticalNormalizedPosition = 1;
        stage.Settle();
        Assert.NotNull(stage.See("old 0"));
        for (int i = 0; i < 40; i++) ben.Writes(stage.UserId, $"new {i}");
        stage.Run(5);
        Assert.NotNull(stage.See("old 0"));
        stage.Tap("NewMessages");
        stage.RunUntil(() => stage.See("new 39") is not null, "the newest message");
    }

    [Fact]
    public void Only_pictures_in_sight_are_kept()
    {
        TestPlayer ben = null!;
        using var stage = new OnlineStage(charges: 9, prepare: (server, me) => ben = server.NewPenFriend(me.Id));
        var messages = stage.OpenChat(ben.Id).Messages;
        stage.SendPicture();
        var row = messages.Rows[0].SceneObject;
        Assert.NotNull(row.GetComponentInChildren<Image>());
        for (int i = 0; i < 20; i++) ben.Writes(stage.UserId, $"{i}");
        stage.Settle();
        Assert.Null(row.GetComponentInChildren<Image>());
        messages.Scroll.VerticalNormalizedPosition = 1;
        stage.AwaitMedia();
        Assert.NotNull(row.GetComponentInChildren<Image>());
    }

    [Fact]
    public void Conversations_that_are_closed_before_all_have_come_go_on_when_they_are_seen_again()
    {
        const int all = 90;
        using var stage = new OnlineStage(level: 12);
        stage.Line.AnswerNext<GetConversationsReq>(new GetConversationsRes
        {
            Conversations =
            [
                .. Enumerable.Range(0, all).Select(static i => new Conversation
                {
                    ConversationId = i + 1_000_000, UserRep = new() { UserId = $"id {i}", Name = $"Name {i}" },
                }),
            ],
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
}
