/*
 * Builds the emotes with ids 16 to 45 and hands them to EmoteDesign. An entry pairs a face with a
 * function that plays its sound; the later five of an animal also have a length in seconds and a
 * scene that moves. Cat, Octopus and Goat give their own drawing to Head, which paints the eyes,
 * mouths and held things over it. The times in a scene and in its sound are separate numbers that
 * have to agree, so whoever moves one must look at the other.
 */
using Externals;
using SkiaSharp;
using static Game.EmoteParts;
using static Game.Paints;

namespace Game;

/// <summary>
/// The emotes that can be collected, by their ids: the harbour's cat, an octopus and a goat. The first ten of each are glad, sly, sad,
/// cross and startled, in this order, first standing still and then moving; the server chooses the residents' emotes by that.
/// </summary>
internal static class AnimalEmotes
{
    /// <summary>
    /// Static fields are set in the order of the text, so these colours are ready before Paw below,
    /// which draws with Ginger.
    /// </summary>
    private static readonly SKColor Ginger = Rgb(0xF9A94E), Rose = Rgb(0xF79AC0), Fleece = Rgb(0xF6E7CC);

    /// <summary>
    /// Props that are held in a still face and also fly through the scenes. They are drawn round
    /// 32, 32, the middle of the sheet, so that Holds and Fly can place them by their centre.
    /// </summary>
    private static readonly Thing
        Note = new(static p => p.Line("M26 48V10L50 16", 7, Purple).Oval(18, 50, 12, 10, Purple)),
        Ink = new(static p => p.Around(7, static a => a.Disc(32, 13, 9, Navy)).Disc(32, 32, 20, Navy)),
        Bubble = new(static p => p.Disc(32, 32, 26, Ice).Ring(32, 32, 26, 4, Sky).Disc(23, 22, 6, White)),
        Spark = new(static p => p.Rays(32, 32, 30, 14, 5, Yellow)),
        Checker = new(static p => p.Disc(32, 32, 28, Blue).Ring(32, 32, 18, 5, Cream)),
        Paw = new(static p => p.Disc(32, 32, 28, Ginger).Oval(32, 42, 12, 9, Pink).Dots(5.5f, Pink, 18, 27, 32, 19, 46, 27));

    /// <summary>
    /// The three sets use separate ranges of ids: 16 to 25, 26 to 35 and 36 to 45.
    /// </summary>
    public static void Register()
    {
        EmoteDesign.Register(Cats());
        EmoteDesign.Register(Octopuses());
        EmoteDesign.Register(Goats());
    }

