/*
 * Builds the club's row and switches its unread look. Build puts the preview, the button, the two
 * grounds and the badge, all held in fields, into the object tree, so that the other half of the
 * class changes them without searching for them. ShowUnread is the only state change made here; it
 * runs whenever that half shows the row anew.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class ClubConversationItem
{
    /// <summary>
    /// The name and the preview both begin at Words, to the right of the emblem, which starts at 9,
    /// is 62 wide and so ends at 71.
    /// </summary>
    private const float Height = 76, Words = 80;

    private readonly Button button = new();
    private readonly Label preview = new() { Style = Theme.Note, Alignment = At.Left, MaxLines = 1 };
    private readonly Well currentGround = new() { Tone = Theme.Sea }, unreadGround = new() { Tone = Theme.Bloom, Alpha = 0.55f };
    private readonly Badge unreadMark = new() { Text = "!" };

    public ScreenObject Build()
    {
        var headline = new ClubHeadline
        {
            NameText = Writing.Line("", Theme.Name), OnlineText = Writing.Line("", Theme.Strong(15), At.Right),
        };
        var row = new ScreenObject("ClubRow")
        {
            Components = [new RowGround { Margins = (Words, 8) }, button, headline, new LayoutElement { PreferredHeight = Height }],
            Children =
            [
                new ScreenObject("Unread") { Fill = new(0, 3), Components = [unreadGround] },
                new ScreenObject("Current") { Active = false, Fill = new(0, 3), Components = [currentGround] },
                new ScreenObject("Emblem") { Place = (At.Left, 9, 0, 62, 62), Components = [headline.Emblem] },
                new ScreenObject("ClubNews") { Box = (50, 6, 26, 26), Components = [unreadMark] },
                new ScreenObject("Name") { Fill = new(Words, 10, 170, 38), Components = [headline.NameText] },
                new ScreenObject("Online") { Place = (At.TopRight, -50, -13, 116, 22), Components = [headline.OnlineText] },
                new ScreenObject("Flag") { Place = (At.TopRight, -14, -11, 28, 26), Components = [headline.Flag] },
                new ScreenObject("Preview") { Fill = new(Words, 39, 14, 13), Components = [preview] },
            ],
        };
        // The component sits on the outer object and the button on the inner row, because Show
        // switches the button's object off while there is no club. On one shared object that would
        // disable the component as well, and with it the subscriptions that bring the row back.
        return new ScreenObject("Club") { Components = [new ColumnLayout { ExpandWidth = true }, this], Children = [row] };
    }

    private void ShowUnread(bool isUnread)
    {
        unreadMark.SceneObject.Active = unreadGround.SceneObject.Active = isUnread;
        preview.Style = isUnread ? Theme.Caption : Theme.Note;
    }
}
