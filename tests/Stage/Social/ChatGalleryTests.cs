/*
 * Plays one private conversation from start to finish and saves a picture of the chat at five
 * points: empty, recording, recorded, choosing an emote, and full of media.
 */
using Game;
using LocalServer.Tests;

namespace Tests.Stage;

public sealed class ChatGalleryTests
{
    [Fact]
    public void A_conversation()
    {
        // Filled by prepare while the stage is being built, so it holds a player before OpenChat
        // reads its Id.
        TestPlayer friend = null!;
        using var stage = new OnlineStage(
            level: 12, charges: 30, prepare: (server, me) => friend = server.NewPenFriend(me.Id, "Ελένη Παππά"));
        stage.OpenChat(friend.Id);
        stage.Save("gallery/social/chat-empty");

        friend.Writes(stage.UserId, "Καλημέρα!");
        friend.Writes(stage.UserId, "That last game was something else. I was sure that I had you, and then came those double sixes 🎲🎲");
        stage.Say("Ha! Want your revenge?");
        friend.Writes(stage.UserId, "مرحبًا يا صديقي، كيف حالك اليوم؟ هل نلعب جولة أخرى بعد القهوة أم ننتظر حتى المساء؟");
        stage.Speak(3);
        stage.Save("gallery/social/chat-recording");
        stage.Tap("StopRecording");
        stage.AwaitEncoding();
        stage.Settle();
        stage.Save("gallery/social/chat-recorded");
        stage.SendVoice();
        // The bare prefix with no JSON behind it puts a media message without content among the
        // rows.
        friend.Writes(stage.UserId, ChatMessageJsonBase.MESSAGE_WITH_JSON_PREFIX);
        stage.Tap("Ha! Want your revenge?", "SendEmote");
        stage.Save("gallery/social/chat-emotes");
        stage.Tap("Emote 12");
        stage.SendPicture();
        stage.Type("See you at the table");
        stage.Settle();
        stage.Save("gallery/social/chat-media");
    }
}