    /// <summary>
    /// The entries are set through the indexer, so an id written twice would not throw: the later
    /// entry would silently replace the earlier one.
    /// </summary>
    private static Dictionary<int, EmoteDesign> Cats() => new()
    {
        [16] = new(Cat(SmilingEyes, Cheeks, Muzzle, Holds(Emblems.Fish, 32, 55, 26)), static sound => Meow(sound, 0, 620)),
        [17] = new(Cat(Wink, Smirk, Holds(Paw, 52, 52, 20)), static sound => sound.Sing(0, 0.7f, 90, 110, quaver: 24)),
        [18] = new(Cat(SadBrows, Eyes, Frown, Holds(Emblems.Umbrella, 46, 13, 32)), static sound => sound.Sing(0, 0.7f, 700, 420, quaver: 7)),
        [19] = new(Cat(AngryBrows, Eyes, Frown, Scratches), static sound => sound.Breathe(0, 0.5f, 3000, 5200, swell: 0.2f)),
        [20] = new(Cat(WideEyes, Gasp, Holds(Alarm, 58, 26, 18)), static sound => sound.Sing(0, 0.25f, 600, 1300)),
        [21] = new(Cat(HeartEyes, Muzzle, Holds(Emblems.Yarn, 50, 53, 22)), static sound => Meow(sound.Sing(0, 1.3f, 85, 100, quaver: 24), 1.4f,
            700))
        {
            // The rocking ends at 2.2 and the last heart at 1.95 (0.1 + 3 * 0.35 + 0.1 + 0.7), so
            // both fit in.
            Seconds = 2.4f,
            Play = static scene => Spray(scene.Rock(0, 2.2f, 10, times: 2), Heart, 14, (32, 16), (66, -2), 0.1f, 4, 0.35f),
        },
        [22] = new(Cat(Shades, Smirk, Holds(Checker, 53, 54, 18)), static sound => sound.Strike(Body.Wood, 1200, 0.9f)
            .Fall(Body.Table, 170, 1.5f, flight: 0.12f))
        {
            // The scene opens with another face than the design's own. The flying checker starts
            // at 0.8 and the face at 0.9 holds none, so the checker seems to leave the cat's side;
            // the shades come at 1.6, just as that flight ends.
            Seconds = 2.5f, FirstFace = Cat(Eyes, Muzzle, Holds(Checker, 53, 54, 18)),
            Play = static scene => scene.Fly(Paw, 20, (22, 58), (50, 54), 0.4f, 0.7f).Become(Cat(Wink, Muzzle), 0.9f)
                .Fly(Checker, 18, (53, 54), (78, 74), 0.8f, 0.8f, arc: 14).Become(Cat(Shades, Smirk), 1.6f).Swell(1.6f, 0.4f, 1.1f, 1.1f),
        },
        [23] = new(Cat(Streams, ClosedEyes, Wail), static sound => Meow(Meow(sound, 0.2f, 760), 1.2f, 640).Breathe(0, 2.2f, 3000, 3400, 0.2f))
        {
            // The cloud drifts until 2.3, and the last of the six pairs of tears ends at 2.25.
            Seconds = 2.4f,
            Play = static scene => Spray(scene.Fly(Emblems.Thunder, 34, (20, 0), (44, 0), 0, 2.3f)
                .Shake(0.4f, 1.6f, 1), Tear, 9, (30, 6), (8, 40), 0.2f, 6, 0.25f),
        },
        [24] = new(Cat(AngryBrows, Eyes, Teeth, Vein), static sound => sound.Sing(0, 0.7f, 130, 170, quaver: 30).Breathe(0.7f, 0.5f, 3000, 5600)
            .Breathe(1.3f, 0.5f, 3000, 5600))
        {
            Seconds = 2.2f,
            Play = static scene => scene.Swell(0, 0.7f, 1.25f, 1.2f).Shake(0.6f, 1.3f)
                .Fly(Paw, 26, (62, 12), (14, 56), 0.7f, 0.45f).Fly(Paw, 26, (2, 12), (50, 56), 1.3f, 0.45f),
        },
        [25] = new(Cat(WideEyes, Wail, Bristles), static sound => sound.Sing(0.45f, 0.6f, 500, 1500, quaver: 14).Fall(Body.Table, 160, 1.1f)
            .Sing(1.5f, 0.6f, 600, 380))
        {
            Seconds = 2.8f, FirstFace = Cat(ClosedEyes, Muzzle),
            Play = static scene => Spray(scene.Become(Cat(WideEyes, Wail, Bristles), 0.4f).Swell(0.35f, 0.4f, 0.8f, 1.35f).Jump(0.5f, 0.55f)
                .Roll(0.5f, 0.55f)
                .Swell(1.05f, 0.3f, 1.3f, 0.7f).Shake(1.35f, 1.2f, 1.5f), Spark, 13, (32, 10), (66, 4), 1.1f, 3, 0.3f),
        },
    };

