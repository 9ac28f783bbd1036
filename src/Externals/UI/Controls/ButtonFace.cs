using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>
/// What a button is for. Lemon: the next thing to do, at most one on a screen. Sea: add, accept. Terracotta: give up,
/// delete. Plaster: everything else. Bare: words on the ground itself, for what is seldom needed.
/// </summary>
public enum ButtonKind { Plaster, Lemon, Sea, Terracotta, Bare }

public enum ButtonMood
{
    Normal, Hover, Pressed, Disabled,

    /// <summary>It will be the next thing to press, but something has to be done before.</summary>
    Waiting,
}

/// <summary>The glazed tile that a button is: its edge, its face, the light on its upper rim. Pressed, the face sinks.</summary>
public sealed class ButtonFace : Graphic
{
    /// <summary>How far the face stands above its foot, and how far it sinks.</summary>
    public const float Rise = 4, Sink = 3;

    private static readonly SKColor PlasterEdge = SKColor.Parse("#BFD2D8");
    private ButtonKind kind;
    private ButtonMood mood;

    public ButtonKind Kind { get => kind; set => ChangeContent(ref kind, value); }

    public ButtonMood Mood { get => mood; set => ChangeContent(ref mood, value); }

    /// <summary>Of the words and signs on it.</summary>
    public SKColor Ink => InkOn(kind, mood);

    protected override object? Likeness => (kind, mood);

    protected override float Overhang => 24;

    public static SKColor InkOn(ButtonKind kind, ButtonMood mood)
    {
        var ink = kind is ButtonKind.Sea or ButtonKind.Terracotta ? SKColors.White : Theme.Ink;
        return mood switch
        {
            ButtonMood.Disabled => Theme.InkSoft.Alpha(0.60f),
            _ when kind == ButtonKind.Bare => Theme.SeaDeep,
            ButtonMood.Waiting => ink.Alpha(kind == ButtonKind.Sea || kind == ButtonKind.Terracotta ? 0.85f : 0.60f),
            _ => ink,
        };
    }

    /// <summary>Half the height, but large tiles keep their corners.</summary>
    public static float RadiusOf(SKSize size) => MathF.Min(size.Height / 2, MathF.Max(Theme.ButtonRadius, size.Height * 0.37f));

    protected override void Paint(SKCanvas canvas, SKSize size)
    {
        if (kind == ButtonKind.Bare)
        {
            PaintBreath(canvas, size);
            return;
        }
        var (face, edge) = Colors();
        float sink = mood == ButtonMood.Pressed ? Sink : 0, radius = RadiusOf(size);
        var area = SKRect.Create(size);
        using var foot = Shape.Round(area.Move(0, Rise), radius);
        using var top = Shape.Round(area.Move(0, sink), radius);
        if (mood != ButtonMood.Disabled) canvas.Drop(foot, 5 - sink, 6, Theme.Shadow.Alpha(0.30f));
        canvas.Fill(foot, edge);
        canvas.Fill(top, face.Tint(0.18f), face);
        canvas.Rim(top, 2, SKColors.White.Alpha(0.85f), face.Tint(0.1f).Alpha(0));
    }

    /// <summary>Bare words get a ground only while the pointer is on them.</summary>
    private void PaintBreath(SKCanvas canvas, SKSize size)
    {
        if (mood is not (ButtonMood.Hover or ButtonMood.Pressed)) return;
        using var ground = Shape.Round(SKRect.Create(size), RadiusOf(size));
        canvas.Fill(ground, Theme.Sea.Alpha(mood == ButtonMood.Pressed ? 0.2f : 0.12f));
    }

    private (SKColor Face, SKColor Edge) Colors()
    {
        var (face, edge) = kind switch
        {
            ButtonKind.Lemon => (Theme.Lemon, Theme.LemonDeep),
            ButtonKind.Sea => (Theme.Sea.Mix(Theme.SeaDeep, 0.4f), Theme.SeaDeep.Tint(-0.2f)),
            ButtonKind.Terracotta => (Theme.Terracotta, Theme.TerracottaDeep),
            _ => (Theme.Plaster, PlasterEdge),
        };
        return mood switch
        {
            ButtonMood.Hover => (kind == ButtonKind.Plaster ? SKColors.White : face.Tint(0.07f), edge),
            ButtonMood.Disabled => (Theme.Well, Theme.Well.Tint(-0.12f)),
            ButtonMood.Waiting => (face.Tint(0.50f), edge.Tint(0.40f)),
            _ => (face, edge),
        };
    }
}
