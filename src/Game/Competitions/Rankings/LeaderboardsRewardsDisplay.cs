/*
 * Shows the prizes of a leaderboard: one line for each of the first three places, with medal and
 * trophy, and two for ranges of places. Build creates the scene objects once, with Line making the
 * five prize lines. Show then writes a board's amounts, ranges and trophies into them and fades
 * the group in, or fades it out for a board without prizes. The podium picture and the note on
 * what counts lie outside that group and stay visible. In a tall dialog the three best stand side
 * by side and the ranges are left out.
 */
using System.Numerics;
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>What the best of a board get. Beside a board without prizes stands the podium alone.</summary>
public sealed class LeaderboardsRewardsDisplay : Component
{
    /// <summary>
    /// Splits the lines: indexes 0 to 2 are single places, and from 3 on they are ranges.
    /// </summary>
    private const int Podium = 3;
    private const float FadeSeconds = 0.2f, LineHeight = 52, TallWidth = 178;

    /// <summary>
    /// One per line, in the order places 1 to 3 and then the two ranges. Show lists its amounts in
    /// the same order, and Line takes them by index.
    /// </summary>
    private readonly Price[] coins = [new(), new(), new(), new(), new()];
    private readonly Label[] ranges = [Writing.Line("", Theme.Body, At.Center), Writing.Line("", Theme.Body, At.Center)];
    private readonly TrophyRenderSingleFrameUI[] trophies = [new(), new(), new()];
    /// <summary>
    /// Starts at 0, so the empty lines stay invisible until Show gets its first rewards.
    /// </summary>
    private readonly GroupAlpha group = new() { Alpha = 0 };

    /// <summary>
    /// Returns the scene object to be placed and gives the component through the parameter, so that
    /// the boards can call Show on it.
    /// </summary>
    public static ScreenObject Build(out LeaderboardsRewardsDisplay display)
    {
        display = new LeaderboardsRewardsDisplay();
        return new ScreenObject("Rewards")
        {
            Components = [display],
            Children =
            [
                new ScreenObject("Niche") { Place = (At.Top, 0, 0, 220, 126), Components = [new Niche()] }.NotInTallDialog(),
                new ScreenObject("Podium") { Place = (At.Top, 0, -22, 100, 100), Components = [new ThingGraphic { Thing = BandTile.Podium }] }.NotInTallDialog(),
                new ScreenObject("WhatCounts")
                {
                    Place = (At.Top, 0, -132, 228, 76),
                    Components =
                    [
                        new Label { Text = LocText.LEADERBOARD_WHAT_COUNTS, Style = Theme.Note, Alignment = At.Center, MaxLines = 4, BestFit = true, SmallestSize = 12 },
                    ],
                }.InTallDialog(static place => place.Place(At.Top, 0, 44, TallSheet.Width - 64, 42)),
                new ScreenObject("Prizes")
                {
                    Fill = new(0, 212, 0, 0),
                    Components = [display.group],
                    Children =
                    [
                        new ScreenObject("Heading") { Place = (At.Top, 0, 0, 220, 40), Components = [Writing.Line(LocText.LEADERBOARD_REWARDS, Theme.Name, At.Center)] }.NotInTallDialog(),
                        .. Enumerable.Range(0, display.coins.Length).Select(display.Line),
                    ],
                }.InTallDialog(static place => place.Stretch()),
            ],
        };
    }

    /// <param name="rewards">Null hides them.</param>
    public void Show(LeaderboardRewards? rewards)
    {
        // A fade may still be running after a quick change of boards. Left alive, it would pull
        // the same alpha the other way.
        Tweens.Kill(group);
        group.FadeTo(rewards is null ? 0 : 1, FadeSeconds).Ease(rewards is null ? Ease.InSine : Ease.OutSine);
        // Leaves before anything is written, so the former prizes keep their figures while they
        // fade out.
        if (rewards is null) return;
        long[] amounts = [rewards.CoinsForRank1, rewards.CoinsForRank2, rewards.CoinsForRank3, rewards.CoinsForRange1, rewards.CoinsForRange2];
        // The parent of a price is its whole "Prize" line, so an amount of 0 hides the medal,
        // range and trophy along with the coins.
        foreach (var (price, amount) in coins.Zip(amounts))
            (price.Amount, price.SceneObject.Parent!.Active) = (CoinFormats.ComaSeparated(amount), amount > 0);
        (ranges[0].Text, ranges[1].Text) = ($"{rewards.Range1Start}-{rewards.Range1End}", $"{rewards.Range2Start}-{rewards.Range2End}");
        foreach (var (trophy, id) in trophies.Zip([rewards.TrophyIdForRank1, rewards.TrophyIdForRank2, rewards.TrophyIdForRank3]))
        {
            // Written on each call, because the next board may lack a trophy that the last one
            // had. A null or empty id hides it and is not passed to SetTrophy.
            trophy.SceneObject.Active = !string.IsNullOrEmpty(id);
            if (trophy.SceneObject.Active) trophy.SetTrophy(id);
        }
    }

    /// <summary>
    /// Lines stand 52 apart from y 44: 44, 96, 148, 200, 252. Index 3 takes ranges[0] and index 4
    /// ranges[1]. In a tall dialog the first three move to x 0, 178 and 356. The ranges are scaled
    /// to zero and not deactivated, since Show sets Active on this same object and would bring them
    /// back.
    /// </summary>
    private ScreenObject Line(int index) => new ScreenObject("Prize")
    {
        Box = (0, 44 + (index * LineHeight), 220, LineHeight),
        Components = [new ReadingOrder()],
        Children =
        [
            new ScreenObject("Coins") { Place = (At.Left, 62, 0, 110, 30), Components = [coins[index]] },
            .. index >= Podium ? (SceneObject[])[new ScreenObject("Range") { Place = (At.Left, 0, 0, 56, 30), Components = [ranges[index - Podium]] }] :
            [
                new ScreenObject("Rank") { Place = (At.Left, 6, 0, 44, 44), Components = [new Medal { Place = index + 1 }] },
                new ScreenObject("Trophy") { Place = (At.Right, 0, 0, 48, 48), Active = false, Components = [trophies[index]] }.NotInTallDialog(),
            ],
        ],
    }.InTallDialog(place =>
    {
        // The best three, side by side below the list.
        if (index < Podium) place.Box(index * TallWidth, 0, TallWidth, LineHeight);
        else place.LocalScale = Vector3.Zero;
    });
}
