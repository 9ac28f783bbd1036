/*
 * Paints three films of play on the board, each frame worked out from the time alone. Each begins
 * with Table, after which positions are in the units of BoardPlan, and then adds standing
 * checkers, tray, dice and moving pieces. ComeOff flies a checker and drops it from view on
 * landing, while Tray paints those already in; the two don't know of each other, so their timings
 * must be kept in step by hand.
 */
using Engine;
using Externals;
using SkiaSharp;
using static Game.BoardPlan;

namespace Game;

/// <summary>Three rules of the game in six seconds each, without a word.</summary>
internal static class LessonFilms
{
    private static readonly SKPoint Plate = new(LeftField + (3 * Pitch), Middle), Hand = new(RightField + (3 * Pitch), Middle);

    /// <summary>The cube goes to and fro, and the stake grows with it.</summary>
    public static void Cube(SKCanvas canvas, float time)
    {
        canvas.Table(time);
        canvas.Checkers(CheckerSkin.Pearl, (0, 1), (11, 3), (16, 3), (18, 4), (19, 2), (20, 2));
        canvas.Checkers(CheckerSkin.Aegean, (23, 2), (12, 3), (7, 3), (5, 4), (4, 3));

        SKPoint rest = new(TrayMiddle, Middle), theirs = new(TrayMiddle, Middle - CubeStep), ours = new(TrayMiddle, Middle + CubeStep);
        bool isSecond = time > 2.7f;
        // The second doubling replays the first, 2.2 s later. At the switch at 2.7 s the first
        // drop has been over since 2.5, and turn falls back to 0.5, just before the lift at 0.6.
        float turn = isSecond ? time - 2.2f : time, lift = turn.Phase(0.6f, 0.6f), drop = turn.Phase(2, 0.5f);
        // Doubles halfway through the lift, at 0.9 s, when the sparks start: 1 becomes 2, and in
        // the second round 2 becomes 4. Across the switch it stays 2.
        int stake = (isSecond ? 2 : 1) * (lift > 0.5f ? 2 : 1);
        // The first round goes from rest to the hand to theirs, the second from theirs to the hand
        // to ours, so the cube doesn't jump at the switch.
        var at = drop > 0 ? FilmSet.Arc(Hand, isSecond ? ours : theirs, drop, 40) : FilmSet.Arc(isSecond ? theirs : rest, Hand, lift, 60);
        Prize(canvas, Things.Coin, stake, $"×{stake}", time.Pop(0.2f) * (1 + (0.12f * MathF.Sin(lift * MathF.PI))));
        canvas.Sparks(Plate, turn, 0.9f, 260);
        // A doubling cube shows 64 until the first double, hence the exception for a stake of 1.
        // It grows to 2.7 in the hand, returns to 1, and ends its full turn upright.
        canvas.Cube(stake == 1 ? 64 : stake, at, 1 + (1.7f * (lift - drop)), 360 * lift);
    }

    /// <summary>The last checkers come off while the other tray is still empty.</summary>
    public static void Gammon(SKCanvas canvas, float time)
    {
        canvas.Table(time);
        canvas.Checkers(CheckerSkin.Aegean, (0, 2), (2, 3), (3, 3), (4, 3), (5, 2), (8, 2));
        // Rises from 11 to 15 at 1.3, 1.7, 2.1 and 2.5 s, when the four flights below land: they
        // start at 0.8 s, 0.4 apart, and take 0.5. The clamp holds it at 11 before that and at 15
        // after.
        Tray(canvas, 11 + Math.Clamp((int)((time - 0.9f) / 0.4f), 0, 4));
        Dice(canvas, time, 0.1f, 2, 2);
        for (int i = 0; i < 4; i++) ComeOff(canvas, time, 0.8f + (0.4f * i), Seat(22, 3 - i), 11 + i);

        float shown = time.Phase(2.7f, 0.3f);
        using var empty = Shape.Round(Shape.Box(TrayLeft, Top, BoardPlan.Tray, TrayHeight).Grow(5), 12);
        canvas.Line(empty, 7 + (2 * MathF.Sin(time * 8)), Theme.Lemon.Alpha(shown));
        canvas.Write("0", TrayMiddle, Top + (TrayHeight / 2), Theme.Round(64, SKColors.White.Alpha(shown)));
        // The stake stays the same: a gammon brings half as much experience again.
        Prize(canvas, Things.Star, 1, time > 4 ? "+50%" : "", time.Pop(3.2f) * (1 + (0.15f * MathF.Sin(time.Phase(3.8f, 0.4f) * MathF.PI))));
        canvas.Sparks(Plate, time, 4, 260);
    }

