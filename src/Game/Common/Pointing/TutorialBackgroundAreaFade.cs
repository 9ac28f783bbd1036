/*
 * Darkens the screen but for a soft round hole, and moves that hole from one place to another.
 * Show, ShowCoverAll and Hide choose the places and a first look, then hand over to Move, which
 * starts two tweens together: one for way, radius and clearness, one for the opacity of the cover.
 * On each late update the places are asked again, so that the hole follows what moves. The inner
 * Cover knows nothing of this and paints the look it is given.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The dark cover with a soft hole, through which one sees the thing that matters. It lets the pointer through.</summary>
public sealed class TutorialBackgroundAreaFade : Component
{
    private const float Seconds = 0.3f, ReferenceHeight = 1080;

    private readonly Cover cover = new() { Alpha = 0, TakesPointer = false };
    private readonly ScreenObject coverPlace;
    /// <summary>
    /// The hole lies between the answers of these two, at the share that way gives: 0 is from, 1 is
    /// to.
    /// </summary>
    private Func<Vector2> from = static () => default, to = static () => default;
    private Func<Vector2>? besides;
    private float way;
    private bool hasHole;

    public TutorialBackgroundAreaFade() => coverPlace = new ScreenObject("Cover") { Active = false, Fill = new(0), Components = [cover] };

    public bool IsShown { get; private set; }

    /// <summary>Also while it fades away.</summary>
    public bool IsVisible => coverPlace.Active;

    /// <summary>Something is lit, and not all dark.</summary>
    public bool HasHole => IsShown && hasHole;

    /// <summary>The middle of the hole, as a screen point.</summary>
    public Vector2 HolePosition => Vector2.Lerp(from(), to(), way);

    /// <summary>The hole closes in on a place; if it is open already, it glides there.</summary>
    /// <param name="radius">For a screen that is 1080 high.</param>
    public void Show(Func<Vector2> screenPos, float radius, float maskAlphaMultiplier = 0.6f)
    {
        (besides, hasHole) = (null, true);
        // Only a hole that is open on a shown cover can glide. From full darkness, or while the
        // cover fades away, a new hole opens at the target itself.
        bool glides = IsShown && cover.Look.Clearness > 0;
        // Asked before from and to are replaced, because HolePosition reads both; the lambda then
        // keeps this fixed point as the start.
        var start = HolePosition;
        (from, to) = (glides ? () => start : screenPos, screenPos);
        // With a radius of 150 a new hole begins at 300 and shrinks to 150. On a cover that is
        // already dark it clears from 0; otherwise it is clear at once, since the cover itself is
        // still fading in.
        var first = glides ? cover.Look : cover.Look with { Radius = 2 * radius, Clearness = IsShown ? 0 : 1 };
        Move(first with { Darkness = maskAlphaMultiplier }, radius, clearness: 1, isShown: true);
    }

    /// <summary>Lights what is to be pressed, where that lies in the dark.</summary>
    public void LightUp(Func<Vector2> screenPos)
    {
        // Does nothing while the clearness is 0. Show and ShowCoverAll forget this second light,
        // so it has to be asked for after them.
        if (IsShown && cover.Look.Clearness > 0) besides = screenPos;
    }

    public void ShowCoverAll(float maskAlphaMultiplier = 0.75f)
    {
        (besides, hasHole) = (null, false);
        // Move sets way back to 0, which would throw a gliding hole back to its start if the
        // places weren't pinned first.
        Hold();
        // The hole keeps its radius and closes by losing clearness. A cover that wasn't shown
        // begins without any hole.
        Move(cover.Look with { Darkness = maskAlphaMultiplier, Clearness = IsShown ? cover.Look.Clearness : 0 }, cover.Look.Radius, 0, isShown: true);
    }

    public void Hide()
    {
        if (!IsShown) return;
        Hold();
        // The hole widens to twice its radius while the cover fades, and the object is switched
        // off only when the fade is complete, which is why IsVisible outlasts IsShown.
        Move(cover.Look, 2 * cover.Look.Radius, cover.Look.Clearness, isShown: false).OnComplete(() => coverPlace.Active = false);
    }

    protected override void OnCreated() => this.Hang(coverPlace);

    protected override void OnLateUpdated()
    {
        if (IsVisible)
        {
            Vector2? other = besides is null ? null : Rect.FromScreen(besides());
            // FromScreen turns screen points into units of this rectangle, which is what the look
            // holds.
            cover.Look = cover.Look with { Center = Rect.FromScreen(HolePosition), Besides = other };
        }
    }

    private void Hold()
    {
        // The value is taken first: a lambda that read HolePosition itself would call from and to,
        // and so itself, without end.
        var here = HolePosition;
        from = to = () => here;
    }

    /// <summary>
    /// Returns the fade of the cover, so that Hide can act when it ends.
    /// </summary>
    private Tween Move(CoverLook first, float radius, float clearness, bool isShown)
    {
        // The value tween is tied to the cover by For, so this stops it as well. Left running, it
        // would go on writing way and the look against the new one.
        Tweens.Kill(cover);
        (IsShown, coverPlace.Active, cover.Look, way) = (isShown, true, first, 0);
        Tweens.Value(0f, 1f, Seconds, share =>
        {
            way = share;
            // Only radius and clearness are written here; centre and second light stay as the late
            // update has set them.
            cover.Look = cover.Look with { Radius = float.Lerp(first.Radius, radius, share), Clearness = float.Lerp(first.Clearness, clearness, share) };
        }).For(cover).Ease(Ease.OutSine);
        return cover.FadeTo(isShown ? 1 : 0, Seconds).Ease(Ease.OutSine);
    }

    /// <summary>
    /// Center and Besides count from the middle of the rectangle with y upwards, Radius is for a
    /// screen 1080 high. Clearness runs from 0, no hole, to 1, a hole one sees through fully.
    /// </summary>
    private readonly record struct CoverLook(Vector2 Center, float Radius, float Clearness, float Darkness, Vector2? Besides = null);

    /// <summary>Flat but for the square round the hole: that costs less than copying a picture of the whole screen.</summary>
    private sealed class Cover : Graphic
    {
        private const float ReferenceUnits = 720, BesidesRadius = 130;

        /// <summary>
        /// Shares of the radius where the four colours of both gradients lie: clear up to half,
        /// then darker in steps to the rim.
        /// </summary>
        private static readonly float[] Edge = [0.5f, 0.65f, 0.85f, 1];

        private CoverLook look;

        public CoverLook Look { get => look; set => Change(ref look, value); }

        protected override bool IsCached => false;

        protected override void Paint(SKCanvas canvas, SKSize size) => Paint(canvas, size, opacity: 1);

        /// <summary>
        /// Only the opacity of the brush is used; it is multiplied into the darkness.
        /// </summary>
        protected override void Paint(SKCanvas canvas, SKSize size, SKPaint brush) => Paint(canvas, size, brush.Color.Alpha / 255f);

        /// <summary>
        /// A radius of 150 becomes 150 / 1080 * 720 = 100 units. It is never less than 1, so the
        /// gradient always has some extent.
        /// </summary>
        private void Paint(SKCanvas canvas, SKSize size, float opacity)
        {
            // In units, so that the hole keeps its size against the table on a screen of any shape.
            float radius = MathF.Max(1, look.Radius / ReferenceHeight * ReferenceUnits), darkness = look.Darkness * opacity;
            var center = OnCanvas(look.Center);
            var square = Shape.Box(center.X, center.Y, 0, 0).Grow(radius);
            // At a radius of 100, a place 40 away already lies in the clear inner half and gets no
            // light of its own.
            SKPoint? besides = look.Besides is { } place && SKPoint.Distance(OnCanvas(place), center) > radius * Edge[0] ? OnCanvas(place) : null;
            if (besides is { } other) square.Union(Shape.Box(other.X, other.Y, 0, 0).Grow(BesidesRadius));
            using var paint = new SKPaint { Color = Dark(1) };
            canvas.Save();
            // Outside the square the colour is flat. Both gradients have reached full darkness at
            // their rims, so no seam shows where the two drawings meet.
            canvas.ClipRect(square, SKClipOperation.Difference);
            canvas.DrawRect(SKRect.Create(size), paint);
            canvas.Restore();

            float clear = look.Clearness;
            using var hole = SKShader.CreateRadialGradient(
                center, radius, [Dark(1 - clear), Dark(1 - (0.8f * clear)), Dark(1 - (0.2f * clear)), Dark(1)], Edge, SKShaderTileMode.Clamp);
            using var second = besides is not { } middle ? null : SKShader.CreateRadialGradient(
                middle, BesidesRadius, [Black(0), Black(0.2f), Black(0.8f), Black(1)], Edge, SKShaderTileMode.Clamp);
            // DstIn multiplies the hole by the alpha of the second light: 0 in its middle clears
            // the dark, 1 from its rim outwards leaves the hole as it was. The black itself is
            // never seen.
            using var both = second is null ? null : SKShader.CreateCompose(hole, second, SKBlendMode.DstIn);
            (paint.Color, paint.Shader) = (SKColors.White, both ?? hole);
            canvas.ClipRect(square);
            canvas.DrawRect(SKRect.Create(size), paint);

            // The canvas counts from its upper left corner with y downwards, so y is turned over.
            SKPoint OnCanvas(Vector2 point) => new(point.X + (size.Width / 2), (size.Height / 2) - point.Y);

            static SKColor Black(float share) => SKColors.Black.Alpha(share);

            SKColor Dark(float share) => Theme.Shadow.Mix(SKColors.Black, 0.45f).Alpha(darkness * share);
        }
    }
}
