using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// The former scene stays in view while the next is built, and then gives way to it: the usual way from one to the next.
/// <code>var fade = new CrossFade(); Transition.LoadScene(scenes, "MainMenu", fade.In, fade.Out);</code>
/// </summary>
public sealed class CrossFade
{
    private SKImage? view;

    public TransitionBase In() => new Part(this, isLeaving: false);

    public TransitionBase Out() => new Part(this, isLeaving: true);

    private sealed class Part(CrossFade whole, bool isLeaving) : TransitionBase
    {
        public override void Fade(Action onDone)
        {
            var sheet = new Sheet(whole, isLeaving);
            Cover(new ScreenObject("CrossFade")
            {
                Components = [new ScreenCanvas { Depth = AboveAll }],
                Children = [new ScreenObject("View") { Fill = new(0), Components = [sheet] }],
            });
            // A dialog that was just closed shall not stay in the picture.
            if (!isLeaving) Run.AfterRealtime(Theme.DialogOut, () => TakeAway(onDone));
            else DelayFrame(() => WhenSceneIsThere(() =>
                sheet.ColorTo(SKColors.White.WithAlpha(0), Theme.DialogIn).Unscaled().OnComplete(() => TakeAway(onDone))));
        }
    }

    /// <summary>Before the change it lies above all and takes the picture; after it, it shows that.</summary>
    private sealed class Sheet(CrossFade whole, bool isLeaving) : Graphic
    {
        protected override bool IsCached => false;

        protected override void OnDestroyed()
        {
            base.OnDestroyed();
            if (!isLeaving) return;
            whole.view?.Dispose();
            whole.view = null;
        }

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            using var brush = new SKPaint();
            Paint(canvas, size, brush);
        }

        protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush)
        {
            if (!isLeaving) Take(canvas);
            else if (whole.view is { } view) canvas.DrawImage(view, SKRect.Create(size), new SKSamplingOptions(SKFilterMode.Linear), brush);
            else canvas.DrawColor(Theme.PlasterLow.WithAlpha(brush.Color.Alpha));
        }

        /// <summary>Anew whenever something has moved: the last one counts.</summary>
        private void Take(SKCanvas canvas)
        {
            whole.view?.Dispose();
            whole.view = canvas.Surface?.Snapshot();
        }
    }
}