    /// <summary>
    /// The faces put EyePatch and held things after the eyes and mouth, since later parts cover
    /// earlier ones.
    /// </summary>
    private static Dictionary<int, EmoteDesign> Octopuses() => new()
    {
        [26] = new(Octopus(SmilingEyes, Cheeks, Smile, Holds(Emblems.Starfish, 49, 11, 20)), static sound => Blub(sound, 0, 3)),
        [27] = new(Octopus(Eyes, Smirk, EyePatch), static sound => sound.Sing(0, 0.5f, 150, 115, quaver: 18)),
        [28] = new(Octopus(SadBrows, Eyes, Frown, OneTear, Holds(Emblems.Anchor, 11, 48, 24)), static sound => sound.Sing(0, 0.8f, 330, 160,
            quaver: 11)),
        [29] = new(Octopus(AngryBrows, Eyes, Teeth, Holds(Emblems.Crab, 32, 8, 24)), static sound => sound.Strike(Body.Wood, 1500)
            .Sing(0.1f, 0.4f, 220, 150, quaver: 26)),
        [30] = new(Octopus(WideEyes, Gasp, Holds(Bubble, 57, 13, 13), Holds(Bubble, 7, 9, 9)), static sound => Blub(sound, 0, 1)
            .Sing(0.14f, 0.25f, 400, 1000)),
        [31] = new(Octopus(SqueezedEyes, Laugh, Holds(Emblems.Tambourine, 55, 16, 19), Holds(Note, 8, 12, 15)), static sound =>
            Dance(sound, Body.Coin, 1568))
        {
            // Two swells of 1.2 seconds follow each other without a gap and end with the rocking
            // at 2.4.
            Seconds = 2.6f,
            Play = static scene => Spray(scene.Rock(0, 2.4f, 16, times: 4).Swell(0, 1.2f, 1.12f, 0.9f)
                .Swell(1.2f, 1.2f, 1.12f, 0.9f), Note, 14, (32, 20), (68, 0), 0, 4, 0.45f),
        },
        [32] = new(Octopus(Wink, Smile, Holds(Emblems.Sixes, 32, 8, 24)), static sound => sound.Rattle(Body.Die, 900, 0.1f, 1.7f, 9)
            .Strike(Body.Bar, 1175, 1.95f))
        {
            // The opening face holds no dice, because they are in the air at first.
            Seconds = 2.7f, FirstFace = Octopus(Eyes, Smirk),
            Play = static scene =>
            {
                // Checkers (even i) and dice (odd i) take turns along the same arc. They start
                // 0.24 apart and fly for 0.8, so up to four are up at once; the last starts at 1.2
                // and lands at 2.0. The result of Fly is dropped, so the loop counts on the scene
                // itself being changed.
                for (int i = 0; i < 6; i++) scene.Fly(i % 2 == 0 ? Checker : Emblems.Sixes, 17, (0, 44), (64, 44), i * 0.24f, 0.8f,
                    arc: 46);
                // The rocking stops and the wink comes at 1.9, just before the sound's bar is
                // struck at 1.95.
                scene.Rock(0, 1.9f, 6, times: 4).Become(Octopus(Wink, Smile), 1.9f).Swell(1.9f, 0.5f, 1.14f, 1.14f);
            },
        },
        [33] = new(Octopus(Streams, SadBrows, ClosedEyes, Wail, Holds(Emblems.Lifebuoy, 52, 12, 21)), static sound =>
            Blub(sound.Sing(0, 1.3f, 420, 140, quaver: 10), 1.3f, 6))
        {
            // The body sinks, wider and flatter, from 0.2 to 2.5. The last bubbles end at 2.4.
            Seconds = 2.6f,
            Play = static scene => Spray(scene.Swell(0.2f, 2.3f, 1.2f, 0.66f), Bubble, 12, (32, 44), (56, -4), 0.4f, 5, 0.3f),
        },
        [34] = new(Octopus(AngryBrows, Eyes, Lips, Holds(Ink, 54, 48, 20)), static sound => sound.Sing(0, 0.8f, 110, 260, quaver: 22)
            .Breathe(0.85f, 0.5f, 1600, 300).Strike(Body.Leather, 120, 1))
        {
            // It puffs itself up until 0.9; the lips tighten at 0.8 and the ink leaves from 0.85,
            // together with the sound's breath. The largest blot is gone by 2.05, after the smirk
            // has come at 1.5.
            Seconds = 2.4f, FirstFace = Octopus(AngryBrows, Eyes, Frown),
            Play = static scene => scene.Swell(0, 0.9f, 1.28f, 1.2f).Become(Octopus(SqueezedEyes, Lips), 0.8f).Shake(0.8f, 0.5f)
                .Fly(Ink, 46, (36, 46), (26, 34), 0.85f, 1.2f).Fly(Ink, 24, (38, 46), (66, 18), 0.9f, 1)
                .Fly(Ink, 18, (36, 46), (0, 12), 0.95f, 1)
                .Become(Octopus(AngryBrows, Eyes, Smirk), 1.5f),
        },
        [35] = new(Octopus(WideEyes, Wail, Holds(Things.Crown, 32, 6, 22), Holds(Spark, 57, 18, 12)), static sound =>
            Blub(sound.Sing(0.45f, 0.6f, 200, 1200, quaver: 16), 1.15f, 8))
        {
            // The crown is part of the first face and flies off from 0.4. The face at 0.45 has to
            // lack it, or two crowns would be seen.
            Seconds = 2.9f, FirstFace = Octopus(Eyes, SmallMouth, Holds(Things.Crown, 32, 6, 22)),
            Play = static scene => Spray(scene.Swell(0.1f, 0.4f, 1.25f, 0.7f).Become(Octopus(WideEyes, Wail), 0.45f)
                .Fly(Things.Crown, 22, (32, 6), (60, 0), 0.4f, 1.2f, arc: 22)
                .Fly(Ink, 30, (32, 56), (32, 72), 0.45f, 0.7f).Jump(0.5f, 0.55f).Swell(0.5f, 0.55f, 0.7f, 1.4f)
                .Rock(1.1f, 1.6f, 20, times: 3), Bubble, 12, (32, 50), (70, 10), 1.1f, 4, 0.25f),
        },
    };

