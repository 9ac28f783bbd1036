/*
 * Turns the counts and the win history of a profile into label texts. Show does it all in one
 * pass, and Mark supplies each colored letter of the history.
 */
using DataMainServer.User;
using Engine;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>How a player's games have gone.</summary>
public sealed partial class ProfileStatistics : Component
{
    /// <summary>
    /// Taken from the front of the history before the order is reversed, so the newest six remain
    /// when there are more.
    /// </summary>
    private const int ResultsShown = 6;

    public required Label WinRatioText { get; init; }

    public required Label TotalGamesText { get; init; }

    public required Label GammonWinsText { get; init; }

    public required Label BackgammonWinsText { get; init; }

    /// <summary>Reads markup.</summary>
    public required Label WinsAndLossesText { get; init; }

    public required SKColor WinColor { get; init; }

    public required SKColor LoseColor { get; init; }

    public void Show(GetProfileInfoRes profile)
    {
        int games = profile.GameWinCount + profile.GameLoseCount;
        // With no games the ratio is 0 rather than a division by zero. The 100.0 keeps the
        // division from being done in integers: 3 wins in 8 games give 37.5.
        WinRatioText.Text = Percentage.Of(games == 0 ? 0 : 100.0 * profile.GameWinCount / games, "0.00");
        TotalGamesText.Text = $"{games}";
        GammonWinsText.Text = $"{profile.GameWinCount_Gammon}";
        BackgammonWinsText.Text = $"{profile.GameWinCount_Backgammon}";
        // The newest comes first in the record, and stands last and largest here.
        WinsAndLossesText.Text = profile.GameWinHistory is { Count: > 0 } history
            ? string.Join("  ", history.Take(ResultsShown)
                .Select((won, age) => age == 0 ? $"<size=37>{Mark(won)}</size>" : Mark(won)).Reverse())
            : "-";
    }

    /// <summary>
    /// Writes the color as red, green, blue, alpha in two hex digits each, so an opaque 255, 128, 0
    /// becomes #FF8000FF. Alpha comes last here, unlike in SKColor's own text form.
    /// </summary>
    private string Mark(bool isWon)
    {
        var (color, letter) = isWon ? (WinColor, LocText.MATCH_HISTORY_WIN_LETTER) : (LoseColor, LocText.MATCH_HISTORY_LOSS_LETTER);
        return $"<color=#{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}>{letter}</color>";
    }
}
