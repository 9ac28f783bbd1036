/*
 * Plays one contribution at a club's end of the scoreboard: a face appears, a point flies to the
 * score, and a burst marks the hit, at which the caller's action runs. Play starts all steps at
 * once, each with its own delay, and names its tweens after this object. Stop ends both kinds and
 * resets the graphics; call it before the next Play, which does not clear up after the last one.
 */
using System.Numerics;
using DataMainServer;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>On one side of a battle: shows who has scored, and lets his point fly into the score.</summary>
public sealed class ClubClashScoreContributionAnim : ZuvoBehaviour
{
    /// <summary>
    /// In seconds from Play, the point appears from 0.3 to 0.6 and flies from 0.4 to 1.4, the hit
    /// comes at 1.1 and the face goes at 1.7. UntilHit and UntilFaceGoes count from the start of
    /// the flight.
    /// </summary>
    private const float
        BeforeAppearing = 0.3f, BeforeFlight = 0.4f, FlightSeconds = 1, UntilHit = 0.7f, UntilFaceGoes = 1.3f, BurstSeconds = 0.45f;

    private readonly UserView contributor = new() { AvatarImage = new PlayerPicture { Ring = SKColors.White }, OpensProfile = false };
    private readonly FadeInOut fadeUser = new();
    private readonly ThingGraphic particle = new() { Thing = ClashThings.Point, TakesPointer = false, Alpha = 0 };
    private readonly ThingGraphic burst = new()
    {
        Thing = new Thing(static pen => pen.Star(32, 32, 30, 14, Theme.Lemon)), HasShadow = false, TakesPointer = false, Alpha = 0,
    };

    /// <summary>The score's place, from the side's.</summary>
    private Vector2 WayToScore => new(((Rect.Parent!.SceneObject.Rect.Width / 2) - (Rect.Width / 2)) * (Rect.Pivot.X < 0.5f ? 1 : -1), 10);

    /// <summary>Over the club's emblem, at one end of the scoreboard.</summary>
    /// <param name="side">That end.</param>
    /// <param name="faceAbove">How far above it the face is shown.</param>
    public ScreenObject Build(Vector2 side, float faceAbove) => new("Contribution")
    {
        Place = (side, 0, 0, 60, 60), Components = [this],
        Children =
        [
            new ScreenObject("Contributor")
            {
                // Shifted 8 from the emblem's centre towards the middle of the board.
                Active = false, Place = (At.Center, side == At.Left ? 8 : -8, faceAbove, 52, 52),
                Components = [contributor.AvatarImage!, contributor, new GroupAlpha { BlocksPointer = false }, fadeUser],
            },
            new ScreenObject("Burst") { Place = (At.Center, 0, 0, 64, 64), Rect = { Hub = At.Center }, Components = [burst] },
            new ScreenObject("Point") { Place = (At.Center, 0, 0, 34, 34), Components = [particle] },
        ],
    };

    public void Play(UserRep? user, Action onHit)
    {
        contributor.Set(user, delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: false);
        fadeUser.FadeIn();
        RunAfter(BeforeAppearing, () => Tweens.Value(0f, 1f, BeforeAppearing, alpha => particle.Alpha = alpha).Named(this));
        RunAfter(BeforeFlight, () => particle.Rect.AnchorTo(WayToScore, FlightSeconds).Ease(Ease.InOutBack).Named(this)
            .OnComplete(() => particle.Alpha = 0));
        // The hit comes before the flight ends, because InOutBack overshoots its goal and then
        // settles back: the point has already reached the score.
        RunAfter(BeforeFlight + UntilHit, () =>
        {
            // In a parent 400 wide, a side of 60 lies 200 - 30 = 170 from the middle; the right
            // side goes the other way, by -170.
            burst.Rect.AnchoredPosition = WayToScore;
            // Halfway the burst has an alpha of 0.75 and a scale of 0.9; it ends invisible at 1.4.
            Tweens.Value(0f, 1f, BurstSeconds, part => (burst.Alpha, burst.Rect.LocalScale) = (1 - (part * part), new(0.4f + part)))
                .Named(this);
            onHit();
        });
        RunAfter(BeforeFlight + UntilFaceGoes, () => fadeUser.FadeOut());
    }

    public void Stop()
    {
        // Waiting steps and running tweens must both end before the values are reset, or they
        // would write over them. A hit still to come is dropped with them.
        StopAllRoutines();
        Tweens.Kill(this);
        fadeUser.FadeOut(0);
        (particle.Alpha, burst.Alpha, particle.Rect.AnchoredPosition) = (0, 0, Vector2.Zero);
    }

    protected override void OnDestroyed() => Tweens.Kill(this);
}