    /// <summary>Each die takes a checker from its point.</summary>
    public static void BearingOff(SKCanvas canvas, float time)
    {
        const float Turn = 1.45f;
        canvas.Table(time);
        canvas.Checkers(CheckerSkin.Aegean, (0, 2), (1, 3), (3, 2));
        int roll = Math.Min(2, (int)(time / Turn)), off = 0;
        for (int pips = 6; pips >= 1; pips--)
        {
            // The whole-number division pairs the pips by roll: 6 and 5 start at 0.6 and 0.9 s, 4
            // and 3 at 2.05 and 2.35, 2 and 1 at 3.5 and 3.8. The ComeOff loop below works out the
            // same times with i = 6 - pips.
            float start = ((6 - pips) / 2 * Turn) + 0.6f + (pips % 2 * 0.3f);
            bool isMeant = (6 - pips) / 2 == roll;
            canvas.Medallion(new(X(24 - pips), Bottom - 104), isMeant ? 56 : 42);
            canvas.Write($"{pips}", X(24 - pips), Bottom - 104, Theme.Round(isMeant ? 32 : 22, isMeant ? Theme.Terracotta : Theme.InkSoft));
            // Half a second is the length of a flight in ComeOff, so a checker is counted for the
            // tray just as it vanishes from the air.
            if (time > start + 0.5f) off++;
        }
        Tray(canvas, 9 + off);
        // The three rolls show 6 and 5, 4 and 3, then 2 and 1.
        Dice(canvas, time, roll * Turn, 6 - (2 * roll), 5 - (2 * roll));
        for (int i = 0; i < 6; i++) ComeOff(canvas, time, (i / 2 * Turn) + 0.6f + (i % 2 * 0.3f), Seat(18 + i, 0), 9 + i);
        canvas.Medallion(Plate, 280 * time.Pop(4.4f));
        canvas.Thing(Things.Crown, Plate, 170 * time.Pop(4.5f));
        canvas.Sparks(Plate, time, 4.5f, 260);
    }

    private static void Prize(SKCanvas canvas, Thing thing, int count, string note, float scale)
    {
        if (scale <= 0) return;
        canvas.Save();
        canvas.Translate(Plate);
        canvas.Scale(scale);
        canvas.Medallion(default, 290);
        // Centres the row on the plate: four things stand at -54, -18, 18 and 54, a single one at
        // 0.
        for (int i = 0; i < count; i++) canvas.Thing(thing, new((i - ((count - 1) / 2f)) * 36, -38), 92);
        canvas.Write(note, 0, 58, Theme.Round(64));
        canvas.Restore();
    }

    private static void Dice(SKCanvas canvas, float time, float from, int first, int second)
    {
        // The dice slide in from the left and spin as left goes to 0, which leaves them tilted by
        // -8 and 11 degrees.
        float rolled = time.Phase(from, 0.5f, Ease.OutCubic), left = 1 - rolled;
        canvas.Die(first, Hand + new SKPoint(-52 - (240 * left), 0), 1.4f * time.Pop(from), -8 - (400 * left));
        canvas.Die(second, Hand + new SKPoint(52 - (300 * left), 6), 1.4f * time.Pop(from), 11 - (520 * left));
    }

    /// <summary>
    /// Before from, the checker waits on its seat; in flight it swells to 1.35 at the middle. Once
    /// landed it isn't painted, as Tray then shows it in its slot.
    /// </summary>
    private static void ComeOff(SKCanvas canvas, float time, float from, SKPoint seat, int slot)
    {
        float flown = time.Phase(from, 0.5f);
        var at = FilmSet.Arc(seat, new(TrayMiddle, Slot(slot).MidY), flown, 110);
        if (flown < 1) canvas.Checker(CheckerSkin.Pearl, at, 1 + (0.35f * MathF.Sin(flown * MathF.PI)));
    }

    private static void Tray(SKCanvas canvas, int checkers)
    {
        for (int i = 0; i < checkers; i++)
        {
            using var edge = Shape.Round(Slot(i), 4);
            canvas.Fill(edge, CheckerSkin.Pearl.Face, CheckerSkin.Pearl.Edge);
        }
    }

    /// <summary>
    /// Slots stack upwards from the bottom, 11.4 apart and 10.4 high, which leaves a gap of 1
    /// between checkers.
    /// </summary>
    private static SKRect Slot(int index) => Shape.Box(TrayMiddle - CheckerRadius, Bottom - 13 - (index * 11.4f), 2 * CheckerRadius, 10.4f);
}