    /// <summary>
    /// As with the other animals, the first five entries have only a face and a sound, and the last
    /// five add a scene.
    /// </summary>
    private static Dictionary<int, EmoteDesign> Goats() => new()
    {
        [36] = new(Goat(SmilingEyes, Cheeks, Smile, Holds(Emblems.Sunflower, 47, 48, 20)), static sound => Bleat(sound, 0, 0.5f, 420)),
        [37] = new(Goat(Shades, Smirk, Holds(Emblems.Wheat, 50, 45, 24)), static sound => Bleat(sound, 0, 0.7f, 200)),
        [38] = new(Goat(SadBrows, ClosedEyes, Frown, OneTear, Holds(Things.Bell, 14, 54, 19)), static sound => Bleat(sound, 0, 0.6f, 300)
            .Strike(Body.Coin, 620, 0.55f)),
        [39] = new(Goat(AngryBrows, Eyes, Frown, Holds(Steam, 9, 48, 18), Holds(Steam, 55, 48, 18)), static sound => sound.Breathe(0, 0.25f, 900,
            400).Breathe(0.35f, 0.3f, 900, 350)),
        [40] = new(Goat(WideEyes, Gasp, Holds(Emblems.Bee, 32, 10, 20)), static sound => Bleat(sound, 0, 0.35f, 700)),
        [41] = new(Goat(ClosedEyes, Laugh, Holds(Emblems.Bouzouki, 51, 48, 30)), static sound => Bleat(Dance(sound, Body.Bar, 587), 1.9f, 0.6f,
            440))
        {
            // The rocking lasts until 1.9, past the last note of Dance at 1.61; then the goat
            // stretches as the bleat begins.
            Seconds = 2.7f,
            Play = static scene =>
                Spray(scene.Rock(0, 1.9f, 12, times: 3).Swell(1.9f, 0.7f, 0.92f, 1.18f), Note, 14, (32, 40), (70, 8), 0, 5, 0.35f),
        },
        [42] = new(Goat(Eyes, Smirk, Holds(Emblems.Cards, 44, 51, 24)), static sound => sound.Rattle(Body.Leather, 260, 0.1f, 1.4f, 7)
            .Sing(1.7f, 0.2f, 300, 110))
        {
            // The eating takes the first 1.4 seconds and the swallowing starts at 1.6.
            Seconds = 2.5f,
            Play = static scene =>
            {
                // Four bites, each with a swell of 0.35 that begins as the one before ends. Teeth
                // and smirk alternate, and the cards shrink from 24 to 19, 14 and 9 while they
                // move towards the mouth.
                for (int i = 0; i < 4; i++) scene.Swell(i * 0.35f, 0.35f, 1.1f, 0.92f)
                    .Become(Goat(Eyes, i % 2 == 0 ? Teeth : Smirk, Holds(Emblems.Cards, 42 - i, 50, 24 - (5 * i))), i * 0.35f);
                // The face at 1.7 has no cards left, in time with the falling gulp in the sound.
                scene.Become(Goat(Wink, Cheeks, Smile), 1.7f).Swell(1.6f, 0.4f, 0.9f, 1.14f).Fly(Spark, 14, (48, 30), (62, 16), 1.7f, 0.7f);
            },
        },
        [43] = new(Goat(Streams, SadBrows, ClosedEyes, Wail, Holds(Emblems.Violin, 11, 48, 28)), static sound => sound.Sing(0.1f, 0.7f, 880, 830,
            quaver: 6).Sing(0.8f, 0.6f, 784, 740, quaver: 6).Sing(1.4f, 1.1f, 660, 587, quaver: 6))
        {
            // The third slide of the tune ends at 2.5 and the rocking at 2.6.
            Seconds = 2.7f,
            Play = static scene => Spray(scene.Rock(0, 2.6f, 9, times: 2), Tear, 10, (32, 34), (68, 54), 0.2f, 5, 0.35f),
        },
        [44] = new(Goat(AngryBrows, Eyes, Teeth, Holds(Spark, 32, 8, 18)), static sound => sound.Breathe(0, 0.25f, 900, 400)
            .Breathe(0.35f, 0.25f, 900, 400).Strike(Body.Box, 110, 1.1f).Strike(Body.Bar, 1568, 1.3f, 0.4f))
        {
            // The inner Spray adds the steam first and returns the scene for the rest. The goat
            // shrinks from 0.5 to 1 and then lunges; the blow is at 1.1, where the box sounds, the
            // eyes squeeze shut and the sparks start.
            Seconds = 2.4f, FirstFace = Goat(AngryBrows, Eyes, Teeth),
            Play = static scene => Spray(Spray(scene, Steam, 16, (32, 44), (62, 56), 0, 2, 0.3f).Swell(0.5f, 0.5f, 0.75f, 0.75f)
                .Swell(1, 0.25f, 1.45f, 1.45f)
                .Become(Goat(SqueezedEyes, Teeth), 1.1f).Shake(1.25f, 0.7f), Spark, 14, (32, 12), (68, 0), 1.1f, 2, 0.2f),
        },
        [45] = new(Goat(WideEyes, Scream), static sound => Bleat(sound, 0.6f, 1.3f, 760).Sing(2, 0.4f, 700, 200, 0.6f)
            .Fall(Body.Table, 140, 2.45f))
        {
            Seconds = 3, FirstFace = Goat(Eyes, SmallMouth),
            Play = static scene => Spray(scene.Become(Goat(WideEyes, Scream), 0.55f).Jump(0.5f, 0.55f).Swell(0.55f, 1.4f, 1.15f, 1.35f)
                .Shake(0.6f, 1.3f, 2.5f)
                .Become(Goat(SqueezedEyes, SmallMouth), 2).Roll(2, 0.45f)
                .Swell(2.45f, 0.4f, 1.25f, 0.7f), Alarm, 16, (32, 30), (72, 8), 0.6f, 3, 0.3f),
        },
    };

