/*
 * Draws the pictures for spectator reactions and the horn as vector shapes, and builds the burst
 * in which a reaction floats up. Face lays features over a tinted disc; Like and Horn bring their
 * own shapes. ChatMessages ties the reactions to message keys, and TableChatDisplay passes a
 * received picture to Rising.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What watchers send: round faces of the sea's colour, so that nobody takes them for a player's lemons.</summary>
internal static class ReactionArt
{
    /// <summary>
    /// A full circle of radius 27 around (32, 32). An arc that ends where it starts draws nothing,
    /// so it stops 0.01 short and Z closes the gap.
    /// </summary>
    private const string Disc = "M32 5 A27 27 0 1 1 31.99 5 Z";

    public static readonly Thing
        Laughing = Face(Theme.Sea, EmoteParts.SmilingEyes, EmoteParts.Laugh),
        Shocked = Face(Theme.Sea, EmoteParts.WideEyes, EmoteParts.Gasp),
        Crying = Face(Theme.Sea, EmoteParts.SadBrows, EmoteParts.Eyes, EmoteParts.Frown, EmoteParts.OneTear),
        Angry = Face(Theme.Terracotta, EmoteParts.AngryBrows, EmoteParts.Eyes, EmoteParts.Frown),
        // Without a disc: it rises over the board, where it would pass for a checker.
        Like = new(static pen =>
        {
            pen.Part(
                "M21 28 C28 22 30 14 31 6 C41 5 42 16 39 24 H53 C60 24 60 32 56 34 C60 37 58 42 55 43 C57 49 53 56 47 56 H21 Z",
                Theme.Lemon);
            pen.Part("M5 26 H18 V58 H5 Z", Theme.Sea);
        }),
        Horn = new(static pen =>
        {
            pen.Line("M24 36 C20 52 44 52 40 37", 3.5f, Theme.LemonDeep);
            pen.Part("M16 29 C34 29 46 24 56 12 V52 C46 40 34 35 16 35 Z", Theme.Lemon, edge: 44);
            pen.Flat("M56 11 A4.5 21 0 1 1 55.99 11 Z", Theme.LemonDeep);
            pen.Part("M11 22 A10 10 0 1 1 10.99 22 Z", Theme.Terracotta, edge: 12);
        });

    /// <summary>A handful of them floats up like bubbles.</summary>
    public static ScreenObject Rising(Thing picture) => new("Reaction")
    {
        Place = (At.Center, 0, 0, 1, 1),
        Components =
        [
            new ParticleEmitter
            {
                // Three bursts of two make six pictures. The last start at 0.45 s and live 2.4 s
                // at most, so all are gone after 2.85 s, before TableChatDisplay destroys the
                // object.
                Duration = 0.6f, Bursts = [new(0, 2), new(0.2f, 2), new(0.45f, 2)], Direction = Vector3.UnitY, Spread = 22,
                Speed = (110, 210),
                Lifetime = (1.6f, 2.4f), Size = (40, 66), Angle = (-14, 14), SizeOverLife = Curve.Smooth((0, 0.2f), (0.15f, 1), (1, 0.9f)),
                Draw = (canvas, size) => picture.Paint(canvas, size.Width / 2, size.Height * 0.46f, size.Width * 0.84f),
            },
        ],
    };

    private static Thing Face(SKColor tone, params Action<ThingPen>[] parts) => new(pen =>
    {
        // The disc comes first, or it would hide the features; these are painted in the order
        // given.
        pen.Part(Disc, tone.Tint(0.4f));
        foreach (var part in parts) part(pen);
    });
}
