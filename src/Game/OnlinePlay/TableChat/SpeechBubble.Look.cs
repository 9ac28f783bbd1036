using System.Numerics;
using Engine;
using Externals;

namespace Game;

public sealed partial class SpeechBubble
{
    private const float JumpHeight = 70, WidestText = 300;

    private static readonly Vector2 EmoteSize = new(140, 132), BoardSize = new(196, 156);

    /// <summary>Its tip points to the left, at who speaks.</summary>
    /// <param name="name">Of its object.</param>
    /// <param name="at">The place of its parent from which the tip is measured.</param>
    /// <param name="tip">Where it grows from.</param>
    /// <param name="jumpTarget">Where a legendary emote lands.</param>
    /// <param name="tall">Where it grows from in a tall window.</param>
    public static ScreenObject Build(string name, Vector2 at, Vector2 tip, Vector2 jumpTarget, TallPlace tall)
    {
        var ground = new ScreenObject("Bubble") { Fill = new(0), Components = [new SpeechBubbleGraphic()] };
        // A curve rises half as high as the point that bends it.
        ScreenObject[] leap = [CurvePoint(default), CurvePoint((jumpTarget / 2) + new Vector2(0, 2 * JumpHeight)), CurvePoint(jumpTarget)];
        var path = new BezierCurveComponent { Points = [.. leap.Select(static point => point.Transform)] };
        var mover = new MoveOnBezierCurve_Animation { Path = path };
        var moving = new ScreenObject("Moving") { Place = (At.Center, 0, 0, EmoteScene.Size, EmoteScene.Size), Components = [mover] };
        var bubble = new SpeechBubble
        {
            Text = Writing.Line("", Theme.Round(24), At.Center), EmoteImage = new() { PreservesAspect = true }, BoardImage = new(),
            AnimatedEmoteRoot = moving.Rect, BubbleImage = ground.Rect, EmoteMover = mover,
        };
        return new ScreenObject(name)
        {
            Active = false, Rect = { AnchorMin = at, AnchorMax = at, Pivot = At.Left, Hub = At.Left, AnchoredPosition = tip },
            Components = [bubble, path, tall, new GroupAlpha { BlocksPointer = false }],
            Children =
            [
                ground,
                new ScreenObject("Text") { Fill = new(20, 0), Components = [bubble.Text] },
                new ScreenObject("Emote") { Fill = new(8), Components = [bubble.EmoteImage] },
                new ScreenObject("Board") { Fill = new(14), Components = [bubble.BoardImage] },
                .. leap,
                moving,
            ],
        };

        static ScreenObject CurvePoint(Vector2 place) => new("CurvePoint") { Place = (At.Center, place.X, place.Y, 0, 0) };
    }

    private Vector2 SizeForText() => new(MathF.Min(Writing.WidthOf(Text.Text, Text.Style), WidestText) + 48, 64);
}
