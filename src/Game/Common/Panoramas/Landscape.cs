using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Sky, water and land of a <see cref="Panorama"/>, in its measures.</summary>
public static class Landscape
{
    public const float Horizon = 132;

    private const float Left = -Panorama.Margin, Right = Panorama.Width + Panorama.Margin;
    private const float Top = -Panorama.Headroom, Bottom = Panorama.Height + Panorama.Margin;

    extension(SKCanvas canvas)
    {
        /// <summary>The colours run from the top of a usual window to the horizon.</summary>
        public void Sky(params SKColor[] colors)
        {
            using var sky = Shape.Rectangle(new SKRect(Left, Top, Right, Horizon + 2));
            using var blend = ShapeLayers.Vertical(new SKRect(0, -30, 0, Horizon), colors);
            canvas.Fill(sky, blend);
        }

        public void Glow(float x, float y, float radius, SKColor color)
        {
            using var halo = Shape.Circle(x, y, radius);
            using var light = ShapeLayers.Radial(x, y, radius, color, color.Alpha(color.Alpha / 255f * 0.35f), color.Alpha(0));
            canvas.Fill(halo, light);
        }

        public void Sun(float x, float y, float radius, SKColor color)
        {
            canvas.Glow(x, y, radius * 6, color.Alpha(0.85f));
            canvas.Disc(x, y, radius, color.Tint(0.6f));
        }

        /// <summary>A heap with a flat foot; x, y is the middle of that.</summary>
        public void Cloud(float x, float y, float width, SKColor light, SKColor shade)
        {
            using var heap =
                Shape.Svg("M-50 0 A8 8 0 0 1 -40 -11 A12 12 0 0 1 -22 -17 A17 17 0 0 1 10 -22 A12 12 0 0 1 30 -13 A11 11 0 0 1 50 0 Z");
            using var place = canvas.At(x, y, width / 100);
            canvas.Fill(heap, light, shade);
        }

        /// <summary>A cloud that the wind has drawn out.</summary>
        public void Streak(float x, float y, float width, SKColor color)
        {
            foreach (var (dx, dy, part) in new[] { (0f, 0f, 1f), (0.22f, -5, 0.55f), (-0.15f, 5, 0.5f) })
            {
                using var band = Shape.Round(Shape.Box(x + (dx * width), y + dy, width * part, 5.5f), 3);
                canvas.Fill(band, color);
            }
        }

        public void Gull(float x, float y, float size, SKColor color)
        {
            using var wings = Shape.Svg("M-10 -1 Q-5 -7 0 0 Q5 -8 10 -3");
            using var place = canvas.At(x, y, size / 20);
            canvas.Line(wings, 2, color);
        }

        /// <summary>Hills far away, which the haze swallows from below.</summary>
        public void Island(float x, float width, float height, SKColor color, SKColor haze, int seed)
        {
            using var ridge = Shape.Build(path =>
            {
                path.MoveTo(x, Horizon + 1);
                for (float t = 0.01f; t < 1; t += 0.01f)
                {
                    float hill = MathF.Pow(MathF.Sin(t * MathF.PI), 0.8f) * (0.35f + (0.95f * Noise.Cloud(seed + (t * 5), seed)));
                    path.LineTo(x + (width * t), Horizon - (height * hill));
                }
                path.LineTo(x + width, Horizon + 1);
                path.Close();
            });
            canvas.Fill(ridge, color, color.Mix(haze, 0.5f));
        }

        /// <summary>The colours run from the horizon to the sill.</summary>
        public void Water(params SKColor[] colors)
        {
            var area = new SKRect(Left, Horizon, Right, Bottom);
            using var water = Shape.Rectangle(area);
            using var blend = ShapeLayers.Vertical(area, colors);
            canvas.Fill(water, blend);
        }

        /// <summary>Light on the waves between two x: finer and closer together towards the horizon.</summary>
        public void Ripples(SKColor color, int count, int seed, float from = Left, float to = Right)
        {
            var random = new Random(seed);
            for (int i = 0; i < count; i++)
            {
                float near = MathF.Pow(random.NextSingle(), 1.7f), length = (4 + (20 * near)) * (0.5f + random.NextSingle());
                float x = from + ((to - from) * random.NextSingle()), y = Horizon + 3 + ((Bottom - Horizon) * near);
                using var pen = ShapeLayers.Pen(0.7f + (1.6f * near), color.Alpha(0.15f + (0.45f * random.NextSingle())));
                canvas.DrawLine(x - (length / 2), y, x + (length / 2), y, pen);
            }
        }

        /// <summary>What stands on a shore, and its picture in the water below.</summary>
        public void Mirrored(float waterline, Action<SKCanvas> paint)
        {
            using (var blur = SKImageFilter.CreateBlur(2.5f, 0.8f))
            using (var faint = new SKPaint { Color = SKColors.White.Alpha(0.3f), ImageFilter = blur })
            using (new SKAutoCanvasRestore(canvas))
            {
                canvas.ClipRect(new SKRect(Left, waterline, Right, Bottom));
                canvas.SaveLayer(faint);
                canvas.Scale(1, -0.7f, 0, waterline);
                paint(canvas);
            }
            paint(canvas);
        }

        /// <param name="outline">Path data, as in an SVG file.</param>
        /// <param name="top">The colour of its upper end.</param>
        /// <param name="bottom">That of its foot, if it is another.</param>
        public void Land(string outline, SKColor top, SKColor? bottom = null)
        {
            using var land = Shape.Svg(outline);
            canvas.Fill(land, top, bottom ?? top);
        }

        public void Stroke(string outline, float width, SKColor color)
        {
            using var line = Shape.Svg(outline);
            canvas.Line(line, width, color);
        }

        public void Disc(float x, float y, float radius, SKColor color)
        {
            using var disc = Shape.Circle(x, y, radius);
            canvas.Fill(disc, color);
        }

        /// <summary>Paints around a point of its own, and at a size of its own, until the result is disposed of.</summary>
        public SKAutoCanvasRestore At(float x, float y, float scale = 1)
        {
            var before = new SKAutoCanvasRestore(canvas);
            canvas.Translate(x, y);
            canvas.Scale(scale);
            return before;
        }
    }
}
