/*
 * Builds the advert dialog's tree of screen objects in code. Build first creates the component
 * with its required parts, then places those parts in the tree, with EndCard and RewardNote for
 * the two nested groups, and at last adds the component to the dialog itself. What depends on the
 * state of the advert starts inactive: Set's callback shows the icon, OnUpdated the close,
 * countdown and fast-forward parts, and Play the two skip buttons.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ZuvoVideoAdDialog
{
    public static ScreenObject Build()
    {
        // VideoFade sits on the same scene object as the player, so it must not switch that object
        // off: the video would go with it.
        var ad = new ZuvoVideoAdDialog
        {
            Player = new(), VideoFade = new FadeInOut { AllowDisablingSceneObject = false },
            Progress = new ProgressBar { Tone = Theme.Sea }, Caption = Writing.Line("", Theme.Round(22)),
            CloseButton = new GlazedButton { Sign = Signs.Close }, CloseCountdown = new ClockRing { Width = 5, TakesPointer = false },
            FastForward = new GlazedButton { Sign = Signs.Right },
            EndScreen = new FadeInOut(), Icon = new(), ClickAdButton = new GlazedButton { Kind = ButtonKind.Lemon },
            Title = new() { Style = Theme.Round(30), Alignment = At.Bottom, MaxLines = 2 },
            Subtitle = new Label { Style = Theme.Plain(18), Alignment = At.Top, MaxLines = 5, BestFit = true, SmallestSize = 15 },
            RewardEarned = new FadeInOut(),
            Skip95Button = new GlazedButton { Text = Percentage.Of(95) }, FullSkipButton = new GlazedButton { Sign = Signs.Done },
        };
        // The remote setting limits the size of the picture, with 1920 passed as the default.
        var picture = new RawImageVideoPlayer { Radius = 24, MostPixels = FirebaseRemote.Float(FirebaseRemoteKeysExternal.VideoAdMaxSize, 1920) };
        // The frame must not close itself on Escape or a click outside. KeyDown and CloseClicked
        // decide that, because a rewarded advert asks before it is given up.
        var frame = new DialogSimple { ClickOutsideToClose = false, AutoEscapeClose = false };
        // CloseAdvert and FastForward can share one box because OnUpdated shows the one exactly
        // when the other's conditions fail. The countdown ring is 66 wide around the 52 of the
        // button, so it starts 7 further left and higher (909 against 916, 567 against 574). It
        // lies over the button and therefore takes no pointer.
        var dialog = DialogScreen.Around(frame, new ScreenObject("Advert")
        {
            Place = (At.Center, 0, 0, 992, 646),
            Components = [new Panel { Radius = Theme.DialogRadius }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Screen") { Box = (16, 16, 960, 540), Components = [new Well { Tone = Theme.Sea, Radius = 24 }] },
                new ScreenObject("Video")
                {
                    Box = (16, 16, 960, 540),
                    Components = [ad.Player, picture, new GroupAlpha(), ad.VideoFade],
                },
                new ScreenObject("Caption") { Box = (36, 572, 560, 32), Components = [ad.Caption] },
                new ScreenObject("Progress") { Box = (36, 610, 560, 14), Components = [ad.Progress] },
                ad.EndCard(),
                ad.RewardNote(),
                new ScreenObject("CloseAdvert") { Active = false, Box = (916, 574, 52, 52), Components = [ad.CloseButton] },
                new ScreenObject("Countdown") { Active = false, Box = (909, 567, 66, 66), Components = [ad.CloseCountdown] },
                new ScreenObject("FastForward") { Active = false, Box = (916, 574, 52, 52), Components = [ad.FastForward] },
                new ScreenObject("Skip95") { Active = false, Box = (32, 32, 96, 40), Components = [ad.Skip95Button] },
                new ScreenObject("FullSkip") { Active = false, Box = (136, 32, 40, 40), Components = [ad.FullSkipButton] },
            ],
        });
        dialog.AddComponent(ad);
        return dialog;
    }

    /// <summary>
    /// The two horizontal places mirror each other in the 992 wide dialog: 992 - 320 - 628 = 44. A
    /// change of the card's width or of one place needs the other recalculated.
    /// </summary>
    private ScreenObject EndCard() => new("EndScreen")
    {
        // The films leave room for it at the right, in every language.
        Box = (Reading.IsFromRight ? 44 : 628, 48, 320, 476),
        Components = [new Panel(), new GroupAlpha(), EndScreen],
        Children =
        [
            new ScreenObject("Icon") { Active = false, Box = (96, 26, 128, 128), Components = [Icon] },
            new ScreenObject("Title") { Box = (16, 160, 288, 84), Components = [Title] },
            new ScreenObject("Subtitle") { Box = (24, 260, 272, 112), Components = [Subtitle] },
            new ScreenObject("Action") { Box = (28, 388, 264, 60), Components = [ClickAdButton] },
        ],
    };

    /// <summary>
    /// Ends at 628 + 272 = 900, which keeps it clear of the countdown ring at 909. OnUpdated fades
    /// it in once a rewarded advert is over.
    /// </summary>
    private ScreenObject RewardNote() => new("RewardEarned")
    {
        Box = (628, 574, 272, 52),
        Components = [new Well { Tone = Theme.Lemon, Radius = 26 }, new GroupAlpha(), RewardEarned],
        Children =
        [
            new ScreenObject("Gift") { Box = (12, 7, 38, 38), Components = [new ThingGraphic { Thing = Things.Gift }] },
            new ScreenObject("Words")
            {
                Box = (56, 0, 204, 52), Components = [Writing.Line(LocText.REWARD_EARNED_AD_VIDEO_DIALOG, Theme.Strong(18))],
            },
        ],
    };
}
