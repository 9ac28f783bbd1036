/*
 * Holds one drawn picture per quest type and hands it out through GetIcon. The pictures are
 * composed from shared pieces such as checkers, dice, a wreath and people, which the small factory
 * methods below make from colours or pips. Within a picture the order of the calls is the order of
 * the layers, so later shapes cover earlier ones.
 */
using DataMainServer.Quests;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A picture for each kind of quest, put together from the things of the table.</summary>
public static class QuestIcons
{
    /// <summary>
    /// Static fields are set from top to bottom, and Pair takes Four and Six while Icons is being
    /// filled. These pieces must therefore stay above Icons, or the dice would be null.
    /// </summary>
    private static readonly Thing
        LightChecker = Checker(SKColors.White, Theme.Sea), DarkChecker = Checker(Theme.Aegean.Tint(0.12f), SKColors.White),
        Four = Die(20, 19, 44, 19, 20, 43, 44, 43), Six = Die(21, 17, 43, 17, 21, 31, 43, 31, 21, 45, 43, 45),
        Wreath = Thing.Sunlit(static pen => pen.Both(static half =>
        {
            half.Line("M30 59 Q4 52 9 18", 2, Paints.Lime);
            // Five steps of 26 degrees along the stem. The path holds two leaves that meet at 38,
            // 56, so each step adds a pair.
            foreach (float degrees in (float[])[22, 48, 74, 100, 126])
                half.Turned(degrees, static leaf => leaf.Flat("M38 56 Q31 46 22 52 Q29 58 38 56 Q31 66 22 61 Q29 55 38 56 Z", Paints.Lime));
        })),
        Friend = Person(Theme.Terracotta, Paints.Cocoa), OtherFriend = Person(Theme.Lemon, Paints.Brown);

    /// <summary>
    /// The indexer form lets a repeated key replace the earlier picture without an error, so look
    /// for an existing entry before adding one.
    /// </summary>
    private static readonly Dictionary<QuestType, Thing> Icons = new()
    {
        [QuestType.WIN_GAMES] = new(static pen => pen.Put(Wreath, 32, 31, 62).Star(32, 30, 17, 9, Theme.Lemon)),
        [QuestType.HIT_CHECKERS] = new(static pen => pen
            .Rays(34, 30, 32, 17, 10, Theme.Lemon).Put(DarkChecker, 45, 19, 31).Put(LightChecker, 21, 43, 38)),
        [QuestType.OFFER_DOUBLES] = new(static pen => pen.Turned(-8, static cube => cube
            .Box(8, 11, 48, 48, Theme.TerracottaDeep, 11).Box(8, 6, 48, 48, Theme.Terracotta, 11)
            .Line("M23 23 C23 12 41 12 41 24 C41 31 27 36 23 43 H42", 5.5f, SKColors.White))),
        [QuestType.ROLL_DOUBLE] = Pair(Four),
        [QuestType.USE_EMOTICONS] = Thing.Sunlit(static pen => pen
            .Flat("M14 46 L8 60 L27 53 Z", Theme.Lemon).Disc(32, 30, 26, Theme.Lemon).Dots(3.2f, Theme.Ink, 23, 24, 41, 24)
            .Flat("M19 34 H45 A13 12 0 0 1 19 34 Z", Theme.Ink).Oval(32, 42.5f, 6, 3, Theme.Terracotta)),
        [QuestType.BLOCK_OPPONENT] = new(static pen =>
        {
            pen.Put(DarkChecker, 32, 13, 24);
            // Three columns of two light checkers, a closed wall below the dark one. The columns
            // stand 21 apart and the checkers are 23 in size, so they overlap slightly and leave
            // no gap.
            foreach (int x in (int[])[11, 32, 53]) pen.Put(LightChecker, x, 33, 23).Put(LightChecker, x, 52, 23);
        }),
        [QuestType.PLAY_GAMES] = Thing.Sunlit(static pen => pen
            .Box(2, 9, 60, 46, Paints.Tan, 5).Box(6, 13, 52, 38, Paints.Cream).Box(30, 12, 4, 40, Paints.Tan, 0)
            .Both(static half => half
                .Flat("M6 13 h8 l-4 16 Z M22 13 h8 l-4 16 Z M14 51 h8 l-4 -16 Z", Theme.Sea)
                .Flat("M14 13 h8 l-4 16 Z M6 51 h8 l-4 -16 Z M22 51 h8 l-4 -16 Z", Theme.Terracotta))
            .Dots(3.8f, SKColors.White, 10, 47, 10, 40, 46, 17).Dots(3.8f, Theme.Aegean, 54, 47, 54, 40, 18, 17)),
        [QuestType.WIN_GAMES_GAMMON] = new(static pen => pen
            .Put(Wreath, 32, 31, 62).Star(24, 25, 12, 6.5f, Theme.Lemon).Star(40, 34, 12, 6.5f, Theme.Lemon)),
        [QuestType.WIN_GAMES_BACKGAMMON] = new(static pen => pen.Put(Wreath, 32, 31, 62).Put(Things.Crown, 32, 27, 38)),
        [QuestType.WIN_WITHOUT_GETTING_HIT] = new(static pen => pen
            .Part("M32 3 Q44 11 58 11 Q60 47 32 62 Q4 47 6 11 Q20 11 32 3 Z", Theme.Terracotta).Put(LightChecker, 32, 30, 35)),
        [QuestType.ROLL_66] = Pair(Six),
        [QuestType.PLAY_ARENA_GAME] = Things.Helmet,
        [QuestType.PLAY_TOURNAMENT_GAME] = Things.Amphora,
        [QuestType.PLAY_WITH_A_FRIEND] = new(static pen => pen.Put(OtherFriend, 44, 30, 44).Put(Friend, 22, 36, 48)),
        [QuestType.WIN_WITHOUT_HITTING] = Emblems.Dove,
        [QuestType.INVITE_FRIEND_TO_INSTALL] = new(static pen => pen
            .Put(Friend, 27, 31, 56).Disc(50, 47, 12, Theme.Lemon).Line("M50 41 V53 M44 47 H56", 3.6f, Theme.Ink)),
    };