    /// <summary>
    /// Only the left ear and whiskers are given, as Both sees to the other side. The ears come
    /// before the face, which covers their lower edge.
    /// </summary>
    private static Thing Cat(params Action<ThingPen>[] parts) => Head(parts, static p => p
        .Both(static h => h.Flat("M6 28L8 3Q20 5 28 14Z", Ginger).Flat("M11 20L12 9L21 15Z", Pink)).Oval(32, 36, 29, 24, Ginger)
        .Line("M32 13V21M25 14L26 19M39 14L38 19", 2.6f, Clay).Oval(32, 47, 15, 11, Cream).Flat("M29 36H35L32 39.5Z", Magenta)
        .Both(static h => h.Line("M12 42L1 40M13 46L3 50", 1.2f, Cocoa)));

    /// <summary>
    /// The arms are drawn first, so that the body hides where they begin.
    /// </summary>
    private static Thing Octopus(params Action<ThingPen>[] parts) => Head(parts, static p => p
        .Both(static h => h.Line("M16 46Q4 52 3 41M20 52Q14 62 6 57M28 54Q27 62 20 61", 6, Pink)).Oval(32, 31, 25, 26, Rose)
        .Dots(2.2f, Blush, 21, 14, 28, 10, 26, 17));

    /// <summary>
    /// Horns, ears and beard lie under the fleece, which covers their roots: it ends at 58, so of
    /// the beard only the tip down to 65 stays visible. The forelock goes on top.
    /// </summary>
    private static Thing Goat(params Action<ThingPen>[] parts) => Head(parts, static p => p
        .Both(static h => h.Line("M24 16Q20 0 8 6", 5.5f, Brown).Flat("M14 20Q2 20 0 35Q10 36 15 28Z", Tan)).Flat("M25 54H39L32 65Z", Tan)
        .Flat("M11 28C10 6 54 6 53 28C53 46 46 58 32 58C18 58 11 46 11 28Z", Fleece)
        .Flat("M24 12L29 21L32 15L36 21L40 12Q32 8 24 12Z", Sand)
        .Dots(1.1f, Brown, 29.5f, 37.5f, 34.5f, 37.5f));

