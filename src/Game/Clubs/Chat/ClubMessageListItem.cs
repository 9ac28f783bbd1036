/*
 * Fills a member's row with time, picture, sender and contents, and follows the club while it is
 * enabled. Show handles the whole message; changes of rank or member count only redraw the sender
 * through ShowSender.
 */
using System.Globalization;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What a member says, under his name and rank.</summary>
public sealed partial class ClubMessageListItem : ClubChatRow
{
    /// <summary>
    /// Lets the highlight run once in the life of the row; further calls do nothing.
    /// </summary>
    private bool wasHighlighted;

    public required MessageBubble Bubble { get; init; }

    public required UserView UserView { get; init; }

    public required Label NameText { get; init; }

    public required Label SendTimeText { get; init; }

    public required SignGraphic RankImage { get; init; }

    public TranslateMessageListItem? Translation { get; init; }

    public override void Highlight(float delay, float fadeSeconds)
    {
        if (!wasHighlighted) Bubble.Highlight(delay, fadeSeconds);
        wasHighlighted = true;
    }

    protected override void Show()
    {
        SendTimeText.Text = MessageLocalTime.ToString("HH:mm", CultureInfo.InvariantCulture);
        UserView.Set(MessageDataWithUserRep.UserRep, delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: true);
        ShowSender();
        // Set only for a plain text message, where missing text becomes an empty string. For
        // deleted messages and attachments the translation gets null.
        string? words = null;
        // Deletion is checked first, so that a deleted message shows neither its text nor its
        // attachment. Of several attachments only the first is shown.
        if (Data.MessageDeleted) Bubble.ShowNote(Signs.Bin, LocText.MESSAGE_DELETED_BY_ADMIN_TEXT);
        else if (Data.MediaAttachmentsJson is not [var first, ..]) Bubble.ShowText(words = Data.Text ?? "");
        else if (!Bubble.ShowMedia(first)) LogUtil.LogError("A message was passed as media attachment but could not be parsed correctly.");
        Translation?.Set(words, MessageDataWithUserRep.UserRep);
    }

    protected override void OnEnabled()
    {
        Club.OnMembersRankChanged += OnRanksChanged;
        Club.OnMemberListCountChanged += ShowSender;
        // Changes that came while the row was disabled went unheard, so the sender is drawn anew.
        ShowSender();
    }

    protected override void OnDisabled()
    {
        Club.OnMembersRankChanged -= OnRanksChanged;
        Club.OnMemberListCountChanged -= ShowSender;
    }

    private void OnRanksChanged(List<string> userIds)
    {
        if (userIds.Contains(Data.UserId ?? "")) ShowSender();
    }
}
