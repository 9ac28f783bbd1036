/*
 * Measures dialogs that open for the first time and dialogs that open again. A first time can't be
 * repeated within one process, so Measure leaves it to Publishing.Fastest, under the word
 * InThisProcess, while MeasureHere takes that figure on the game's own services and prints it. The
 * other two figures come from one Screen, which opens and destroys a dialog 200 times with its
 * unused pictures forgotten and 200 times with them kept. Frames are stepped by hand: the world
 * sees a sixtieth of a second each time, while Time reads the real clock.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;
using Externals;
using Game;
using Tests.Stage.Gallery;

namespace Bench;

/// <summary>
/// From the call that builds a dialog to the end of the first frame that shows it, over a screen full of widgets. Of the very
/// first one, whose code never ran before, the longest frame counts.
/// </summary>
internal sealed class DialogMeasurement : IMeasurement
{
    public const string InThisProcess = "dialog-in-this-process";

    private const double Goal = 8;
    private const int Attempts = 10;

    private static readonly Template<DialogSimple> Question = new(() => DialogScreen.Around(new DialogSimple(), new ScreenObject("Leave")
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
    }));

    public string Name => "dialog";

    public IEnumerable<Figure> Measure()
    {
        yield return Of("the first dialog after the start", Publishing.Fastest(InThisProcess, Attempts));
        // As this is an iterator, the screen is built only after the first figure has been handed
        // out, and it lives until the caller has asked for the last one.
        using var screen = new Screen();
        // The shortest of the tries counts, since other work on the machine can only lengthen one.
        yield return Of("a dialog opens, never painted before", Enumerable.Range(0, 200).Min(_ => screen.OpenDialog(isNew: true)));
        yield return Of("a dialog opens again", Enumerable.Range(0, 200).Min(_ => screen.OpenDialog(isNew: false)));

        // The goal is held against the exact time, not the rounded text: 7.96 ms is shown as 8.0
        // ms and still meets it, 8.04 ms looks the same and doesn't.
        static Figure Of(string name, double milliseconds) =>
            new(name, $"{milliseconds:N1} ms, painted by the processor", $"under {Goal} ms", milliseconds < Goal);
    }

    /// <summary>Opens a question as the game does, and writes how long the longest of its frames took.</summary>
    public static int MeasureHere()
    {
        EngineLog.Output = static _ => { };
        Wings.Register();
        using var screen = new Screen();
        var services = new Container(home: screen.Root);
        services.Bind<DialogCameraDepthManager>();
        services.Bind<DialogManagerBridgeProject>();
        ExternalsSceneBinder.Bind(services);
        services.Start();
        Rehearsal.Begin(screen.World);
        // Sixty frames are one second of the world's time. They let the scene get under way, so
        // that its own first frames aren't taken for the dialog's.
        for (int i = 0; i < 60; i++) screen.Step();

        var dialogs = services.Resolve<DialogManager>();
        // Building the dialog and the frame after it are timed as one. Further frames follow until
        // the manager counts a dialog as shown, and the longest of all these times is kept.
        double longest = Time(() =>
        {
            dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(Question));
            screen.Step();
        });
        while (dialogs.ShownDialogCount == 0) longest = Math.Max(longest, Time(screen.Step));
        // The invariant culture writes a decimal point in every locale, so the number can be read
        // back wherever this runs.
        Console.WriteLine(longest.ToString(CultureInfo.InvariantCulture));
        return 0;
    }

    private static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>A busy one.</summary>
    private sealed class Screen : IDisposable
    {
        private readonly SteppedClock clock = new();
        private readonly OffscreenView view;
        private readonly ScreenObject screen;

        /// <summary>
        /// Resources and materials must be ready before anything is painted, so the constructor
        /// waits for them. Its closing Step paints the full screen once, which keeps that cost out
        /// of the first dialog's time.
        /// </summary>
        public Screen()
        {
            WidgetResources.Register();
            Materials.Prepare().Wait();
            World = new World(clock);
            view = new OffscreenView(World);
            screen = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [KitSheet.Build()] };
            Root.Transform.SetParent(World.Root.Transform, keepWorldPlace: false);
            screen.Transform.SetParent(Root.Transform, keepWorldPlace: false);
            Step();
        }

        public World World { get; }

        public SceneObject Root { get; } = new("Scene");

        public double OpenDialog(bool isNew)
        {
            // Only pictures out of use are forgotten, so this relies on the previous call having
            // removed its dialog.
            if (isNew) KeptPicture.ForgetUnused();
            SceneObject dialog = null!;
            double taken = Time(() =>
            {
                dialog = ListSheet.Dialog();
                dialog.Transform.SetParent(screen.Transform, keepWorldPlace: false);
                Step();
            });
            // These steps aren't timed. One more frame runs with the dialog open, then it is
            // destroyed, and another frame runs so that the next call starts from a screen without
            // it.
            Step();
            dialog.Destroy();
            Step();
            return taken;
        }

        public void Step()
        {
            clock.Advance(1 / 60.0);
            World.Frame();
        }

        public void Dispose()
        {
            // The view goes first, as it was made for the world and must not outlive it.
            view.Dispose();
            World.Dispose();
        }
    }
}
