/*
 * Supplies the shared pieces from which rows of the club's chat are built: the ink for a rank, the
 * mark for an unsent message, a centred card and a box of fixed width. The methods keep no state;
 * Card returns its highlight to the caller, who fades it in when the row is to stand out. Ground
 * and Outline paint the card and its edge from one tone.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>What several kinds of rows of the club's chat have.</summary>
public static class ClubChatLook
{
    /// <summary>The colour of a rank, deep enough to write with.</summary>
    public static SKColor InkOf(ClubMember? member) =>
        member.GetRelatedColor().Tint(member?.Rank == ClubMemberRank.NormalMember ? -0.75f : -0.4f);

    /// <summary>
    /// Set on the player's own side, since only his own messages can fail to be sent.
    /// </summary>
    public static ScreenObject NotSent() =>
        ChatRowLook.Footnote(
            "NotSent", isOwn: true, new Label { Text = LocText.CHAT_NOT_SENT, Style = Theme.Strong(15, Theme.TerracottaDeep) });

    /// <summary>A slab in the middle of its line, which belongs to neither side.</summary>
    /// <param name="highlight">An edge round it, unseen at first.</param>
    public static ScreenObject Card(SKColor tone, Edges padding, out Graphic highlight, params ScreenObject[] parts)
    {
        // It covers the whole card, so it mustn't take the pointer, or touches would not reach
        // what lies below. The line is 2 wide along the border and so passes the card's bounds,
        // hence the Reach.
        highlight = new Painted { Alpha = 0, Reach = 2, TakesPointer = false, Draw = (canvas, size) => Outline(canvas, size, tone) };
        return new ScreenObject("Line")
        {
            Components = [new RowLayout { Alignment = At.Center, Padding = new(30, 6) }],
            Children =
            [
                new ScreenObject("Card")
                {
                    // The card's row layout would give the highlight a column of its own; Ignore
                    // keeps it out, and Fill stretches it over the card. A FlexibleWidth of 0
                    // keeps the card from growing into the free space of the line.
                    Components =
                    [
                        new Painted { Draw = (canvas, size) => Ground(canvas, size, tone) }, new ReadingOrder(),
                        new RowLayout { Spacing = 10, Alignment = At.Center, Padding = padding }, new LayoutElement { FlexibleWidth = 0 },
                    ],
                    Children =
                    [
                        new ScreenObject("Highlight") { Fill = new(0), Components = [highlight, new LayoutElement { Ignore = true }] },
                        .. parts,
                    ],
                },
            ],
        };
    }

    /// <summary>
    /// The minimum equals the preferred width, so a long text beside it can't squeeze the box. The
    /// height is only preferred.
    /// </summary>
    public static ScreenObject Sized(string name, float width, float height, params SceneObject[] content) => new(name)
    {
        Components = [new LayoutElement { MinWidth = width, PreferredWidth = width, PreferredHeight = height }], Children = [.. content],
    };

    private static void Ground(SKCanvas canvas, SKSize size, SKColor tone)
    {
        using var shape = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        canvas.Fill(shape, tone.Tint(0.93f).Alpha(0.9f));
    }

    private static void Outline(SKCanvas canvas, SKSize size, SKColor tone)
    {
        // Uses the same radius as Ground, so the edge follows the slab's corners; change both
        // together.
        using var shape = Shape.Round(SKRect.Create(size), Theme.WellRadius);
        canvas.Line(shape, 2, tone.Tint(0.45f));
    }
}
