/*
 * Checks the animators that show and hide an element, above all when their callbacks run and when
 * they are dropped. Done makes a callback that adds its name to the shared list, so the list gives
 * both the calls and their order. Tests start a fade, step time with Wait and often interrupt it
 * before it ends. The theory runs the same course over the kinds that Create builds, comparing
 * snapshots taken by Look.
 */
using System.Numerics;

namespace Externals.UI.Tests;

public sealed class FadeTests : WidgetTest
{
    private readonly List<string> done = [];

    /// <summary>
    /// These names must match the arms in Create, where an unknown name silently becomes the curve
    /// animator.
    /// </summary>
    public static TheoryData<string> Animators => ["fade and move", "move", "out of parent", "rotate", "scale", "curve"];

    [Fact]
    public void What_is_hidden_by_its_alpha_answers_at_once_when_it_shall_hide_and_never_when_it_shall_show_again()
    {
        var group = new GroupAlpha();
        var fade = Put(new FadeInOut(), group);
        Assert.Equal((false, 0), (fade.SceneObject.Active, group.Alpha));
        fade.FadeOut(onDone: Done("hidden already"));
        Assert.Equal(["hidden already"], done);
        fade.FadeIn(onDone: Done("in"));
        Assert.True(fade.SceneObject.Active);
        Wait(0.1);
        // A fade in is already running, so this request is ignored and its callback dropped.
        fade.FadeIn(onDone: Done("never"));
        Wait(0.3);
        Assert.Equal((1, true), (group.Alpha, done.SequenceEqual(["hidden already", "in"])));

        // The element is fully shown, and force makes the fade run and report all the same.
        fade.FadeIn(onDone: Done("forced"), force: true);
        Wait(0.3);
        // This callback is lost because the fade in below takes over before the hiding ends. The
        // second FadeOut, asked while the element is leaving, is answered at once.
        fade.FadeOut(onDone: Done("dropped"));
        Wait(0.1);
        fade.FadeOut(onDone: Done("leaves already"));
        float alpha = group.Alpha;
        fade.FadeIn(onDone: Done("back"));
        Wait(0.05);
        Assert.True(group.Alpha > alpha && alpha > 0);
        Wait(0.3);
        fade.FadeOut(0, Done("out"));
        Wait(0.05);
        Assert.Equal((false, 0), (fade.SceneObject.Active, group.Alpha));
        Assert.Equal(["hidden already", "in", "forced", "leaves already", "back", "out"], done);
    }

    [Fact]
    public void An_element_may_start_shown_or_stay_switched_on()
    {
        var shown = Put(new FadeInOut { DisableByDefault = false }, new GroupAlpha());
        shown.FadeIn(onDone: Done("never"));
        Wait(0.3);
        Assert.True(shown.SceneObject.Active && done.Count == 0);
        var group = new GroupAlpha();
        // Here the hidden element has alpha 0 but stays active.
        var lit = Put(new FadeInOut { AllowDisablingSceneObject = false }, group);
        lit.FadeIn();
        Wait(0.3);
        lit.FadeOut();
        Wait(0.3);
        Assert.Equal((true, 0), (lit.SceneObject.Active, group.Alpha));
    }

    [Fact]
    public void A_fade_of_what_is_gone_says_so_and_touches_nothing()
    {
        var fade = Put(new FadeInOut(), new GroupAlpha());
        fade.FadeIn();
        // The element goes in the middle of its fade. Of the fade and the later call, just one
        // error mentioning FadeInOut may reach the log.
        fade.SceneObject.Destroy();
        Wait(0.3);
        fade.FadeOut(onDone: Done("never"));
        Assert.Empty(done);
        Assert.Single(Screen.Test.Log, line => line.Level == LogLevel.Error && line.Text.Contains("FadeInOut"));
    }

    [Theory]
    [MemberData(nameof(Animators))]
    public void Every_animator_shows_hides_ignores_what_is_so_already_and_never_undoes_an_instant_change(string kind)
    {
        var animator = Put(Create(kind));
        var hidden = Look(animator);
        // Unlike FadeInOut above, these animators drop the callback when the element is hidden
        // already.
        animator.FadeOut(onDone: Done("never"));
        animator.FadeIn(0.3f, Done("in"));
        Wait(0.1);
        animator.FadeIn(onDone: Done("never"));
        Wait(0.3);
        Assert.Equal(["in"], done);
        var shown = Look(animator);
        Assert.NotEqual(hidden, shown);
        Assert.Equal((Vector3.One, Quaternion.Identity, 1), (animator.Rect.LocalScale, animator.Rect.LocalRotation, Alpha(animator)));

        animator.FadeOut(0.3f, Done("out"));
        Wait(0.4);
        Assert.Equal(["in", "out"], done);
        Assert.Equal(hidden, Look(animator));
        animator.FadeIn(0.3f, Done("dropped"));
        Wait(0.1);
        // The instant hide interrupts a fade in with about 0.2 seconds left. Waiting 0.4 proves
        // that the old fade neither moves the element nor reports.
        animator.FadeOut(0, Done("at once"));
        Wait(0.4);
        Assert.Equal(["in", "out", "at once"], done);
        Assert.Equal(hidden, Look(animator));
    }

    [Fact]
    public void A_popping_element_reports_its_hiding_at_its_largest()
    {
        var scale = Put(new ScaleInOut { DisableByDefault = false });
        scale.FadeOut(0.4f, Done("out"));
        // Just past half of the 0.4 seconds the callback has run, though the element is still at
        // least at full size.
        Wait(0.21);
        Assert.Equal(["out"], done);
        Assert.InRange(scale.Rect.LocalScale.X, 1, 1.2f);
    }

    private static ShowHideAnimator Create(string kind) => kind switch
    {
        "fade and move" => new FadeAndMoveInOut { Offset = new Vector2(0, 80) },
        "move" => new MoveInOut { Offset = new Vector2(200, 0) },
        "out of parent" => new MoveInOutOfParent { Side = MoveInOutOfParent.Direction.Up },
        "rotate" => new RotateInOut(),
        "scale" => new ScaleInOut(),
        _ => new ScaleInOutCustomCurve { ScaleCurve = Curve.Smooth((0, 0), (0.7f, 1.3f), (1, 1)) },
    };

    private static float Alpha(Component thing) => thing.GetComponent<GroupAlpha>()?.Alpha ?? 1;

    /// <summary>
    /// Place and angles are rounded so that small float errors do not make two equal looks differ.
    /// </summary>
    private static (Vector2, Vector3, Vector3, float) Look(Component thing)
    {
        var turn = thing.Rect.LocalEulerAngles;
        return (Rounded(thing.Rect.AnchoredPosition), thing.Rect.LocalScale, new(MathF.Round(turn.X), MathF.Round(turn.Y), MathF.Round(turn.Z)),
            Alpha(thing));
    }

    private Action Done(string name) => () => done.Add(name);
}
