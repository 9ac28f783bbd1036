/*
 * Shows a system message as a card with a user's face and a sentence, made by putting the sender's
 * name into the format string that the message supplies. Build is shared with the subclass, which
 * adds its own objects behind the text.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The server's note of who came, went, rose or fell.</summary>
public class SystemClubMessageNonInteractiveListItem : ClubChatRow
{
    public static readonly Template<ClubChatRow> Template = new(() =>
        new SystemClubMessageNonInteractiveListItem().Build("Note", new(6, 5, 16, 5)));

    private readonly Label text = new() { Style = Theme.Plain(16, Theme.InkSoft), Wrap = true };
    /// <summary>
    /// Set by Build through an out argument, like the edge, so Build has to run before Show or
    /// Highlight uses them.
    /// </summary>
    private UserView userView = null!;
    private Graphic edge = null!;

    public override void Highlight(float delay, float fadeSeconds) => edge.FadeTo(1, fadeSeconds).Ease(Ease.InSine);

    protected override void Show()
    {
        // The face comes from the user in the message data, while the sentence takes its name from
        // SenderName.
        userView.Set(MessageDataWithUserRep.UserRep, delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: true);
        text.Text = string.Format(Data.GetSystemMessageStringFormattable(), Translator.Isolate(SenderName));
        // Of a kind that only a later version knows.
        if (text.Text.Length == 0) SceneObject.Active = false;
    }

    protected ScreenObject Build(string name, Edges padding, params ScreenObject[] behindText) => ChatRowLook.Row(
        name, this, ClubChatLook.Card(
            Theme.Sea, padding, out edge,
            [ClubChatLook.Sized("Who", 30, 30, ChatRowLook.Face(out userView)), new("Text") { Components = [text] }, .. behindText]));
}
