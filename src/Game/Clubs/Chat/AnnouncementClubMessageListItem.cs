/*
 * Shows an announcement in the club's chat as a card with a horn, the sender and the text. Build
 * creates the objects once per row and gives the row those that change later. SetMessage in the
 * base class stores the message and then calls Show, which writes it into the labels.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the leader or an officer wants everybody to read.</summary>
public sealed class AnnouncementClubMessageListItem : ClubChatRow
{
    public static readonly Template<ClubChatRow> Template = new(Build);

    public required Label SenderTitle { get; init; }

    public required Label MessageText { get; init; }

    public required Graphic Edge { get; init; }

    /// <summary>
    /// Card creates the edge with an alpha of 0, so it is unseen until this raises it to 1.
    /// </summary>
    public override void Highlight(float delay, float fadeSeconds) => Edge.FadeTo(1, fadeSeconds).Ease(Ease.InSine);

    protected override void Show()
    {
        // A role that is null or empty leaves the bare name, without a dangling dot.
        SenderTitle.Text = Sender.GetTranslatedRoleText() is { Length: > 0 } role ? Reading.Join(SenderName, " · ", role) : SenderName;
        SenderTitle.Style = SenderTitle.Style with { Color = ClubChatLook.InkOf(Sender) };
        // A deleted message shows the notice even if its data still holds a text.
        MessageText.Text = Data.MessageDeleted ? LocText.MESSAGE_DELETED_BY_ADMIN_TEXT : Data.Text ?? "";
        if (Data.MessageDeleted) MessageText.Style = Theme.Note with { Italic = true };
    }

    private static ScreenObject Build()
    {
        Label title = new() { Style = Theme.Strong(15), MaxLines = 1 }, text = new() { Style = Theme.Strong(18), Wrap = true };
        var horn = new ScreenObject("Horn") { Fill = new(0), Components = [new SignGraphic { Sign = ChatSigns.Horn, Ink = Theme.Bloom }] };
        var words = new ScreenObject("Words")
        {
            Components = [new ColumnLayout { ExpandWidth = true }],
            Children = [new ScreenObject("Sender") { Components = [title] }, new ScreenObject("Text") { Components = [text] }],
        };
        var line = ClubChatLook.Card(Theme.Bloom, new(18, 11), out var edge, ClubChatLook.Sized("Sign", 38, 34, horn), words);
        var notSent = ClubChatLook.NotSent();
        // The mark is both placed under the line and handed to the row, because Confirm hides it
        // through that reference.
        var row = new AnnouncementClubMessageListItem
        {
            SenderTitle = title, MessageText = text, Edge = edge, NotSentMark = notSent,
            Options = line.AddComponent(new DisplayTooltipWithOptionsOnTouch()),
        };
        return ChatRowLook.Row("Announcement", row, line, notSent);
    }
}
