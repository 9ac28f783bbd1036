using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Covers the screen with a colour that changes into another. Deriving fades choose both.</summary>
public class CanvasColorFadeType(float fadeSeconds) : TransitionBase
{
    internal const string TemplatePath = "SceneTransition/TransitionCanvasColor";

    protected SKColor ColorStart { get; set; }

    protected SKColor ColorEnd { get; set; }

    public override void Fade(Action onDone)
    {
        var cover = Resources.Load<Template>(TemplatePath)!.Build();
        var image = cover.GetComponentInChildren<Graphic>(includeInactive: true)!;
        image.Color = ColorStart;
        Cover(cover);
        DelayFrame(() => WhenSceneIsThere(() =>
            image.ColorTo(ColorEnd, fadeSeconds).Unscaled().OnComplete(() => TakeAway(onDone))));
    }

    internal static SceneObject BuildCanvas() => new ScreenObject("TransitionCanvasColor")
    {
        Components = [new ScreenCanvas { Depth = AboveAll }],
        Children = [new ScreenObject("Color") { Fill = new(0), Components = [new Sheet()] }],
    };

    /// <summary>White, to be tinted. Over a whole window, that must not take a layer of its own.</summary>
    private sealed class Sheet : Graphic
    {
        protected override bool IsCached => false;

        protected override void Paint(SKCanvas canvas, SKSize size) => canvas.DrawColor(SKColors.White);

        protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush) => canvas.DrawPaint(brush);
    }
}
