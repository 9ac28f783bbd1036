/*
 * Builds one bet room: an arch that holds the group's board, a pile of coins and the club clash
 * points, with the button component beside it on the same object. The group chooses the board and
 * the bet chooses the height of the pile. The pile is painted by CoinStacks, stack by stack and
 * coin by coin from the bottom up.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class BetRoomButton
{
    /// <summary>
    /// Group and bet numbers start at zero, so they run from 0 to 4 and from 0 to 2.
    /// </summary>
    public const int Groups = 5, RoomsOfGroup = 3;

    /// <summary>Of its template, for screens that show a room outside the menu's pages.</summary>
    public static string PathOf(int groupId, int betId) => $"MenuBetRoomsUI/BetRoom{betId + 1}_Page{groupId}";

    public static ScreenObject Build(int groupId, int betId)
    {
        // The bet counts from zero but the pile from one, hence the plus one: bet 0 asks for a
        // count of 1 and gets a single stack.
        var arch = new RoomArch(groupId, betId,
            new ScreenObject("Board") { Place = (At.Bottom, 2, -2, 178, 110), Components = [new RoomBoard { GroupId = groupId }] },
            new ScreenObject("Pile") { Place = (At.Bottom, 0, -5, RoomArch.Width + 8, 70), Components = [new CoinStacks(betId + 1)] },
            ClubClashRoomPointsView.Build());
        var room = new ScreenObject($"BetRoom{betId + 1}_Page{groupId}")
        {
            Place = (At.Center, 0, 0, RoomArch.Width, RoomArch.Height),
            Components = [arch, new BetRoomButton { GroupId = groupId, BetId = betId, Arch = arch }],
        };
        // The tutorial points at one room only, the first of the first group.
        if (groupId == 0 && betId == 0) TutorialFilterTag.Put(arch, TutorialTags.BET_ROOM_BUTTON_0_0_TAG);
        return room;
    }

    /// <summary>The three rooms of a group share their board: what lies beside it tells them apart.</summary>
    private sealed class CoinStacks(int count) : Graphic
    {
        private const float Wide = 24, Thick = 4.6f, Deep = 9;

        /// <summary>From back to front: how far from the right edge, how far up, how many coins, and with which room it comes.</summary>
        private static readonly (float X, float Y, int Coins, int From)[] Stacks = [(27, 4, 11, 3), (41, 0, 6, 2), (14, 0, 3, 1)];

        protected override object? Likeness => count;

        protected override float Overhang => 8;

        protected override void Paint(SKCanvas canvas, SKSize size)
        {
            // A stack joins from its own room onwards: count 1 shows 3 coins, count 2 shows 9,
            // count 3 all 20. The filter keeps the order of the list, so the front stacks still
            // cover the back one.
            foreach (var (x, y, coins, _) in Stacks.Where(stack => stack.From <= count))
            {
                // The stack's x is measured from the right edge to its centre, so half a coin's
                // width comes off to get the left side. This oval is the foot of the lowest coin.
                var face = Shape.Box(size.Width - x - (Wide / 2), size.Height - y - Deep, Wide, Deep);
                using (var foot = Shape.Oval(face)) canvas.Drop(foot, 1.5f, 2, Theme.Shadow.Alpha(0.5f));
                // The remainder runs 0, 1, 2 and begins again, so coins shift by -1, 0 and 1 in
                // turn and the stack looks laid by hand. Each rises by one thickness: the eleventh
                // stands 46 above the first.
                for (int i = 0; i < coins; i++) PaintCoin(canvas, face.Move((i * 7 % 3) - 1, -i * Thick));
            }
        }

        private static void PaintCoin(SKCanvas canvas, SKRect foot)
        {
            // The side reaches from the foot up by one thickness and has half ovals as ends, which
            // makes it the body of a short cylinder. The lit face is then laid over its upper end.
            using var edge = new SKRoundRect(foot with { Top = foot.Top - Thick }, Wide / 2, Deep / 2);
            using var side = Shape.Build(path => path.AddRoundRect(edge));
            canvas.Lit(side, Theme.LemonDeep.Tint(0.12f), foot.MidX);
            using var top = Shape.Oval(foot.Move(0, -Thick));
            canvas.Fill(top, Theme.Lemon.Tint(0.35f), Theme.Lemon);
            // Drawn in by 5 and 2.2 on each side, the ring measures 14 by 4.6 within the face of
            // 24 by 9.
            using var stamp = Shape.Oval(SKRect.Inflate(foot.Move(0, -Thick), -5, -2.2f));
            canvas.Line(stamp, 1, Theme.LemonDeep.Alpha(0.7f));
        }
    }
}
