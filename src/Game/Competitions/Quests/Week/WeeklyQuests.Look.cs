/*
 * Builds the scene objects of the weekly track: title, countdown, chart with course and reward
 * tiles, points counter and developer buttons. The static Build creates the component and hands
 * its click blocker to the caller, and the instance Build then assembles the tree around the
 * fields declared here. Those fields are the link to the rest of the class, which fills in texts,
 * fades and tiles when a state arrives. RaiseGiftbox plays the casket's entrance before a giftbox
 * opens.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class WeeklyQuests
{
    /// <summary>
    /// The number of tiles is fixed here. Steps are paired with them by position, so their order
    /// must be that of the server's list.
    /// </summary>
    private readonly WeeklyQuestRewardItem[] rewardViews = [new(), new(), new(), new()];
    /// <summary>
    /// The two trade places in Load: the spinner fades out while the track fades in. The spinner is
    /// the one that isn't disabled by default, as there is nothing else to show before the first
    /// answer.
    /// </summary>
    private readonly FadeInOut content = new(), loading = new() { DisableByDefault = false };
    private readonly QuestCourse course = new();
    private readonly ZuvoFillableImage fillImage = new() { FillAmount = 0 };
    private readonly DateTimeTimer_Above1dayDH_Under1dayHMS timeRemainingTimer = new();
    private readonly Label pointsText = Writing.Line("", Theme.Round(20), At.Center);
    /// <summary>
    /// Both start inactive. The blocker is an invisible button that takes the clicks while a
    /// giftbox is rising or the dialog is closing, so that neither can be interrupted by a claim.
    /// </summary>
    private readonly ScreenObject
        clickBlocker = new("ClickBlocker")
        {
            Active = false, Fill = new(0), Components = [new Painted(), new Button { TakesFocus = false }],
        },
        giftbox = new("Giftbox")
        {
            Active = false, Place = (At.Center, 0, -20, 220, 220), Components = [new ThingGraphic { Thing = GiftboxArt.Casket.Closed }],
        };

    /// <summary>
    /// Filled by Build and not by an initializer, because the buttons' handlers call methods of
    /// this instance. OnStarted reads it, so Build has to come first.
    /// </summary>
    private ScreenObject debugButtons = null!;

    /// <param name="clickBlocker">To be laid over the whole dialog.</param>
    internal static ScreenObject Build(ClaimingDialog dialog, out ScreenObject clickBlocker)
    {
        var track = new WeeklyQuests { Dialog = dialog };
        // The caller must put this object into its own tree. The track keeps the same reference
        // and goes on switching it on and off.
        clickBlocker = track.clickBlocker;
        return track.Build();
    }

    private ScreenObject Build()
    {
        // Inactive here; OnStarted shows the row if the debug check passes. "0" and "30" set the
        // points outright, while "+1" and "+5" add to what the server reports.
        debugButtons = new ScreenObject("Developer")
        {
            Active = false, Place = (At.Top, 0, 92, 216, 30), Components = [new RowLayout { Spacing = 4 }],
            Children =
            [
                DebugButton("0", () => DEBUG_SET(0)), DebugButton("30", () => DEBUG_SET(30)),
                DebugButton("+1", () => DEBUG_INCREMENT(1)), DebugButton("+5", () => DEBUG_INCREMENT(5)),
            ],
        };
        return new ScreenObject("Week")
        {
            Components = [this, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Title") { Box = (4, 0, 310, 42), Components = [Writing.Line(LocText.WEEKLY_REWARDS, Theme.Round(24))] },
                new ScreenObject("Clock") { Box = (338, 10, 22, 22), Components = [new SignGraphic { Sign = Signs.Clock }] },
                new ScreenObject("TimeLeft") { Box = (366, 0, 116, 42), Components = [Writing.Line("", Theme.Number), timeRemainingTimer] },
                new ScreenObject("Chart")
                {
                    Box = (0, 48, QuestCourse.Width, QuestCourse.Height),
                    Components = [new Painted { Draw = QuestCourse.PaintChart, Reach = 8 }],
                    Children =
                    [
                        new ScreenObject("Loading")
                        {
                            Place = (At.Center, 0, 0, 64, 64), Components = [new GroupAlpha(), loading, new Spinner()],
                        },
                        new ScreenObject("Track")
                        {
                            Fill = new(0), Components = [new GroupAlpha(), content],
                            Children =
                            [
                                new ScreenObject("Course") { Fill = new(0), Components = [course, fillImage] },
                                .. rewardViews.Select(static item => item.Build()),
                                Points(),
                            ],
                        },
                        debugButtons, giftbox,
                    ],
                },
            ],
        };
    }

    private ScreenObject Points() => new("Points")
    {
        Place = (At.Top, 0, -14, 132, 40), Components = [new Panel { Radius = 20 }],
        Children =
        [
            new ScreenObject("Tick")
            {
                Place = (At.Left, 4, 0, 34, 34), Components = [new ThingGraphic { Thing = StageMark.Tick, HasShadow = false }],
            },
            new ScreenObject("Count") { Fill = new(38, 0, 8, 0), Components = [pointsText] },
        ],
    };

    /// <summary>
    /// The text also names the scene object, so the button "+5" becomes "Debug+5".
    /// </summary>
    private static ScreenObject DebugButton(string text, Action onClick)
    {
        var button = new GlazedButton { Text = text };
        button.Clicked += onClick;
        return new ScreenObject("Debug" + text)
        {
            Components = [button, new LayoutElement { MinWidth = 0, PreferredWidth = 51, PreferredHeight = 30 }],
        };
    }

    /// <summary>
    /// Scaling to 0 first keeps the casket from appearing at full size during the wait.
    /// </summary>
    private void RaiseGiftbox(float after)
    {
        (giftbox.Active, giftbox.Transform.LocalScale) = (true, new(0));
        // The turn is joined to the scaling, so both start after the interval. With a wait of 0.1
        // s and a turn of 0.5 s the sequence ends at 0.6 s, which is UntilGiftboxOpens; change
        // these times together.
        Tweens.Sequence().For(this).Interval(after)
            .Append(giftbox.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Join(giftbox.Transform.PunchTurn(new(0, 0, 12), 0.5f));
    }
}
