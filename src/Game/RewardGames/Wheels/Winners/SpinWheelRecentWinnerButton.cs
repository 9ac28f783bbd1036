/*
 * Shows a button that opens the list of recent winners and now and then turns into a short notice
 * of one win. Build wires the parts: the title and the notice lie in the same place, and the
 * Animator fades between them. The feed's preview event leads to ShowPreview, a click to ShowList.
 * OnUpdated fades the button in while the current wheel is idle and out otherwise, and ShowPreview
 * asks the same question, so that a notice does not play during a spin.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using Win = Game.SpinWheelRecentWinnerData.RewardClaimData;

namespace Game;

/// <summary>Opens the list of winners. While the wheel rests, one of them shows up on it now and then.</summary>
public sealed class SpinWheelRecentWinnerButton(
    SpinTheWheelContainerDialog wheels, SpinWheelRecentWinnerData data, SpinWheelRecentWinnerListView list) : ZuvoBehaviour
{
    private const string Appear = "SpinWinnerAppear", Hidden = nameof(Hidden);
    private const int FramesBetweenChecks = 15;
    private const float LoadingTime = 2;

    [Inject] private readonly GameEventsManager events = null!;
    private readonly Button button = new();
    private readonly FadeInOut buttonFade = new(), loadingFade = new();
    private readonly SpinWheelRecentWinnerListItemView preview = new();
    /// <summary>
    /// Made in Build, because its motion fades two groups that exist just there.
    /// </summary>
    private Animator previewAnimator = null!;

    /// <summary>A preview that was cut short must not stay.</summary>
    private Action showTitle = null!;

    /// <summary>
    /// Having no current wheel counts as not idle, so the button then fades out as well.
    /// </summary>
    private bool IsWheelIdle => wheels.CurrentWheel is { IsIdle: true };

    public static ScreenObject Build(SpinTheWheelContainerDialog wheels, SpinWheelRecentWinnerData data, SpinWheelRecentWinnerListView list)
    {
        var winners = new SpinWheelRecentWinnerButton(wheels, data, list);
        GroupAlpha title = new(), news = new() { Alpha = 0 };
        // The title is gone before the news comes, and returns after it, so the two do not
        // overlap. It takes 4.3 seconds together, less than the 5 that the feed leaves at least
        // between two previews.
        winners.previewAnimator = new Animator
        {
            States =
            [
                new(Hidden),
                new(Appear)
                {
                    Then = Hidden,
                    Play = motion => motion.Append(title.FadeTo(0, 0.15f)).Append(news.FadeTo(1, 0.25f)).Interval(3.5f)
                        .Append(news.FadeTo(0, 0.25f)).Append(title.FadeTo(1, 0.15f)),
                },
            ],
        };
        // Must be set before the component is enabled, since OnEnabled calls it.
        winners.showTitle = () => (title.Alpha, news.Alpha) = (1, 0);
        var previewRow = winners.preview.Build();
        previewRow.Rect.Stretch(8, 6, 8, 6);
        // This group makes the whole row fade as the news, which starts at alpha 0 and so leaves
        // the title to be read.
        previewRow.AddComponent(news);
        return new ScreenObject("RecentWinners")
        {
            Components = [winners, winners.previewAnimator],
            Children =
            [
                new ScreenObject("ShowWinners")
                {
                    Fill = new(0),
                    Components = [new GroupAlpha(), winners.buttonFade, new Panel(), winners.button],
                    Children =
                    [
                        new ScreenObject("Title")
                        {
                            Fill = new(0),
                            Components = [title, new ReadingOrder()],
                            Children =
                            [
                                new ScreenObject("Crown")
                                {
                                    Place = (At.Left, 20, 2, 44, 44), Components = [new ThingGraphic { Thing = Things.Crown }],
                                },
                                new ScreenObject("Words")
                                {
                                    Fill = new(78, 0, 56, 0), Components = [Writing.Line(LocText.RECENT_WINNERS, Theme.Heading)],
                                },
                                new ScreenObject("More")
                                {
                                    Place = (At.Right, -22, 0, 24, 24), Components = [new SignGraphic { Sign = Signs.Right }],
                                },
                            ],
                        },
                        previewRow,
                        new ScreenObject("Loading")
                        {
                            Place = (At.Right, -56, 0, 32, 32), Components = [new GroupAlpha(), winners.loadingFade, new Spinner()],
                        },
                    ],
                },
            ],
        };
    }

    protected override void OnStarted()
    {
        // A remote key can take the whole button away; the handlers below are attached either way.
        SceneObject.Active = FirebaseRemote.Bool(FirebaseRemoteKeys.SpinWheelRecentWinnersEnabled, true);
        data.OnNewDisplay_PurposefullBottleneck += ShowPreview;
        button.Clicked += ShowList;
    }

    protected override void OnEnabled() => showTitle();

    protected override void OnUpdated()
    {
        // One frame in 15 is enough for a fade: at 60 frames a second the state is looked at four
        // times a second.
        if (World.Time.FrameCount % FramesBetweenChecks != 0) return;

        // In those events the choice of wheels stands here.
        if (IsWheelIdle && !SpinDialogTierSwitcher.IsSpinsanity(events)) buttonFade.FadeIn();
        else buttonFade.FadeOut();
    }

    private void ShowList()
    {
        // An empty list is not opened. The loading sign turns for 2 seconds instead, whatever
        // arrives meanwhile, and it takes another click to look again.
        if (data.GetCache().Count > 0)
        {
            list.Show();
            return;
        }
        loadingFade.FadeIn();
        RunAfter(LoadingTime, () => loadingFade.FadeOut());
    }

    private void ShowPreview(Win win)
    {
        // The feed has marked this win as previewed before it raised the event, so one that is
        // turned away here does not come back later.
        if (!IsWheelIdle || list.IsActive || !button.IsActive) return;
        if (previewAnimator.IsIn(Appear))
        {
            LogUtil.LogError("stillSomeAnimationPlaying! Wont be showing the new one.");
            return;
        }
        preview.Show(win, LocKey.SPIN_WHEEL_RECENT_WINNERS_PLAYER_JUST_WON);
        previewAnimator.Play(Appear);
    }
}
