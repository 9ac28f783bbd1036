/*
 * Puts together what plays when a board opens, and the GameBoardView that holds it. Build makes
 * the pictures, lid, emitters and animator first, because the view and the scene objects must
 * share the same instances. The parts come back beside the view: BoardViewLook makes the view a
 * component of the board's root and the parts a child, so all places here are relative to that
 * root.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Game;

/// <summary>How a board opens: its lid swings over and raises dust.</summary>
public static class BoardOpeningLook
{
    private static readonly SKColor Sand = SKColor.Parse("#CBB48C");

    public static (GameBoardView View, SceneObject Parts) Build(BoardModel board)
    {
        // One below the wood, so the wood hides the shadow wherever they overlap.
        var shadow = new SpacePicture { Draw = OpeningBoardPainter.PaintShadowOfRightHalf, Order = BoardViewLook.WoodOrder - 1 };
        // Two above the wood, -18, since the sheet that BoardModel wipes in takes -19 and must
        // stay beneath.
        var front = new SpacePicture { Order = BoardViewLook.WoodOrder + 2 };
        var lid = new BoardLid { Board = board, Shadow = shadow, Front = front };
        // Neither plays when enabled; each waits to be started, then gives its puffs in one burst,
        // the right edge more than twice as many.
        ParticleEmitter left = Dust(14), right = Dust(34);
        // The trigger "Open" leads to the state that runs the lid's Open.
        var animator = new Animator { States = [new("Lies"), new("Opens") { On = "Open", Play = lid.Open }] };
        // Both delays come from BoardLid.Seconds, so a change to that length moves the dust too.
        var view = new GameBoardView
        {
            Model = board, BoardAnimator = animator, BoardOpeningSound = GameSounds.Named("BoardOpens"),
            DustParticlesLeft = left, DustParticlesLeftDelay = BoardLid.Seconds, DustParticlesRight = right, DustParticlesRightDelay = BoardLid.Seconds,
        };
        // Lid, shadow and front start inactive and stay unseen until they are activated.
        return (view, new SceneObject("Opening")
        {
            Components = [animator],
            Children =
            [
                new SceneObject("Lid") { Active = false, Transform = { LocalPosition = new(0, -BoardViewLook.Thickness / 2, 0) }, Components = [lid] },
                Flat("LidShadow", shadow, OpeningBoardPainter.RightHalf), Flat("LidFront", front, OpeningBoardPainter.Front),
                new SceneObject("LeftDust") { Transform = { LocalPosition = BoardPlan.InSpace(0, BoardPlan.Middle) }, Components = [left] },
                new SceneObject("RightDust") { Transform = { LocalPosition = BoardPlan.InSpace(BoardPlan.Width, BoardPlan.Middle) }, Components = [right] },
            ],
        });
    }

    /// <summary>Lies where the lid comes down.</summary>
    private static SceneObject Flat(string name, SpacePicture picture, SKRect area)
    {
        // The area is in plan units; dividing by BoardPlan.Unit gives its size in space.
        picture.Size = new Vector2(area.Width, area.Height) / BoardPlan.Unit;
        return new(name)
        {
            Active = false, Components = [picture],
            Transform = { LocalPosition = BoardPlan.InSpace(area.MidX, area.MidY, -BoardViewLook.Thickness / 2), LocalEulerAngles = new(90, 0, 0) },
        };
    }

    /// <summary>Rises all along an edge of the board.</summary>
    private static ParticleEmitter Dust(int puffs) => new()
    {
        PlaysWhenEnabled = false, Duration = 0.1f, Bursts = [new(0, puffs)], Area = new(0.4f, 0, BoardPlan.Height / BoardPlan.Unit), Spread = 88,
        Lifetime = (0.5f, 1.1f), Speed = (1, 3.4f), Drag = 2.4f, Size = (0.9f, 1.9f), SizeOverLife = Curve.Smooth((0, 0.5f), (1, 1.7f)),
        Color = Sand.Alpha(0.7f), Order = BoardViewLook.LightOrder,
    };
}
