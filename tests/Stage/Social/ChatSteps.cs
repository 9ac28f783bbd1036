/*
 * Extends OnlineStage and TestPlayer with the steps that chat tests share, and supplies Hum as a
 * microphone that needs no device. Steps on the stage go through the same buttons and fields as a
 * player and wait until their effect has come through, while those on TestPlayer call the server
 * directly for the other side. Voice takes two steps: Speak plugs in a Hum and leaves it running,
 * then SendVoice stops, encodes and sends.
 */
using DataMainServer.ClubService;
using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Game;
using LocalServer;
using LocalServer.Tests;
using SkiaSharp;

namespace Tests.Stage;

/// <summary>What a player does in any chat.</summary>
public static class ChatSteps
{
    public static ConversationPanel OpenChat(this OnlineStage stage, string friendId)
    {
        var dialog = stage.Get<DialogManager>().CreateDialog<ChatDialog>(ChatDialog.Path)!;
        dialog.StartConversation(stage.Server.Get<LocalServer.Accounts>().RepOf(friendId));
        stage.Settle();
        return dialog.ConversationPanel;
    }

    public static void OpenClubChat(this OnlineStage stage)
    {
        stage.Get<ConversationPanelGetter>().MainMenuFriendsPanel!.ShowClubConversation();
        stage.Settle();
    }

    public static void Say(this OnlineStage stage, string text)
    {
        stage.Tap("MessageField");
        stage.Type(text);
        stage.Press(Key.Enter);
        stage.Settle();
    }

    public static void SendPicture(this OnlineStage stage)
    {
        string path = DataFolder.PathOf("chosen.png");
        File.WriteAllBytes(path, PictureComposer.ToPng(PictureComposer.Compose(new(1200, 800), 1, canvas =>
        {
            canvas.Clear(Theme.Sea.Tint(0.6f));
            canvas.DrawRect(0, 560, 1200, 240, new SKPaint { Color = Theme.SeaDeep });
            Things.Boat.Paint(canvas, 600, 400, 560);
        })));
        // The chooser is shared by the whole process, so it is replaced just for this tap, with
        // one that answers at once, and then put back.
        var former = ZuvoCamera.FileChooser;
        ZuvoCamera.FileChooser = (_, answer) => answer(path);
        stage.Tap("SendPicture");
        ZuvoCamera.FileChooser = former;
        // Waits for the upload to begin. Otherwise AwaitMedia could find nothing under way yet and
        // return too early.
        stage.Await(() => stage.World.Find<ChatInput>()!.Uploading.Active);
        stage.AwaitMedia();
    }

    /// <summary>Leaves the microphone running.</summary>
    public static Hum Speak(this OnlineStage stage, double seconds)
    {
        var hum = new Hum();
        stage.Get<Microphone>().Input = hum;
        stage.Touch("Record");
        stage.Run(seconds);
        return hum;
    }

    public static void SendVoice(this OnlineStage stage)
    {
        stage.Tap("SendMessage");
        stage.AwaitEncoding();
        stage.AwaitMedia();
    }

    /// <summary>Time stands still meanwhile, or the recorder would lose its patience with the other thread.</summary>
    public static void AwaitEncoding(this OnlineStage stage) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // Frames must go on, since the recorder notices in one of them that the encoding is done.
        // The 60 seconds are real time, not the stage's.
        stage.World.Frame();
        return !stage.World.Find<VoiceRecordUI>()!.StoppingRecordingNow;
    }, TimeSpan.FromSeconds(60)));

    public static void SendEmote(this OnlineStage stage, int id = 12) => stage.Tap("SendEmote", $"Emote {id}");

    /// <summary>Until nothing is on its way up or down.</summary>
    public static void AwaitMedia(this OnlineStage stage)
    {
        stage.Await(() => !stage.World.Find<ChatInput>()!.Uploading.Active);
        // Once the upload is over the new row appears and may begin to load, hence the second wait
        // for "Loading" to go.
        stage.Settle();
        stage.Await(() => stage.See("Loading") is null);
    }

    public static void Writes(this TestPlayer from, string toId, string text) =>
        from.Call<SendMessageToUserRes>(new SendMessageToUserReq { TargetUserId = toId, Message = text });

    /// <summary>
    /// The text serves as the id too, so each line said in a test should differ.
    /// </summary>
    public static void SaysInClub(this TestPlayer member, string text) =>
        member.Call<SendClubChatMessageRes>(new SendClubChatMessageReq { Id = text, Text = text });

    public static string InvitationTo(string clubId) =>
        new ChatMessageJson<ClubJoinSuggestionData> { Type = CustomJsonType.CLUB_JOIN_SUGGESTION, DataT = new() { ClubId = clubId } }
            .ToMessage();

    /// <summary>In <c>prepare</c>, for nobody is told.</summary>
    public static TestPlayer NewPenFriend(this TestServer server, string ofId, string name = "Ben")
    {
        var friend = server.NewPlayer(level: 14, coins: 48_250, charges: 10);
        server.Do((LocalServer.Accounts accounts) => accounts.Change(friend.Id, account => account with { Name = name, Country = "GR" }));
        server.Do((Friendships friendships) => friendships.Begin(ofId, friend.Id));
        return friend;
    }

    /// <summary>
    /// Looks through all labels for the exact wording, so the text must be the toast's whole
    /// sentence, such as "Ben: Hello".
    /// </summary>
    public static bool Toasts(this Stage stage, string text) => stage.World.FindAll<Label>().Any(label => label.Shown == text);
}

/// <summary>A microphone before which somebody hums one note.</summary>
public sealed class Hum : IAudioInput
{
    public const float Pitch = 440, Level = 0.4f;

    /// <summary>
    /// When the microphone was opened and how many samples have been handed out since; Read derives
    /// what is due from both.
    /// </summary>
    private DateTime openedAt;
    private int given;

    public bool IsPluggedIn { get; init; } = true;

    public bool IsOpen { get; private set; }

    public static float At(int sample) => Level * MathF.Sin(MathF.Tau * Pitch * sample / AudioEncodingUtils.FREQUENCY);

    public bool Open(string? device, int frequency)
    {
        (openedAt, given) = (TimeGetter.UtcNow, 0);
        return IsOpen = IsPluggedIn;
    }

    /// <summary>
    /// Half a second after opening, FREQUENCY / 2 samples are due. Those already given are
    /// subtracted and the buffer's length caps the rest, which waits for the next call; with the
    /// clock unmoved the result is 0.
    /// </summary>
    public int Read(Span<float> samples)
    {
        int count = Math.Min(samples.Length, (int)((TimeGetter.UtcNow - openedAt).TotalSeconds * AudioEncodingUtils.FREQUENCY) - given);
        for (int i = 0; i < count; i++) samples[i] = At(given++);
        return count;
    }

    public void Close() => IsOpen = false;
}