    /// <summary>
    /// Without parts this gives a bare head. The array is kept by the drawing function, so it must
    /// not be changed afterwards.
    /// </summary>
    private static Thing Head(Action<ThingPen>[] parts, Action<ThingPen> head) => new(pen =>
    {
        // Size 64 at the centre fills the sheet, so the head and the parts share the same
        // coordinates. Only the head goes through Sunlit here.
        pen.Put(Thing.Sunlit(head), 32, 32, 64);
        // The order of the arguments is the order of painting: a part that covers another must
        // come later.
        foreach (var part in parts) part(pen);
    });

    /// <summary>
    /// Makes a part out of a thing, with x and y as its centre. The bee at 32, 10 with size 20
    /// takes up 22 to 42 across and 0 to 20 down.
    /// </summary>
    private static Action<ThingPen> Holds(Thing thing, float x, float y, float size) => pen => pen.Put(thing, x, y, size);

    private static void Muzzle(ThingPen pen) => pen.Line("M23 43Q27 49 32 42Q37 49 41 43", 2.4f, Cocoa);

    private static void Scratches(ThingPen pen) => pen.Line("M54 42L46 58M59 44L51 60M63 48L56 62", 2.2f, Red);

    /// <summary>
    /// The tufts reach past the sheet's left edge, to -3, so that they stand out beyond the cat's
    /// outline.
    /// </summary>
    private static void Bristles(ThingPen pen) =>
        pen.Both(static h => h.Flat("M6 26L-2 22L4 32L-3 35L5 40L0 48L10 48ZM26 13L28 2L32 12Z", Clay));

