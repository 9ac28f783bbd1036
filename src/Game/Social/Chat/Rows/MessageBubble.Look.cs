/*
 * Builds the looks of a message bubble: its ground, its glow, and the contents that can take the
 * place of the words. Build makes the bubble with a text label; the waiting, picture and note
 * views are later swapped in through Hold, which removes the former content and sets the margin.
 * The nested graphic paints both ground and glow from one outline, so that the two stay aligned.
 */
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class MessageBubble
{
    private const float Radius = 19, NarrowestPicture = 110, WidestPicture = 320;

    private static readonly Edges AroundWords = new(15, 8);
    /// <summary>
    /// The margins are used again once the content has loaded, so the bubble keeps its height when
    /// a picture replaces the spinner.
    /// </summary>
    private static readonly Room PictureRoom = new(260, 196, new(4)),
        VoiceRoom = new(VoicePlayerUI.Width, VoicePlayerUI.Height, new(8, 6, 14, 6));

    public static ScreenObject Build(bool isOwn, out MessageBubble bubble)
    {
        // Side and colour are separate matters: the side flips in a language read from the right,
        // while the colours follow isOwn alone.
        bool isRight = ChatRowLook.StandsRight(isOwn);
        // The glow starts invisible and takes no touches; Highlight makes it flare and fade. It
        // needs the same side as the ground, or its line would run round a mirrored shape.
        BubbleGraphic ground = new() { IsOwn = isOwn, IsRight = isRight },
            glow = new() { IsOwn = isOwn, IsRight = isRight, IsGlow = true, Alpha = 0, TakesPointer = false };
        var text = new Label { Style = Theme.Plain(18, isOwn ? SKColors.White : Theme.Ink), Wrap = true, TakesPointer = false };
        bubble = new MessageBubble { Text = text, Ground = ground, Glow = glow };
        return new ScreenObject("Bubble")
        {
            Components =
            [
                ground, new ColumnLayout { Padding = AroundWords, ExpandWidth = true }, new LayoutElement { FlexibleWidth = 0 }, bubble,
            ],
            Children =
            [
                new ScreenObject("Glow") { Fill = new(0), Components = [glow, new LayoutElement { Ignore = true }] },
                new ScreenObject("Text") { Components = [text] },
            ],
        };
    }

    /// <summary>Words of the game's own, in the place of a message.</summary>
    public void ShowNote(string sign, string words)
    {
        // Taken from the ground, as the note must be legible on either colour.
        var ink = Ground.IsOwn ? SKColors.White.Alpha(0.85f) : Theme.InkSoft;
        Hold<RowLayout>(
            () => new ScreenObject("Note")
            {
                Components = [new RowLayout { Spacing = 8, Alignment = At.Left }, new ReadingOrder()],
                Children =
                [
                    new ScreenObject("Sign")
                    {
                        Components =
                        [
                            new SignGraphic { Sign = sign, Ink = ink, Weight = 2, TakesPointer = false },
                            new LayoutElement { MinWidth = 22, PreferredWidth = 22, PreferredHeight = 24 },
                        ],
                    },
                    new ScreenObject("Words")
                    {
                        Components =
                        [
                            new Label
                            {
                                Text = words, Style = Theme.Plain(16, ink) with { Italic = true }, Wrap = true, TakesPointer = false,
                            },
                        ],
                    },
                ],
            },
            AroundWords);
    }

    /// <summary>
    /// Takes up the room of the content to come while the file is awaited.
    /// </summary>
    private static ScreenObject Waiting(Room room) => new("Loading")
    {
        Components = [new LayoutElement { PreferredWidth = room.Width, PreferredHeight = room.Height }],
        Children = [new ScreenObject("Spinner") { Place = (At.Center, 0, 0, 32, 32), Components = [new Spinner()] }],
    };

    /// <summary>As high as the room that was kept for it, so that the list doesn't jump.</summary>
    private static ScreenObject Framed(Picture picture) => new("Picture")
    {
        Components =
        [
            new LayoutElement
            {
                // The width follows from the fixed height of 196: 800 x 600 gives about 261. A
                // tall 300 x 900 would give 65 and is widened to 110, a wide 900 x 300 would give
                // 588 and is held at 320. In those cases the image keeps its proportions inside
                // the frame.
                PreferredWidth = Math.Clamp(PictureRoom.Height * picture.Size.X / picture.Size.Y, NarrowestPicture, WidestPicture),
                PreferredHeight = PictureRoom.Height,
            },
            new Mask { Radius = Radius - 4 },
        ],
        Children =
        [
            new ScreenObject("Image")
            {
                Fill = new(0), Components = [new Image { Picture = picture, PreservesAspect = true, TakesPointer = false }],
            },
        ],
    };

    /// <summary>
    /// For messages whose kind or content can't be shown, as opposed to ShowMissing, where the kind
    /// is known but the file didn't arrive.
    /// </summary>
    private void ShowUnknown() => ShowNote(Signs.Help, LocText.CHAT_UNKNOWN_MEDIA);

    private void ShowMissing() => ShowNote(Signs.Info, LocText.CHAT_MEDIA_NOT_LOADED);

    private sealed record Room(float Width, float Height, Edges Margin);

    /// <summary>Sea for the player's own words, plaster for the others'.</summary>
    private sealed class BubbleGraphic : Graphic
    {
        private bool hasTail = true;

        public bool IsOwn { get; init; }

        public bool IsRight { get; init; }

        /// <summary>Only a line round it.</summary>
        public bool IsGlow { get; init; }

        /// <summary>
        /// Must be set alike on ground and glow, which MessageBubble.HasTail sees to.
        /// </summary>
        public bool HasTail { get => hasTail; set => ChangeContent(ref hasTail, value); }

        /// <summary>
        /// Holds all that Paint reads besides the size. A new property that alters the drawing
        /// belongs in here too.
        /// </summary>
        protected override object? Likeness => (IsOwn, IsRight, IsGlow, hasTail);

        /// <summary>
        /// The tail reaches almost 10 beyond the edge and the shadow is offset as well, so painting
        /// needs room outside the bubble's own size.
        /// </summary>
        protected override float Overhang => 12;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            // The tail is drawn for the left side only; mirroring about the middle puts it on the
            // right.
            if (IsRight) canvas.Scale(-1, 1, size.Width / 2, 0);
            using SKPath body = Shape.Round(SKRect.Create(size), Radius), tail = Shape.Svg("M20 0 H-6 Q-9.5 0 -7 2.6 Q0 9 0 20 Z");
            // Joined into one shape, so that neither the glow's line nor the shadow shows a seam
            // where tail and body overlap.
            using var outline = hasTail ? body.Op(tail, SKPathOp.Union) : body.Moved(0, 0);
            if (IsGlow)
            {
                canvas.Line(outline, 3, Theme.Sea.Tint(0.3f));
                return;
            }
            canvas.Drop(outline, 2, 2.5f, Theme.Shadow.Alpha(0.2f));
            if (IsOwn) canvas.Fill(outline, Theme.SeaDeep.Mix(Theme.Sea, 0.42f), Theme.SeaDeep.Mix(Theme.Sea, 0.18f));
            else canvas.Fill(outline, SKColors.White, Theme.Plaster);
        }
    }
}
