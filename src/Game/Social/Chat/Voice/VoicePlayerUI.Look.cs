using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class VoicePlayerUI
{
    public const float Width = 250, Height = 44;

    /// <param name="isOnSea">In a bubble of the player's own.</param>
    public static ScreenObject Build(bool isOnSea)
    {
        var button = new GlazedButton { Sign = Signs.Play, Kind = isOnSea ? ButtonKind.Plaster : ButtonKind.Sea };
        var ripples = new Ripples { Ink = isOnSea ? SKColors.White : Theme.SeaDeep, TakesPointer = false };
        var time = Writing.Line("", Theme.Strong(16, isOnSea ? SKColors.White : Theme.InkSoft), At.Right);
        var (source, spinner) = (new AudioSource(), new ImageFadeOutFadeIn());
        return new ScreenObject("Voice")
        {
            Fill = new(0),
            Components =
            [
                source, new LayoutElement { PreferredWidth = Width, PreferredHeight = Height },
                new VoicePlayerUI
                {
                    PlayPauseButton = button, Progress = ripples, TimeText = time, Source = source, LoadingSpinner = spinner,
                },
            ],
            Children =
            [
                new ScreenObject("PlayVoice") { Place = (At.Left, 0, 0, 42, 42), Components = [button] },
                new ScreenObject("Ripples") { Fill = new(54, 6, 44, 6), Components = [ripples] },
                new ScreenObject("Time") { Place = (At.Right, 0, 0, 40, 30), Components = [time] },
                new ScreenObject("Decoding")
                {
                    Active = false, Place = (At.Left, 0, 0, 42, 42), Components = [new GroupAlpha(), spinner],
                    Children = [new ScreenObject("Spinner") { Fill = new(-3), Components = [new Spinner()] }],
                },
            ],
        };
    }

    /// <summary>Strokes like those of a voice; what has been heard is drawn in full.</summary>
    private sealed class Ripples : Graphic, IFillable
    {
        private const float Step = 7, Stroke = 3.6f;

        private int heard;

        public required SKColor Ink { get; init; }

        public float FillAmount
        {
            get;
            set
            {
                field = value;
                ChangeContent(ref heard, (int)MathF.Ceiling(value * Rect.Width / Step));
            }
        }

        protected override object? Likeness => (Ink, heard);

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            for (int i = 0; i < (int)(size.Width / Step); i++)
            {
                float x = (i + 0.5f) * Step, swing = MathF.Abs(MathF.Sin((i * 0.9f) + 0.4f) * MathF.Cos(i * 0.23f));
                float half = 2 + (swing * ((size.Height / 2) - 2 - Stroke));
                using var pen = ShapeLayers.Pen(Stroke, i < heard ? Ink : Ink.Alpha(0.42f));
                canvas.DrawLine(x, (size.Height / 2) - half, x, (size.Height / 2) + half, pen);
            }
        }
    }
}
