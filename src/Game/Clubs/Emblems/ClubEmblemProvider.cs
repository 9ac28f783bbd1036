using System.Numerics;
using Externals;
using SkiaSharp;
using static Game.Paints;

namespace Game;

/// <summary>The pennants among which a club chooses. Clubs store an emblem's place in this list, so new ones go to its end.</summary>
public static class ClubEmblemProvider
{
    private const string Cloth = "M7 6H57V46L32 62L7 46Z";

    public static Thing Default { get; } = Pennant(Things.House, Teal);

    /// <summary>From number 1 on.</summary>
    public static IReadOnlyList<Thing> Emblems { get; } =
    [
        Pennant(Game.Emblems.Anchor, Ice), Pennant(Things.Lemon, Navy), Pennant(Game.Emblems.MintTea, Wine),
        Pennant(Game.Emblems.Owl, Purple), Pennant(Things.Crown, Pine), Pennant(Game.Emblems.Espresso, Clay),
        Pennant(Game.Emblems.Sixes, Green), Pennant(Game.Emblems.Dolphin, Cream), Pennant(Game.Emblems.Teapot, Navy),
        Pennant(Game.Emblems.Olives, Cream), Pennant(Game.Emblems.Swords, Red), Pennant(Game.Emblems.Clover, Yellow),
        Pennant(Game.Emblems.Lighthouse, Blue), Pennant(Game.Emblems.Sun, Teal), Pennant(Game.Emblems.Cat, Mint),
        Pennant(Game.Emblems.Helm, Sky), Pennant(Game.Emblems.Octopus, Navy), Pennant(Things.Helmet, Coal),
        Pennant(Game.Emblems.Fox, Pine), Pennant(Game.Emblems.Rose, Blush), Pennant(Game.Emblems.Bull, Gold),
        Pennant(Game.Emblems.Crescent, Purple), Pennant(Things.Amphora, Ice), Pennant(Game.Emblems.Bee, Lime),
        Pennant(Game.Emblems.Fire, Coal), Pennant(Game.Emblems.Dove, Magenta), Pennant(Game.Emblems.Seahorse, Teal),
        Pennant(Game.Emblems.Temple, Clay),
    ];

    public static IEnumerable<long> GetAllPossibleImageDatas() => Enumerable.Range(1, Emblems.Count).Select(static id => (long)id);

    /// <summary>Only the eight leading binary digits of the number count.</summary>
    public static Thing GetMainSprite(long emblemData)
    {
        int surplus = Math.Max(0, 56 - BitOperations.LeadingZeroCount((ulong)emblemData));
        int id = (int)((ulong)emblemData >> surplus);
        if (id > Emblems.Count && ZuvoDebugCheck.IsDebugWeakCheck()) LogUtil.LogWarning($"Emblem with id {id} was not found.");
        return Emblems.ElementAtOrDefault(id - 1) ?? Default;
    }

    /// <summary>The same for a seed in every run, which a string's own hash code is not. Never the default.</summary>
    public static long GetRandomData(string seed) =>
        1 + (seed.Aggregate(2166136261u, static (hash, letter) => (hash ^ letter) * 16777619u) % Emblems.Count);

    private static Thing Pennant(Thing charge, SKColor cloth) => new(pen => pen
        .Part(Cloth, White).Part("M10 6H54V44.3L32 58.4L10 44.3Z", cloth)
        .Put(charge, 32, 30, 35)
        .Line("M4 5H60", 3.6f, Tan).Dots(3, Gold, 3.5f, 5, 60.5f, 5));
}
