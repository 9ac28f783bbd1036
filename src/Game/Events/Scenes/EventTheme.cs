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
/// <param name="Company">Two things that belong to it; they look out behind it.</param>
/// <param name="PaintScenery">All that lies behind the emblem; see <see cref="EventScenery"/>.</param>
public sealed record EventTheme(
    GameEventId Kind, string NameKey, SKColor Tone, Thing Emblem, (Thing Left, Thing Right) Company, Action<SKCanvas> PaintScenery)
{
    public static readonly EventTheme
        Hearts = new(
            VALENTINES_HEART_COLLECTION, LocKey.EVENT_NAME_HEARTS, Theme.Bloom, EventEmblems.Heart, (Emblems.Bouquet, Emblems.LoveLetter),
            EventScenery.Hearts),
        CandyCanes = new(
            CHRISTMAS_CANDYCANE_COLLECTION, LocKey.EVENT_NAME_CANDY_CANES, Paints.Red, Emblems.CandyCane, (Emblems.Snowman, Things.Gift),
            EventScenery.CandyCanes),
        Eggs = new(
            EASTER_EGG_COLLECTION, LocKey.EVENT_NAME_EGGS, Theme.Leaf, Emblems.Egg, (Emblems.Rabbit, EventEmblems.Eggs[1]),
            EventScenery.Eggs),
        DiceMadness = new(
            DICE_MADNESS_COLLECTION, LocKey.EVENT_NAME_DICE_MADNESS, Paints.Purple, EventEmblems.TumblingDice,
            (EventEmblems.Die(6, Paints.Yellow, Paints.Purple, -20), EventEmblems.Die(4, Paints.Mint, Paints.Purple, 16)),
            EventScenery.DiceMadness)
        {
            Token = EventEmblems.Die(5, Paints.Purple, SKColors.White, -10),
        },
        LuckySeven = new(
            LUCKY_SEVEN_COLLECTION, LocKey.EVENT_NAME_LUCKY_SEVEN, Paints.Green, EventEmblems.Seven,
            (Emblems.Horseshoe, EventEmblems.Die(4, SKColors.White, Paints.Pine, 10)), EventScenery.LuckySeven),
        DoubleBlast = new(
            DOUBLE_BLAST_COLLECTION, LocKey.EVENT_NAME_DOUBLE_BLAST, Paints.Blue, EventEmblems.Blast,
            (EventEmblems.Die(6, Paints.Pink, SKColors.White, -14), EventEmblems.Die(6, Paints.Pink, SKColors.White, 14)),
            EventScenery.DoubleBlast)
        {
            Token = EventEmblems.Die(4, Paints.Blue, SKColors.White, 10),
        },
        HotBoard = new(
            HOT_BOARD, LocKey.HOT_BOARD, Theme.Terracotta, EventEmblems.BurningBoard, (Emblems.Chili, EventEmblems.Flame),
            EventScenery.HotBoard),
        Blitz = new(
            BLITZ_GAME, LocKey.EVENT_NAME_BLITZ, Paints.Blue, OwnRoomScenery.Stopwatch, (Things.Hourglass, Emblems.Espresso),
            OwnRoomScenery.Blitz),
        Vip = new(
            VIP_MIRVENS, LocKey.VIP_GAME_ROOM, Paints.Wine, OwnRoomScenery.CrownOnCushion, (Emblems.Throne, Wares.Chest),
            OwnRoomScenery.Vip),
        Hypergammon = new(
            HYPERGAMMON, LocKey.EVENT_NAME_HYPERGAMMON, Paints.Teal, OwnRoomScenery.ThreeCheckers,
            (Emblems.Flag, EventEmblems.Die(3, SKColors.White, Paints.Navy, 12)), OwnRoomScenery.Hypergammon),
        Advent = new(
            ADVENT_CALENDAR, LocKey.ADVENT_HEADLINE, Theme.Aegean, OwnRoomScenery.WinterDoor, (Emblems.Fir, Things.Gift),
            OwnRoomScenery.Advent),
        BoardBrawl = new(
            BOARD_BRAWL, LocKey.EVENT_NAME_BOARD_BRAWL, Theme.Aegean, EventEmblems.Brawl,
            (EventEmblems.Checker(Paints.Cream), EventEmblems.Checker(Paints.Clay)), EventScenery.BoardBrawl),
        PeaceAndRoll = new(
            PEACE_AND_ROLL, LocKey.EVENT_NAME_PEACE_AND_ROLL, Theme.Sea, EventEmblems.Peace, (Emblems.MintTea, Emblems.Tortoise),
            EventScenery.PeaceAndRoll);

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
            canvas.Glow(0, -104, 170, SKColors.White.Alpha(0.6f));
            Company.Left.Paint(canvas, -112, -66, 124);
            Company.Right.Paint(canvas, 112, -62, 112);
            Emblem.Paint(canvas, 0, -96, 212);
        },
    };
}
