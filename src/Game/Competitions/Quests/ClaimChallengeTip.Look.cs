/*
 * Builds the cloud of the claim tip as a scene object and holds its bubble graphic. BuildCloud
 * leaves it inactive and shrunk to HiddenScale, the state from which Turn in the other half of the
 * class first shows it, so the two must agree.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClaimChallengeTip
{
    private readonly SpeechBubbleGraphic ground = new() { Tip = At.Bottom };

    /// <summary>
    /// The pivot sits at the bottom, where the bubble's tip is, so the scaling in Turn makes the
    /// cloud grow out of its tip. In a tall menu only size and offset are replaced; scale and
    /// anchors stay.
    /// </summary>
    private ScreenObject BuildCloud() => new ScreenObject("ClaimTip")
    {
        Active = false,
        Rect =
        {
            AnchorMin = At.Top, AnchorMax = At.Top, Pivot = At.Bottom, Hub = At.Bottom, SizeDelta = new(400, 46),
            AnchoredPosition = new(0, 20), LocalScale = new(HiddenScale),
        },
        Components = [canvasGroup, hideButton, ground, new StaysInWindow(ground)],
        Children =
        [
            new ScreenObject("Words")
            {
                Fill = new(16, 2),
                Components =
                [
                    new Label
                    {
                        Text = LocText.CLAIM_QUEST_TIP, Style = Theme.Plain(17, Theme.Ink) with { LineHeight = 0.9f },
                        Alignment = At.Center,
                        MaxLines = 2, BestFit = true, SmallestSize = Theme.SmallestLetters,
                    },
                ],
            },
        ],
    }.InTallMenu(static (place, _) => (place.SizeDelta, place.AnchoredPosition) = (new(340, 34), new(0, 5)));
}
