using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>How the emblems of legendary dice cross the board.</summary>
public enum Drift
{
    /// <summary>As snow and leaves do.</summary>
    Falling,

    /// <summary>As bubbles and sparks do.</summary>
    Rising,

    /// <summary>From one side to the other.</summary>
    Passing,
}

/// <summary>What rare and legendary dice do on the board. It is made of their own emblem and colours.</summary>
public static class DiceEffects
{
    private static readonly Vector3 Board = new(15, 0, 11);

    /// <summary>A model hears of its number when it is thrown, and must wait until it lies.</summary>
    private static readonly float ThrowSeconds = DieThrowKind.All.Max(static kind => DiceHand.SecondsOf(kind, dice: 2));

    public static Drift DriftOf(int diceId) => diceId switch
    {
        7 or 50 or 79 or 98 or 123 or 147 or 162 or 182 => Drift.Rising,
        11 or 16 or 45 or 69 or 90 or 119 or 132 or 142 => Drift.Passing,
        _ => Drift.Falling,
    };

    /// <summary>Emblems leap out from under each die of a double; the pips stay in sight.</summary>
    public static Template Doubles(DieDesign design) => new Template<Transform>(() =>
    {
        var burst = new Burst("Doubles") { Color = Brighter(design), SecondColor = design.Ink, Ring = 4, Sparks = 10, Petals = 8 }.Build();
        var emblems = new ParticleEmitter
        {
            Duration = 0.1f, Bursts = [new(0, 8)], Spread = 120, Speed = (8, 11), Drag = 3.2f, Lifetime = (0.9f, 1.3f),
            Size = (0.6f, 0.95f), Angle = (-25, 25), Spin = (-70, 70), SizeOverLife = Curve.Smooth((0, 0.2f), (0.25f, 1), (1, 0.8f)),
            Draw = EmblemOf(design), Order = -1,
        };
        return new SceneObject("DoublesOfSpecialDice") { Children = [burst, new SceneObject("Emblems") { Components = [emblems] }] };
    });

    /// <summary>One gust with each throw, over before anybody wants to move: nothing may hide a checker for long.</summary>
    public static Template OverBoard(DieDesign design, Drift drift) => new Template<Transform>(() =>
    {
        var way = drift switch { Drift.Falling => -Vector3.UnitZ, Drift.Rising => Vector3.UnitZ, _ => Vector3.UnitX };
        var emblems = new ParticleEmitter
        {
            Duration = 0.7f, Rate = 22, Area = Board, Direction = way, Spread = 14, Speed = drift == Drift.Passing ? (4, 7) : (1.8f, 3.4f),
            Lifetime = (0.8f, 1.2f), Size = (0.55f, 1.05f), Angle = (-18, 18), Spin = drift == Drift.Falling ? (-90, 90) : (-15, 15),
            SizeOverLife = Curve.Smooth((0, 0), (0.2f, 1), (1, 0.85f)), Draw = EmblemOf(design), Order = 1,
        };
        var glints = new ParticleEmitter
        {
            Duration = 0.9f, Rate = 45, Area = Board, Direction = way, Spread = 30, Speed = (1, 3), Lifetime = (0.6f, 1.1f),
            Size = (0.14f, 0.34f), SizeOverLife = Curve.Smooth((0, 0), (0.3f, 1), (1, 0.3f)),
            Color = new ParticleColor(Brighter(design), SKColors.White), Order = 1,
        };
        return new SceneObject("BoardEffect")
        {
            Children = [.. new[] { emblems, glints }.Select(emitter => new SceneObject("Gust")
            {
                Transform = { LocalPosition = Vector3.UnitY - (way * 1.5f) }, Components = [emitter],
            })],
        };
    });

    /// <summary>A legendary die is proud of its emblem, which stands for the one: when it comes to lie on top, the die gives a start.</summary>
    public static SceneObject ProudDie(DieDesign design, string glitterPath)
    {
        var die = DieLook.Build(design);
        var animator = new Animator
        {
            States =
            [
                new("Lies"),
                new("Starts")
                {
                    Play = line => line.Interval(ThrowSeconds)
                        .Append(die.Transform.ScaleTo(1.22f, 0.1f).Ease(Ease.OutQuad)).Append(die.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack)),
                },
            ],
        };
        die.AddComponent(animator);
        die.AddComponent(new DiceAnimBasedOnRoll { Animator = animator, ClipNamesAfterRolling = ["Starts", "", "", "", "", ""] });
        die.AddComponent(new DiceRollSceneObjectSpawn { SpawnAfterRolling = [new(glitterPath), null, null, null, null, null] });
        return die;
    }

    /// <summary>Sprays from under the die that gives a start; the emblem stays in sight.</summary>
    public static Template Glitter(DieDesign design) => new Template<ParticleEmitter>(() => new SceneObject("Glitter")
    {
        Components =
        [
            new ParticleEmitter
            {
                Duration = ThrowSeconds + 0.1f, Bursts = [new(ThrowSeconds, 18)], Speed = (5, 9), Drag = 3.2f,
                Lifetime = (0.5f, 1), Size = (0.25f, 0.5f), Angle = (0, 360), Color = new ParticleColor(Brighter(design), Theme.Lemon),
                Draw = Burst.PaintSpark, Order = -1,
            },
        ],
    });

    private static Action<SKCanvas, SKSize> EmblemOf(DieDesign design) => (canvas, size) =>
    {
        design.Emblem.PaintShape(canvas, size.Width / 2, size.Height / 2, size.Width * 0.86f, SKColors.White, size.Width * 0.035f);
        design.Emblem.Paint(canvas, size.Width / 2, size.Height / 2, size.Width * 0.86f, shadow: false);
    };

    private static SKColor Brighter(DieDesign design) => new[] { design.Body, design.Ink, design.Pips }.MaxBy(static color =>
    {
        color.ToHsv(out _, out float saturation, out float value);
        return (saturation + 30) * value * value;
    });
}
