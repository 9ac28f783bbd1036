using DataMainServer.PrivateChat;
using Engine;
using Externals;

namespace Game;

/// <summary>What a message says: words, a picture, a voice or an emote. Only the parts that it needs are built.</summary>
public sealed partial class MessageBubble : Component, ICullable
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly ChatMediaLoader mediaLoader = null!;
    private SceneObject? content;
    private Action? load;
    private Picture? picture;
    private string pictureAddress = "";
    private bool isInView;

    /// <summary>Never markup: it holds what players write.</summary>
    public required Label Text { get; init; }

    /// <summary>It points at its speaker's face.</summary>
    public bool HasTail { get => Ground.HasTail; set => Ground.HasTail = Glow.HasTail = value; }

    public bool IsOwn => Ground.IsOwn;

    private BubbleGraphic Ground { get; init; } = null!;

    private BubbleGraphic Glow { get; init; } = null!;

    public void ShowText(string text)
    {
        Text.Text = text;
        Text.Alignment = RtlSupportUtils.IsRtl(text) ? At.Right : At.Left;
    }

    /// <summary>False, and a placeholder, for a message that is none of the kinds that all chats know.</summary>
    public bool ShowMedia(string message)
    {
        switch (ChatMessageJson.FromText(message)?.Type)
        {
            case CustomJsonType.IMAGE or CustomJsonType.DEPRECATED_IMAGE when ChatMessageJsonWithUrl.FromText(message) is { } media:
                pictureAddress = media.Url;
                AwaitPicture();
                return true;
            case CustomJsonType.VOICE when ChatMessageJsonWithUrl.FromText(message) is { } media:
                Await(VoiceRoom, () => mediaLoader.LoadBytes(media.Url, ShowVoice));
                return true;
            case CustomJsonType.ANIMATED_EMOTE when ChatMessageJson<AnimatedEmoteData>.FromText(message) is { } emote:
                if (Hold<AnimatedEmoteDisplay>(AnimatedEmoteDisplay.Build, default).Set(emote.DataT)) Ground.Enabled = false;
                else ShowUnknown();
                return true;
            default:
                ShowUnknown();
                return false;
        }
    }

    /// <summary>Puts this in the place of the words, and of whatever stood there before.</summary>
    public T Hold<T>(Func<SceneObject> build, Edges margin) where T : Component
    {
        if (content is not null) content.Active = false;
        content?.Destroy();
        Text.SceneObject.Active = false;
        GetComponent<ColumnLayout>()!.Padding = margin;
        var held = container.Create(new Template<T>(build), Transform);
        content = held.SceneObject;
        return held;
    }

    public void Highlight(float delay, float fadeSeconds)
    {
        if (!Ground.Enabled) return;
        Tweens.Kill(Glow);
        Glow.Alpha = 1;
        Glow.FadeTo(0, fadeSeconds).Delay(delay).Ease(Ease.InSine);
    }

    /// <summary>A long history holds many files: only those that are looked at are fetched, and only their pictures kept.</summary>
    public void OnCulled(bool isVisible)
    {
        isInView = isVisible;
        if (!isVisible)
        {
            if (picture is not null) AwaitPicture();
            return;
        }
        var begin = load;
        load = null;
        begin?.Invoke();
    }

    protected override void OnDestroyed() => picture?.Dispose();

    private void Await(Room room, Action begin)
    {
        Hold<LayoutElement>(() => Waiting(room), room.Margin);
        load = begin;
    }

    private void AwaitPicture()
    {
        Await(PictureRoom, () => mediaLoader.LoadPicture(pictureAddress, ShowPicture));
        picture?.Dispose();
        picture = null;
    }

    private void ShowPicture(Picture? loaded)
    {
        picture = loaded;
        if (IsDestroyed) loaded?.Dispose();
        else if (!isInView) AwaitPicture();
        else if (loaded is null) ShowMissing();
        else Hold<LayoutElement>(() => Framed(loaded), PictureRoom.Margin);
    }

    private void ShowVoice(byte[]? clip)
    {
        if (IsDestroyed) return;
        if (clip is null) ShowMissing();
        else Hold<VoicePlayerUI>(() => VoicePlayerUI.Build(Ground.IsOwn), VoiceRoom.Margin).Set(clip);
    }
}
