/*
 * Builds three effects for dice from one recipe: a flat ring that widens and fades, and a burst of
 * sparks. Each template calls Build with its own colour and number of sparks. Build ties the ring
 * to an animator state and gives the emitter its burst, while the two Paint methods draw the
 * shapes in white.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>Light about the dice: a ring that widens, and a few sparks.</summary>
public static class DiceEffectsLook
{
    private const float RingSize = 3.2f, Seconds = 0.7f;

    /// <summary>
    /// The effects differ only in colour and in sparks: 14 for doubles, 6 for those of the
    /// opponent, and none for a tie, which leaves the ring alone.
    /// </summary>
    public static readonly Template
        Doubles = new Template<Animator>(static () => Build("Doubles", Theme.Lemon, sparks: 14)),
        DoublesOfOpponent = new Template<Animator>(static () => Build("DoublesOfOpponent", Theme.Sea.Tint(0.5f), sparks: 6)),
        Tie = new Template<Animator>(static () => Build("Tie", SKColors.White, sparks: 0));

    private static SceneObject Build(string name, SKColor color, int sparks)
    {
        var ring = new SpacePicture { Size = new(RingSize), Color = color, Alpha = 0.9f, Draw = PaintRing, Order = -1 };
        // Lowered by the height at which a die's centre rests, so the ring lies on the table when
        // the effect is placed at a die. The turn of 90 degrees lays it flat. It starts at 0.3 of
        // its size, which is 0.96 of 3.2.
        var light = new SceneObject("Ring")
        {
            Transform = { LocalPosition = new(0, -DieLook.RestHeight, 0), LocalEulerAngles = new(90, 0, 0), LocalScale = new(0.3f) }, Components = [ring],
        };
        return new SceneObject(name)
        {
            Components =
            [
                new Animator
                {
                    // Join lets the fading run beside the widening, both for 0.7 seconds. The ring
                    // grows fast at first and fades mostly towards the end, so it is still bright
                    // while it spreads.
                    States = [new("Shine") { Play = line => line.Append(light.Transform.ScaleTo(1, Seconds).Ease(Ease.OutCubic)).Join(ring.FadeTo(0, Seconds).Ease(Ease.InQuad)) }],
                },
                new ParticleEmitter
                {
                    Duration = 0.1f, Bursts = [new(0, sparks)], Lifetime = (0.45f, 0.9f), Speed = (2.4f, 5), Spread = 75, Drag = 2.2f, Gravity = new(0, -5, 0),
                    Size = (0.1f, 0.24f), Angle = (0, 360), Color = color, Draw = PaintSpark, Order = 1,
                },
            ],
            Children = [light],
        };
    }

    /// <summary>
    /// Takes its measures from the width alone and so expects a square canvas.
    /// </summary>
    private static void PaintRing(SKCanvas canvas, SKSize size)
    {
        float middle = size.Width / 2;
        // The stops are shares of the radius: clear in the middle, faint at 0.55, brightest at
        // 0.86 and gone at the rim. On a canvas 200 wide the bright line lies 86 from the centre,
        // and the soft edge ends before the circle is cut off.
        using var shader = SKShader.CreateRadialGradient(
            new(middle, middle), middle, [SKColors.White.Alpha(0), SKColors.White.Alpha(0.1f), SKColors.White, SKColors.White.Alpha(0)], [0, 0.55f, 0.86f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawCircle(middle, middle, middle, paint);
    }

    /// <summary>Four points, like a star on water.</summary>
    private static void PaintSpark(SKCanvas canvas, SKSize size)
    {
        // The waist tells how near the sides come to the middle. At a width of 100 the first curve
        // bends towards 59, 41, close to the centre at 50, 50; a larger waist makes a fatter star.
        float middle = size.Width / 2, waist = size.Width * 0.09f;
        using var star = Shape.Build(path =>
        {
            // Goes from the top point round by the right, the bottom and the left, and ends where
            // it began, so the outline is closed.
            path.MoveTo(middle, 0);
            path.QuadTo(middle + waist, middle - waist, size.Width, middle);
            path.QuadTo(middle + waist, middle + waist, middle, size.Height);
            path.QuadTo(middle - waist, middle + waist, 0, middle);
            path.QuadTo(middle - waist, middle - waist, middle, 0);
        });
        canvas.Fill(star, SKColors.White);
    }
}
