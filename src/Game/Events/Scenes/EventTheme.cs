using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static DataMainServer.GameEvents.GameEventId;

namespace Game;

/// <summary>What an event is known by wherever it shows: its name, one colour, one emblem and one scene.</summary>
/// <param name="Kind">The event.</param>
/// <param name="NameKey">Of its name.</param>
/// <param name="Tone">Its colour.</param>
/// <param name="Emblem">Also the hero of its scene.</param>
/// <param name="PaintScenery">All that lies behind the emblem; see <see cref="EventScenery"/>.</param>
public sealed record EventTheme(GameEventId Kind, string NameKey, SKColor Tone, Thing Emblem, Action<SKCanvas> PaintScenery)
{
    public static readonly EventTheme
        Hearts = new(VALENTINES_HEART_COLLECTION, LocKey.EVENT_NAME_HEARTS, Theme.Bloom, EventEmblems.Heart, EventScenery.Hearts),
        CandyCanes = new(
            CHRISTMAS_CANDYCANE_COLLECTION, LocKey.EVENT_NAME_CANDY_CANES, Paints.Red, Emblems.CandyCane, EventScenery.CandyCanes),
        Eggs = new(EASTER_EGG_COLLECTION, LocKey.EVENT_NAME_EGGS, Theme.Leaf, Emblems.Egg, EventScenery.Eggs),
        DiceMadness = new(
            DICE_MADNESS_COLLECTION, LocKey.EVENT_NAME_DICE_MADNESS, Paints.Purple, EventEmblems.TumblingDice, EventScenery.DiceMadness)
        {
            Token = EventEmblems.Die(5, Paints.Purple, SKColors.White, -10),
        },
        LuckySeven = new(LUCKY_SEVEN_COLLECTION, LocKey.EVENT_NAME_LUCKY_SEVEN, Paints.Green, EventEmblems.Seven, EventScenery.LuckySeven),
        DoubleBlast = new(
            DOUBLE_BLAST_COLLECTION, LocKey.EVENT_NAME_DOUBLE_BLAST, Paints.Blue, EventEmblems.Blast, EventScenery.DoubleBlast)
        {
            Token = EventEmblems.Die(4, Paints.Blue, SKColors.White, 10),
        },
        HotBoard = new(HOT_BOARD, LocKey.HOT_BOARD, Theme.Terracotta, EventEmblems.BurningBoard, EventScenery.HotBoard),
        Blitz = new(BLITZ_GAME, LocKey.EVENT_NAME_BLITZ, Paints.Blue, OwnRoomScenery.Stopwatch, OwnRoomScenery.Blitz),
        Vip = new(VIP_MIRVENS, LocKey.VIP_GAME_ROOM, Paints.Wine, OwnRoomScenery.CrownOnCushion, OwnRoomScenery.Vip),
        Hypergammon = new(
            HYPERGAMMON, LocKey.EVENT_NAME_HYPERGAMMON, Paints.Teal, OwnRoomScenery.ThreeCheckers, OwnRoomScenery.Hypergammon),
        Advent = new(ADVENT_CALENDAR, LocKey.ADVENT_HEADLINE, Theme.Aegean, OwnRoomScenery.WinterDoor, OwnRoomScenery.Advent),
        BoardBrawl = new(BOARD_BRAWL, LocKey.EVENT_NAME_BOARD_BRAWL, Theme.Aegean, EventEmblems.Brawl, EventScenery.BoardBrawl),
        PeaceAndRoll = new(PEACE_AND_ROLL, LocKey.EVENT_NAME_PEACE_AND_ROLL, Theme.Sea, EventEmblems.Peace, EventScenery.PeaceAndRoll);

    public string Name => Translator.T(NameKey);

    /// <summary>What is collected, as a small sign before its number.</summary>
    public Thing Token { get; init; } = Emblem;

    /// <summary>Of any shape: a narrow one shows the middle.</summary>
    public Vignette Scene(float radius = 18) => new()
    {
        Radius = radius,
        Draw = (canvas, size) =>
        {
            EventScenery.Across(canvas, size, PaintScenery);

            // A low picture cuts off the sky, but never the hero.
            using var foot = canvas.At(size.Width / 2, size.Height, size.Height / EventScenery.Height);
            canvas.Glow(0, -104, 150, SKColors.White.Alpha(0.6f));
            Emblem.Paint(canvas, 0, -100, 172);
        },
    };
}
