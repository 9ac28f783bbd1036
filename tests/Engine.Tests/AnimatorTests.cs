/*
 * Runs one Animator in a TestWorld, frame by frame, and checks its states, its events and the turn
 * of the wheel. Both tests build the same states with Wheel, and what happens is gathered in one
 * list, so that its order can be compared. A frame lasts 0.1 seconds here.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> calls = [];

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Layer 0 goes from "Idle" through "Spin" to "Waiting" and from there to "Won"; layer 1
    /// switches on the flag "Lit" alone. The first state listed in a layer is where it begins. The
    /// events of "Spin" are listed out of order on purpose: they must come by time.
    /// </summary>
    private Animator Wheel(SceneObject wheel) => new()
    {
        States =
        [
            new("Idle"),
            new("Spin")
            {
                On = "Spin", Then = "Waiting",
                Play = line => line
                    .Append(wheel.Transform.SpinTo(new Vector3(0, 0, 90), 1).Ease(Ease.Linear))
                    .Call(() => calls.Add("stopped")),
                Events = [new(0.5, "Clack"), new(0.2, "Clack"), new(0.3, "Whirr")],
            },
            new("Waiting"),
            new("Won") { On = "Won", From = ["Waiting"], Loops = true, Play = line => line.Append(wheel.Transform.ScaleTo(2, 0.5f)) },
            new("Dark") { Layer = 1, Off = "Lit" },
            new("Bright") { Layer = 1, On = "Lit" },
        ],
    };

    [Fact]
    public void States_follow_triggers_flags_and_each_other()
    {
        var wheel = new SceneObject("Wheel");
        var animator = wheel.AddComponent(Wheel(wheel));
        animator.Happened += calls.Add;
        test.Put(wheel);
        Assert.Equal(("Idle", "Dark", 0), (animator.Current()!.Name, animator.Current(1)!.Name, animator.CurrentLength()));

        animator.Trigger("Spin");
        animator.Trigger("Won"); // must wait: it only follows on "Waiting"
        animator.Set("Lit", true);
        test.Frames(4);
        Assert.True(animator.IsIn("Spin") && animator.IsIn("Bright"));
        Assert.Equal((1, 0.2), (animator.CurrentLength(), animator.Current()!.TimeOf("Clack")));
        // Four frames are 0.4 of the one second in which the wheel turns by 90 degrees: 36.
        Assert.Equal(36, wheel.Transform.LocalEulerAngles.Z, 2);

        test.Frames(6);
        Assert.Equal(["Clack", "Whirr", "Clack", "stopped"], calls);
        Assert.True(animator.IsIn("Won"));
        test.Frames(7);
        // Seven frames are 0.7 seconds and a lap takes 0.5; without the loop the scale would rest
        // at 2, outside this range.
        Assert.InRange(wheel.Transform.LocalScale.X, 1.2f, 1.9f); // its second lap

        animator.Set("Lit", false);
        Assert.True(animator.IsIn("Dark"));
        animator.Play("Missing");
        Assert.Contains("Missing", Assert.Single(test.Log).Text);
    }

    [Fact]
    public void A_deactivated_animator_starts_anew_with_what_it_was_told()
    {
        var wheel = new SceneObject("Wheel");
        var animator = wheel.AddComponent(Wheel(wheel));
        test.Put(wheel);
        animator.Speed = 2;
        Assert.Equal(1, animator.LengthOf("Spin"));
        animator.Play("Spin");
        // At double speed two frames count as 0.4 seconds, which gives the 36 degrees below.
        test.Frames(2);
        wheel.Active = false;
        test.Frames(5);
        Assert.Equal(36, wheel.Transform.LocalEulerAngles.Z, 2);
        Assert.True(animator.IsIn("Idle"));
        // Told while inactive, it is kept until the wheel is active again. Five frames at double
        // speed then make up the whole second, and "stopped" comes once because the first spin
        // never reached its end.
        animator.Play("Spin");
        wheel.Active = true;
        test.Frames(5);
        Assert.Equal(["stopped"], calls);
    }
}
