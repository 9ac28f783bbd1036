using System.Diagnostics;
using Engine;
using Externals;
using Tests.Stage.Gallery;

namespace Bench;

/// <summary>From the call that builds a dialog to the end of the first frame that shows it, over a screen full of widgets.</summary>
internal sealed class DialogMeasurement : IMeasurement
{
    private const double Goal = 8;

    public string Name => "dialog";

    public IEnumerable<Figure> Measure()
    {
        WidgetResources.Register();
        Materials.Prepare().Wait();
        var clock = new SteppedClock();
        using var world = new World(clock);
        using var view = new OffscreenView(world);
        var screen = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [KitSheet.Build()] };
        screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
        yield return Figure("a dialog opens, never painted before", isNew: true);
        yield return Figure("a dialog opens again", isNew: false);

        Figure Figure(string name, bool isNew)
        {
            double milliseconds = Enumerable.Range(0, 200).Min(_ => Open(isNew));
            return new Figure(name, $"{milliseconds:N1} ms, painted by the processor", $"under {Goal} ms", milliseconds < Goal);
        }

        double Open(bool isNew)
        {
            if (isNew) KeptPicture.ForgetUnused();
            var start = Stopwatch.GetTimestamp();
            var dialog = ListSheet.Dialog();
            dialog.Transform.SetParent(screen.Transform, keepWorldPlace: false);
            Step();
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Step();
            dialog.Destroy();
            Step();
            return taken;
        }

        void Step()
        {
            clock.Advance(1 / 60.0);
            world.Frame();
        }
    }
}
