using Engine;
using Externals;

namespace Game;

/// <summary>What the rows of all chats are made of. The player's own stand at the end of the line, all others at its beginning.</summary>
public static class ChatRowLook
{
    public const float FaceSize = 40;

    private const float Gap = 12, BesideWidth = 62;

    public static bool StandsRight(bool isOwn) => isOwn != Reading.IsFromRight;

    public static Label DateLabel() => new() { Style = Theme.Strong(15, Theme.InkSoft), Alignment = At.Center, TakesPointer = false };

    /// <summary>A whole row: the date where a day begins, and these lines below it.</summary>
    public static ScreenObject Row(string name, ChatRow row, params ScreenObject[] lines) => new(name)
    {
        Components = [new ColumnLayout { ExpandWidth = true, Spacing = 2 }, row],
        Children =
        [
            new ScreenObject("Date") { Active = false, Components = [row.TimeHeader, new LayoutElement { PreferredHeight = 36 }] },
            .. lines,
        ],
    };

    /// <summary>A face, a bubble as wide as its words, and room beside it.</summary>
    public static ScreenObject Spoken(bool isOwn, ScreenObject face, ScreenObject bubble, ScreenObject? beside = null)
    {
        ScreenObject[] parts = [Slot("Speaker", FaceSize, face), bubble, Slot("Beside", BesideWidth, beside)];
        bool isRight = StandsRight(isOwn);
        return new ScreenObject("Line")
        {
            Components = [new RowLayout { Spacing = Gap, Alignment = isRight ? At.TopRight : At.TopLeft, Padding = new(6, 2) }],
            Children = [.. isRight ? Enumerable.Reverse(parts) : parts],
        };
    }

    /// <summary>A touch on it opens the profile.</summary>
    public static ScreenObject Face(out UserView view)
    {
        var picture = new PlayerPicture();
        view = new UserView { AvatarImage = picture, CanAdd = true, CanBlock = true };
        return new ScreenObject("Face") { Fill = new(0), Components = [picture, new SetFrameWhenChangingAvatar(), view] };
    }

    /// <summary>A line above a bubble.</summary>
    public static ScreenObject Heading(bool isOwn, params ScreenObject[] parts) => new("Heading")
    {
        Components =
        [
            new RowLayout
            {
                Spacing = 6, ExpandHeight = true, Alignment = isOwn ? At.Right : At.Left,
                Padding = new(FaceSize + Gap + 14, 5, FaceSize + Gap + 14, 0),
            },
            new LayoutElement { PreferredHeight = 25 }, new ReadingOrder(),
        ],
        Children = [.. parts],
    };

    /// <summary>A few small words under a bubble; switched off until they are wanted.</summary>
    public static ScreenObject Footnote(string name, bool isOwn, Label label)
    {
        (label.Alignment, label.TakesPointer) = (StandsRight(isOwn) ? At.Right : At.Left, false);
        return new ScreenObject(name)
        {
            Active = false, Components = [new LayoutElement { PreferredHeight = 22 }],
            Children = [new ScreenObject("Text") { Fill = new(FaceSize + Gap + 16, 0), Components = [label] }],
        };
    }

    private static ScreenObject Slot(string name, float width, ScreenObject? content) => new(name)
    {
        Components = [new LayoutElement { MinWidth = width, PreferredWidth = width, PreferredHeight = FaceSize }],
        Children = [.. content is null ? [] : new[] { content }],
    };
}
