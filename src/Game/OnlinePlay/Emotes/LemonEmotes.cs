using Engine;
using Externals;
using SkiaSharp;
using static Game.EmoteParts;

namespace Game;

/// <summary>The emotes that everybody has, by their ids: lemons that stand still, and some that move.</summary>
internal static class LemonEmotes
{
    private static readonly SKColor Hot = Theme.Terracotta.Tint(0.15f), Pale = Theme.Lemon.Mix(Theme.Sea, 0.2f).Tint(0.3f);

    private static readonly Thing
        Cross = Lemon(AngryBrows, Eyes, Frown), Raging = Lemon(Hot, AngryBrows, Eyes, Teeth), Calm = Lemon(Eyes, Smile),
        Sad = Lemon(SadBrows, Eyes, Frown), Wailing = Lemon(Streams, SadBrows, ClosedEyes, Wail), Kissing = Lemon(Wink, Cheeks, Lips),
        Laughing = Lemon(SqueezedEyes, Cheeks, Laugh), Aghast = Lemon(Pale, WideEyes, Gasp),
            Asleep = Lemon(ClosedEyes, SmallMouth, Nightcap);

    public static void Register() => EmoteDesign.Register(new()
    {
        [0] = new(Cross, static sound => sound.Sing(0, 0.3f, 190, 140)),
        [1] = new(Lemon(Hot, AngryBrows, Eyes, Teeth, Vein), static sound => sound.Sing(0, 0.5f, 120, 105, quaver: 30)),
        [2] = new(Lemon(Shades, Smirk), static sound => sound.Sing(0, 0.16f, 330, 392).Sing(0.2f, 0.36f, 392, 262)),
        [3] = new(Lemon(SadBrows, Eyes, Frown, OneTear), static sound => sound.Sing(0, 0.6f, 520, 350, quaver: 8)),
        [4] = new(Lemon(Eyes, Cheeks, Smile), static sound => sound.Sing(0, 0.12f, 440, 494).Sing(0.15f, 0.2f, 587, 659)),
        [5] = new(Lemon(SmilingEyes, Laugh), static sound => Giggle(sound, 0, times: 3)),
        [6] = new(Lemon(HeartEyes, Smile), static sound => sound.Sing(0, 0.2f, 440, 660).Sing(0.18f, 0.4f, 660, 500, quaver: 6)),
        [7] = new(Lemon(CoinEyes, Laugh), static sound => sound.Fall(Body.Coin, 2100, flight: 0.05f)
            .Fall(Body.Coin, 2650, at: 0.12f, flight: 0.05f)),
        [8] = new(Lemon(WideEyes, Gasp), static sound => sound.Sing(0, 0.26f, 300, 720)),
        [9] = new(Lemon(ClosedEyes, SmallMouth, Snores), static sound => sound.Sing(0, 0.5f, 80, 100, quaver: 26)
            .Breathe(0.5f, 0.4f, 1400, 700, 0.5f)),
        [10] = new(Raging, static sound => sound.Sing(0.2f, 0.6f, 110, 150, quaver: 28).Sing(0.8f, 1.3f, 1500, 1900, 0.25f, 9)
            .Breathe(0.8f, 1.3f, 2000, 3600))
        {
            Seconds = 2.4f, FirstFace = Cross, Play = Boil,
        },
        [11] = new(Wailing, static sound => sound.Sing(0.2f, 0.25f, 420, 460, 0.6f).Sing(0.7f, 0.7f, 620, 470, quaver: 9)
            .Sing(1.5f, 0.9f, 600, 370, quaver: 9))
        {
            Seconds = 2.6f, FirstFace = Sad, Play = Weep,
        },
        [12] = new(Kissing, static sound => sound.Sing(0.2f, 0.5f, 300, 380, 0.5f).Sing(0.78f, 0.07f, 900, 2200)
            .Strike(Body.Bar, 1175, 0.95f, 0.5f).Strike(Body.Bar, 1568, 1.15f, 0.4f))
        {
            Seconds = 2.2f, FirstFace = Calm, Play = Kiss,
        },
        [13] = new(Laughing, static sound => Giggle(Giggle(sound, 0.2f, times: 3), 1.3f, times: 9)
            .Sing(0.72f, 0.5f, 300, 900, 0.6f).Fall(Body.Table, 150, at: 1.25f))
        {
            Seconds = 3, Play = RollWithLaughter,
        },
        [14] = new(Aghast, static sound => sound.Breathe(0.5f, 0.25f, 700, 2400).Sing(0.6f, 0.9f, 400, 980, quaver: 12))
        {
            Seconds = 2.2f, FirstFace = Calm, Play = Start,
        },
        [15] = new(Asleep, static sound => sound.Sing(0.2f, 0.7f, 70, 95, quaver: 26).Sing(1, 0.5f, 1100, 700, 0.2f)
            .Sing(1.6f, 0.7f, 70, 95, quaver: 26).Sing(2.4f, 0.4f, 1100, 700, 0.2f))
        {
            Seconds = 2.9f, Play = Sleep,
        },
    });