    /// <summary>
    /// The patch covers one eye, so this part has to follow Eyes. The scarf is painted after the
    /// strap and hides its upper end.
    /// </summary>
    private static void EyePatch(ThingPen pen) => pen.Line("M9 20L56 36", 2, Coal).Disc(41, 31, 6.5f, Coal)
        .Flat("M7 19C12 -2 52 -2 57 19Q32 12 7 19Z", Red).Dots(1.6f, White, 22, 11, 32, 8, 42, 11);

    /// <summary>
    /// Tongue and teeth are painted over the dark mouth; the tongue's lower edge meets the mouth's
    /// at 60.
    /// </summary>
    private static void Scream(ThingPen pen) => pen.Oval(32, 49, 10, 11, Cocoa).Oval(32, 55, 6, 5, Pink).Box(27, 39, 10, 4, White, 1);

    /// <summary>Things fly off to both sides, again and again.</summary>
    private static EmoteScene Spray(EmoteScene scene, Thing thing, float size, (float X, float Y) from, (float X, float Y) to, float at,
        int times, float apart)
    {
        // With times at zero the scene comes back unchanged.
        for (int i = 0; i < times; i++)
        {
            // Rounds take turns between 0 and 10 units lower, so that the things don't all follow
            // one path.
            float start = at + (i * apart), lower = i % 2 * 10;
            // The second thing is mirrored about the middle, a fifth smaller and 0.1 later, and
            // takes the height that the first leaves. With a target of 66, -2 the first round ends
            // at 66, -2 and -2, 8, the second at 66, 8 and -2, -2. The last flight ends at +
            // (times - 1) * apart + 0.8, which should stay below the design's Seconds.
            scene.Fly(thing, size, from, (to.X, to.Y + lower), start, 0.7f)
                .Fly(thing, size * 0.8f, from, (64 - to.X, to.Y + 10 - lower), start + 0.1f, 0.7f);
        }
        return scene;
    }

    /// <summary>
    /// Two slides, up and then down: 620 rises to 837 and sinks to 496. The second starts 0.04
    /// before the first ends, so no gap is heard; the whole takes 0.61 seconds.
    /// </summary>
    private static Synthesizer Meow(Synthesizer sound, float at, float pitch) =>
        sound.Sing(at, 0.2f, pitch, pitch * 1.35f).Sing(at + 0.16f, 0.45f, pitch * 1.35f, pitch * 0.8f, quaver: 5);

    /// <summary>
    /// One trembling note that sinks by 12 percent, such as from 420 to about 370.
    /// </summary>
    private static Synthesizer Bleat(Synthesizer sound, float at, float lasting, float pitch) =>
        sound.Sing(at, lasting, pitch, pitch * 0.88f, quaver: 13);

    /// <summary>
    /// Short rising blips, each higher than the last: 260 to 640, then 305 to 730, then 350 to 820.
    /// They last 0.08 and start 0.13 apart, which leaves a pause between them. Zero times adds
    /// nothing; a negative number makes Range throw.
    /// </summary>
    private static Synthesizer Blub(Synthesizer sound, float at, int times) =>
        Enumerable.Range(0, times)
            .Aggregate(sound, (blubs, i) => blubs.Sing(at + (0.13f * i), 0.08f, 260 + (45 * i), 640 + (90 * i), 0.7f));

    /// <summary>
    /// The numbers are semitones above the keynote, and twelve of them double the pitch: from 587,
    /// the 7 gives about 880 and the 12 gives 1174. Eight notes 0.23 apart put the last at 1.61,
    /// which the scenes and the bleat that follows have to allow for.
    /// </summary>
    private static Synthesizer Dance(Synthesizer sound, Body instrument, float keynote) => new[] { 0, 2, 4, 7, 4, 7, 9, 12 }.Index()
        .Aggregate(sound, (tune, note) => tune.Strike(instrument, keynote * MathF.Pow(2, note.Item / 12f), note.Index * 0.23f, 0.7f));
}
