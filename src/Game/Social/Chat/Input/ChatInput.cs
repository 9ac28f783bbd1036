using DataMainServer.PrivateChat;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Where the player writes, speaks, and picks pictures and emotes, in any chat. Media are paid for when the server has taken them;
/// words and clips that it hasn't taken come back.
/// </summary>
public sealed partial class ChatInput : ZuvoBehaviour
{
    [Inject] private readonly IUploadDataHelper uploader = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly ChargesCostProvider costProvider = null!;
    [Inject] private readonly ChargesOfferShower chargesOfferShower = null!;
    [Inject] private readonly ChatDrafts drafts = null!;
    private Sender? send;
    private string? draftKey;

    /// <summary>Sends words or a rich message, and tells the player when that fails. It answers also when its screen is gone.</summary>
    public delegate void Sender(string message, Action<bool> onDone);

    public required TextBox Field { get; init; }

    public required Button SendButton { get; init; }

    public required Button GalleryButton { get; init; }

    public required Button EmoteButton { get; init; }

    public required VoiceRecordUI VoiceRecorder { get; init; }

    public required EmoteDrawer Emotes { get; init; }

    public required GroupAlpha MediaButtons { get; init; }

    public required Price MediaCost { get; init; }

    public required SceneObject Uploading { get; init; }

    public required SceneObject Controls { get; init; }

    public required SceneObject BlockedNote { get; init; }

    /// <summary>Stands ready to be sent when the chat opens, in place of the player's own draft, and goes with the chat.</summary>
    public string Proposal { get; set; } = "";

    /// <param name="chatId">Tells this chat from all others of the player.</param>
    public void Set(string chatId, Sender sender)
    {
        string key = drafts.KeyOf(chatId);
        (draftKey, send) = (key, sender);
        MediaCost.Amount = $"{costProvider.MediaChargesCost}";
        VoiceRecorder.Set(CanPayForMedia, SendVoice, onRecordingLeft: clip => drafts.Keep(key, new(Clip: clip)));
        Resume(Proposal.Length > 0 ? new(Proposal) : drafts.Take(key));
    }

    public void SetSendingMessages(bool isAllowed)
    {
        (Controls.Active, BlockedNote.Active) = (isAllowed, !isAllowed);
        if (!isAllowed) Emotes.Close();
    }

    protected override void OnCreated()
    {
        SendButton.Clicked += OnSendClick;
        Field.Submitted += _ => OnSendClick();
        GalleryButton.Clicked += PickPicture;
        EmoteButton.Clicked += Emotes.Toggle;
        Emotes.Selection.OnEmoteSelected += SendEmote;
    }

    protected override void OnEnabled()
    {
        if (draftKey is not null) RunNextFrame(() => Resume(drafts.Take(draftKey)));
    }

    /// <summary>After a click elsewhere in the chat the player writes on.</summary>
    protected override void OnUpdated()
    {
        if (draftKey is not null && Field.IsUsable && World.Input.AreKeysFree(SceneObject.Parent!)) Field.Select();
    }

    protected override void OnDisabled()
    {
        if (draftKey is not null) drafts.Keep(draftKey, new(Proposal.Length > 0 ? Field.Text.Replace(Proposal, "").Trim() : Field.Text));
        Field.Text = "";
    }

    private static void TellOfFailure() =>
        InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_SENDINGMESSAGEFAILED);

    private static string Rich(CustomJsonType kind, string address) =>
        new ChatMessageJsonWithUrl { Type = kind, Url = address }.ToMessage();

    private static void FailUpload(string what, Action<bool> done)
    {
        LogUtil.LogError($"Conversation panel failed to upload {what}.");
        TellOfFailure();
        done(false);
    }

    private void Resume(ChatDrafts.Draft draft)
    {
        TakeBack(draft);
        if (Field.IsUsable) Field.Select();
    }

    private void TakeBack(ChatDrafts.Draft draft)
    {
        if (!IsActive)
        {
            drafts.Keep(draftKey!, draft);
            return;
        }
        if (draft.Text.Length > 0) Field.Text = draft.With(new(Field.Text)).Text;
        if (draft.Clip is { } clip) VoiceRecorder.Offer(clip);
    }

    private void OnSendClick()
    {
        if (send is null || VoiceRecorder.TrySendRecordedClip()) return;
        Field.Select();
        string text = Field.Text.Trim();
        if (text.Length == 0) return;
        if (ChatMessageJsonBase.StartsWithPrefix(text))
        {
            LogUtil.LogError("Attempt to send a rich message manually.");
            TellOfFailure();
            return;
        }
        Field.Text = "";
        send(text, isSent =>
        {
            if (!isSent) TakeBack(new(text));
        });
    }

    private bool CanPayForMedia()
    {
        if (chargesManager.TotalCharges >= costProvider.MediaChargesCost) return true;
        chargesOfferShower.Show("Chat");
        return false;
    }

    private void PickPicture()
    {
        if (!CanPayForMedia()) return;
        ZuvoCamera.PickFromGallery(
            picture =>
            {
                // The file dialog may have stood open for long.
                if (picture is not null && IsActive && MediaButtons.Interactable && CanPayForMedia()) SendPicture(picture);
            },
            static why => InGameNotificationManagerSingleton.DisplayNotification(why));
    }

    private void SendPicture(Picture picture)
    {
        var done = BeginMedia("ChatMessageSent_Image");
        uploader.UploadImage(picture, address => send!(Rich(CustomJsonType.IMAGE, address), done), () => FailUpload("image", done));
    }

    private void SendVoice(byte[] clip)
    {
        if (!CanPayForMedia())
        {
            VoiceRecorder.Offer(clip);
            return;
        }
        var done = BeginMedia("ChatMessageSent_Voice", onFailed: () => TakeBack(new(Clip: clip)));
        uploader.UploadVoicePrivateChat(clip, address => send!(Rich(CustomJsonType.VOICE, address), done), () => FailUpload("voice", done));
    }

    private void SendEmote(CollectableEmote emote)
    {
        if (!MediaButtons.Interactable || !CanPayForMedia()) return;
        Emotes.Close();
        var data = new AnimatedEmoteData { EmoteName = CollectableEmoteChatHelper.GetPrivateChatEmoteStringData(emote) };
        send!(
            new ChatMessageJson<AnimatedEmoteData> { Type = CustomJsonType.ANIMATED_EMOTE, DataT = data }.ToMessage(),
            BeginMedia("ChatMessageSent_AnimEmote"));
    }

    /// <summary>One at a time, so that the same charges can't pay for two.</summary>
    private Action<bool> BeginMedia(string analyticsEvent, Action? onFailed = null)
    {
        int cost = costProvider.MediaChargesCost;
        ShowBusy(true);
        if (Field.IsUsable) Field.Select();
        return isSent =>
        {
            if (!IsDestroyed) ShowBusy(false);
            if (!isSent)
            {
                onFailed?.Invoke();
                return;
            }
            chargesManager.ConsumeCharges(cost);
            Analytics.Event(analyticsEvent);
        };
    }

    private void ShowBusy(bool isBusy) =>
        (MediaButtons.Interactable, Uploading.Active, MediaCost.SceneObject.Active) = (!isBusy, isBusy, !isBusy);
}