    private static Synthesizer Giggle(Synthesizer sound, float at, int times)
    {
        for (int i = 0; i < times; i++) sound.Sing(at + (0.15f * i), 0.11f, 620 - (22 * i), 520 - (22 * i));
        return sound;
    }

    private static void Boil(EmoteScene scene)
    {
        scene.Swell(0.1f, 0.7f, 1.18f, 0.88f).Become(Raging, 0.6f).Shake(0.7f, 1.3f);
        for (float at = 0.7f; at < 1.8f; at += 0.35f)
            scene.Fly(Steam, 20, (8, 26), (-4, 2), at, 0.6f).Fly(Steam, 20, (56, 26), (68, 2), at, 0.6f);
    }

    private static void Weep(EmoteScene scene)
    {
        scene.Swell(0.1f, 0.4f, 0.94f, 1.08f).Become(Wailing, 0.5f).Rock(0.5f, 1.9f, 7, times: 3);
        for (float at = 0.5f; at < 2; at += 0.22f)
            scene.Fly(Tear, 11, (16, 32), (-4, 54), at, 0.55f, arc: 16).Fly(Tear, 11, (48, 32), (68, 54), at, 0.55f, arc: 16);
    }

    private static void Kiss(EmoteScene scene) => scene
        .Become(Kissing, 0.3f).Swell(0.2f, 0.4f, 0.88f, 1.04f).Swell(0.6f, 0.35f, 1.14f, 1.1f).Rock(1, 1, 6, times: 1)
        .Fly(Heart, 26, (40, 46), (62, 12), 0.65f, 1.2f).Fly(Heart, 14, (42, 48), (68, 36), 0.9f, 1)
        .Fly(Heart, 11, (40, 46), (50, 2), 1.1f, 1);

    private static void RollWithLaughter(EmoteScene scene)
    {
        scene.Swell(0, 0.2f, 0.95f, 1.08f).Swell(0.2f, 0.35f, 1.2f, 0.8f).Jump(0.5f, 0.55f).Roll(0.5f, 0.55f)
            .Swell(1.05f, 0.25f, 1.25f, 0.75f).Rock(1.2f, 1.7f, 28, times: 4);
        for (float at = 1.2f; at < 2.5f; at += 0.4f)
            scene.Fly(Tear, 10, (14, 30), (-4, 36), at, 0.5f, arc: 12).Fly(Tear, 10, (50, 30), (68, 36), at, 0.5f, arc: 12);
    }

    private static void Start(EmoteScene scene) => scene
        .Become(Aghast, 0.4f).Swell(0.35f, 0.45f, 0.84f, 1.3f).Shake(0.8f, 1, strength: 1.2f)
        .Fly(Alarm, 20, (56, 14), (60, 6), 0.4f, 1.5f).Fly(Alarm, 15, (8, 16), (3, 8), 0.5f, 1.4f)
        .Fly(Tear, 10, (54, 26), (56, 46), 0.9f, 1.1f);

    private static void Sleep(EmoteScene scene)
    {
        scene.Swell(0, 1.4f, 1.08f, 1.08f).Swell(1.4f, 1.4f, 1.08f, 1.08f).Rock(0, 2.8f, 8, times: 1);
        for (float at = 0.1f; at < 1.9f; at += 0.55f) scene.Fly(Snore, 13, (42, 44), (68, 16), at, 1.1f);
    }
}
