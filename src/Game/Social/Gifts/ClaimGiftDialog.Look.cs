/*
 * Lays out the gift dialog and plays its entrance. Sheet puts the niche with the gift on one side
 * and sender, card and claim button in a column beside it, at their final places, while the four
 * moving groups start at alpha 0. PlayEntrance, called from OnStarted, shifts each group away from
 * its place and lets it slide back and fade in after a delay of its own.
 */
using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClaimGiftDialog
{
    /// <summary>
    /// Right comes to 32 + 300 + 32 = 364 and RightWidth to 820 - 364 - 32 = 424, which leaves the
    /// same margin of 32 at both sides of the dialog.
    /// </summary>
    private const float Width = 820, Height = 480, Side = 32, Hero = 300, Right = Side + Hero + 32, RightWidth = Width - Right - Side;

    /// <summary>Of the entrance: the dialog itself has arrived by then.</summary>
    private const float Begin = 0.35f;

    private readonly UserView senderView = new()
    {
        AvatarImage = new PlayerPicture(), FlagImage = SocialLook.Flag(26),
        UsernameText = Writing.Line("", Theme.Round(30)), OpensProfile = false,
    };
    /// <summary>
    /// The sender writes this text, so it is held to four lines and may shrink as far as
    /// SmallestSize.
    /// </summary>
    private readonly Label messageText = new()
    {
        Style = Theme.Plain(21, Theme.Ink), Alignment = At.Center, MaxLines = 4, BestFit = true, SmallestSize = Theme.SmallestLetters,
    };
    private readonly ThingGraphic packageImage = new();
    /// <summary>
    /// The giftbox gets no Thing here, as Set picks casket or chest by the reward.
    /// </summary>
    private readonly Price coins = new() { Thing = Things.Coin, Style = Theme.Round(32) }, giftbox = new() { Style = Theme.Round(32) };
    private readonly GlazedButton claimButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };
    private readonly GroupAlpha
        senderGroup = new() { Alpha = 0 }, labelGroup = new() { Alpha = 0 },
        claimGroup = new() { Alpha = 0 }, giftGroup = new() { Alpha = 0 };

    public static ScreenObject Build()
    {
        // A tap beside the dialog doesn't close it, so a stray one can't dismiss an unclaimed
        // gift.
        var dialog = new DialogSimple { ClickOutsideToClose = false };
        return DialogScreen.Around(dialog, new ClaimGiftDialog().Sheet(dialog));
    }

    /// <summary>The gift grows in the middle and moves to its niche; sender, button and card follow.</summary>
    private void PlayEntrance()
    {
        var (gift, label) = (giftGroup.Rect, labelGroup.Rect);
        gift.LocalScale = Vector3.Zero;
        gift.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(Begin + 0.2f);
        // The niche has its centre at 32 + 150 = 182 and the dialog at 410; the difference, 260 -
        // 32 = 228, makes the gift start in the middle. The sign turns where reading runs from the
        // right.
        float toMiddle = (Reading.IsFromRight ? -1 : 1) * (((Width - Hero) / 2) - Side);
        // With Begin added, the gift grows from 0.55 s and moves from 1.25 to 1.6, the sender
        // comes from 0.75 to 1.25, the button from 1.8 to 2.1 and the card from 2.08 to 2.38.
        Enter(giftGroup, new(toMiddle, 0), 0.35f, 0.9f, fadeSeconds: 0.2f, fadeAfter: 0.2f);
        Enter(senderGroup, new(-senderGroup.Rect.Width, 0), 0.5f, 0.4f, fadeSeconds: 0.5f, fadeAfter: 0.4f);
        Enter(claimGroup, new(1.5f * claimGroup.Rect.Width, 0), 0.3f, 1.45f, fadeSeconds: 0.25f, fadeAfter: 1.45f);
        Enter(labelGroup, new(15, 50), 0.3f, 1.73f, fadeSeconds: 0.3f, fadeAfter: 1.73f);
        label.TurnTo(new Vector3(0, 0, 1), 0.3f).Ease(Ease.OutSine).Delay(Begin + 1.73f);

        static void Enter(GroupAlpha group, Vector2 from, float seconds, float after, float fadeSeconds, float fadeAfter)
        {
            // The final place has to be read before the shift, for the tween returns to it. A
            // second run during the entrance would take a shifted place for the final one.
            var place = group.Rect.AnchoredPosition;
            group.Rect.AnchoredPosition += from;
            group.Rect.AnchorTo(place, seconds).Ease(Ease.OutSine).Delay(Begin + after);
            group.FadeTo(1, fadeSeconds).Ease(Ease.OutSine).Delay(Begin + fadeAfter);
        }
    }

    /// <summary>
    /// The boxes of the column follow one another down to the margin: the card takes 142 to 290 and
    /// the claiming 306 to 448, which is 480 - 32. Card and gift have their hub in the centre, so
    /// they turn and grow about their middle.
    /// </summary>
    private ScreenObject Sheet(DialogSimple dialog) => new("ClaimGift")
    {
        Place = (At.Center, 0, 0, Width, Height),
        Components = [new Panel { Radius = Theme.DialogRadius }, this, senderView, new ReadingOrder()],
        Children =
        [
            new ScreenObject("Niche")
            {
                Box = (Side, Side, Hero, Height - (2 * Side)),
                Components = [new Niche { Tone = Theme.Lemon.Tint(0.25f), Depth = Theme.Lemon.Shade(0.4f) }],
            },
            new ScreenObject("Sender")
            {
                Box = (Right, 36, RightWidth - 50, 84), Components = [senderGroup],
                Children =
                [
                    SocialLook.Face(senderView, At.Left, 0, 0, 80),
                    new ScreenObject("Name") { Fill = new(96, 6, 0, 38), Components = [senderView.UsernameText!] },
                    new ScreenObject("Sends")
                    {
                        Fill = new(96, 46, 0, 10), Components = [Writing.Line(LocText.IS_SENDING_YOU_GIFT_TEXT, Theme.Plain(18))],
                    },
                ],
            },
            new ScreenObject("Card")
            {
                Box = (Right, 142, RightWidth, 148), Rect = { Hub = At.Center }, Components = [new Well { Tone = Theme.Lemon }, labelGroup],
                Children = [new ScreenObject("Message") { Fill = new(24, 14), Components = [messageText] }],
            },
            new ScreenObject("Claiming")
            {
                Box = (Right, 306, RightWidth, 142), Components = [claimGroup],
                Children =
                [
                    new ScreenObject("Contents")
                    {
                        Place = (At.Top, 0, 0, RightWidth, 56), Components = [new RowLayout { Spacing = 28, Alignment = At.Center }],
                        Children =
                        [
                            new ScreenObject("Coins") { Components = [coins] }, new ScreenObject("Giftbox") { Components = [giftbox] },
                        ],
                    },
                    new ScreenObject("Claim") { Place = (At.Bottom, 0, 4, 300, 64), Components = [claimButton] },
                ],
            },
            new ScreenObject("Gift")
            {
                Box = (Side + 35, 146, 230, 230), Rect = { Hub = At.Center }, Components = [packageImage, giftGroup],
            },
            Notice.Close(dialog),
        ],
    };
}
