using System.Diagnostics;
using System.Globalization;
using Engine;
using Externals;
using Game;
using Tests.Stage.Gallery;

namespace Bench;

/// <summary>From the call that builds a dialog to the end of the first frame that shows it, over a screen full of widgets.</summary>
internal sealed class DialogMeasurement : IMeasurement
{
    public const string InThisProcess = "dialog-in-this-process";

    private const double Goal = 8;
    private const int Attempts = 10;

    public string Name => "dialog";

    public IEnumerable<Figure> Measure()
    {
        yield return Of("the first dialog after the start", Publishing.Fastest(InThisProcess, Attempts));
        using var screen = new Screen();
        yield return Of("a dialog opens, never painted before", Enumerable.Range(0, 200).Min(_ => screen.OpenDialog(ListSheet.Dialog, isNew: true)));
        yield return Of("a dialog opens again", Enumerable.Range(0, 200).Min(_ => screen.OpenDialog(ListSheet.Dialog)));

        static Figure Of(string name, double milliseconds) =>
            new(name, $"{milliseconds:N1} ms, painted by the processor", $"under {Goal} ms", milliseconds < Goal);
    }

    public static int MeasureHere()
    {
        using var screen = new Screen();
        screen.Rehearse();
        Console.WriteLine(screen.OpenDialog(Question).ToString(CultureInfo.InvariantCulture));
        return 0;
    }

    private static ScreenObject Question() => new("Dialog")
    {
        Fill = new(0),
        Components = [new Backdrop()],
        Children =
        [
            new ScreenObject("Leave")
            {
                Place = (At.Center, 0, 0, 560, 330),
                Components = [new DialogFrame { Title = "Leave the table?", Thing = Things.Hourglass }],
                Children =
                [
                    new ScreenObject("Text")
                    {
                        Box = (40, 104, 480, 110),
                        Components = [new Label { Text = "Your opponent wins the game, and the stake with it.", Style = Theme.Body }],
                    },
                    new ScreenObject("Stay") { Box = (40, 234, 232, 64), Components = [new GlazedButton { Text = "Stay", Kind = ButtonKind.Lemon }] },
                    new ScreenObject("Go") { Box = (288, 234, 232, 64), Components = [new GlazedButton { Text = "Leave", Kind = ButtonKind.Terracotta }] },
                ],
            },
        ],
    };

    private sealed class Screen : IDisposable
    {
        private readonly SteppedClock clock = new();
        private readonly World world;
        private readonly OffscreenView view;
        private readonly ScreenObject screen;

        public Screen()
        {
            WidgetResources.Register();
            Materials.Prepare().Wait();
            world = new World(clock);
            view = new OffscreenView(world);
            screen = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [KitSheet.Build()] };
            screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
            Step();
        }

        /// <summary>As the game does after its start.</summary>
        public void Rehearse()
        {
            Rehearsal.Begin(world);
            for (int i = 0; i < 60; i++) Step();
        }

        public double OpenDialog(Func<SceneObject> build, bool isNew = false)
        {
            if (isNew) KeptPicture.ForgetUnused();
            var start = Stopwatch.GetTimestamp();
            var dialog = build();
            dialog.Transform.SetParent(screen.Transform, keepWorldPlace: false);
            Step();
            double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Step();
            dialog.Destroy();
            Step();
            return taken;
        }

        public void Dispose()
        {
            view.Dispose();
            world.Dispose();
        }

        private void Step()
        {
            clock.Advance(1 / 60.0);
            world.Frame();
        }
    }
}