    /// <summary>A kind that a newer server deals gets the compass.</summary>
    public static Thing GetIcon(QuestType questType) => Icons.GetValueOrDefault(questType, Things.Compass);

    /// <summary>
    /// The darker disc lies 4 lower than the face, and the strip that shows beneath it becomes the
    /// checker's thickness.
    /// </summary>
    private static Thing Checker(SKColor face, SKColor inlay) =>
        Thing.Sunlit(pen => pen.Disc(32, 35, 28, face.Shade(0.3f)).Disc(32, 31, 28, face).Ring(32, 31, 18, 4.5f, inlay));

    /// <summary>
    /// Pips are pairs of x and y, so their number must be even: eight values make the four, twelve
    /// the six. The tinted box below the white one shows as the die's lower edge.
    /// </summary>
    private static Thing Die(params float[] pips) =>
        new(pen => pen.Box(7, 11, 50, 49, Theme.Well.Tint(-0.2f), 11).Box(7, 6, 50, 49, SKColors.White, 11).Dots(5, Theme.Aegean, pips));

    /// <summary>
    /// Puts the same die twice, the back one first so that the slightly larger front one overlaps
    /// it. They lean in opposite directions, by 14 and -12 degrees.
    /// </summary>
    private static Thing Pair(Thing die) => new(pen => pen
        .Small(44, 22, 0.62f, back => back.Turned(14, turned => turned.Put(die, 32, 32, 64)))
        .Small(21, 42, 0.66f, front => front.Turned(-12, turned => turned.Put(die, 32, 32, 64))));

    /// <summary>
    /// The order makes the head: the disc of hair comes first, the smaller and lower face leaves a
    /// rim of it, and the fringe then goes over the forehead.
    /// </summary>
    private static Thing Person(SKColor shirt, SKColor hair) => Thing.Sunlit(pen => pen
        .Flat("M9 60 Q9 39 32 39 Q55 39 55 60 Z", shirt).Disc(32, 20, 16, hair).Disc(32, 25, 13.5f, Paints.Sand)
        .Flat("M18 22 Q20 9 33 9 Q45 10 46 22 Q38 20 34 15 Q28 21 18 22 Z", hair).Dots(1.6f, Theme.Ink, 27, 25, 37, 25)
        .Line("M28 31 Q32 34.5 36 31", 1.6f, Theme.Ink));
}
