/*
 * Lets a tester choose the starting position of games on the device, and turns the choice into a
 * preset for the player's colour.
 */
using Board;
using Externals;

namespace Game;

public sealed partial class DebugConsoleProjectOptions
{
    /// <summary>
    /// Usual stays first, because an unset DeviceGameBoard has the value zero.
    /// </summary>
    public enum BoardPresets { Usual, BearOffBoth, BearOffOpponent, BearOffPlayer, Hypergammon }

    /// <summary>From where the games on the device begin, but for the first lesson.</summary>
    [Option("Core Game")] public BoardPresets DeviceGameBoard { get; set; }

    /// <summary>None for the usual position.</summary>
    public BoardPreset? DeviceGameBoardFor(CheckerColor playersColor)
    {
        // A new enum member needs an arm here, or it falls through to null like Usual. For a white
        // player the board, home and bar sets are all swapped into a new object, leaving the
        // shared preset unchanged.
        var preset = DeviceGameBoard switch
        {
            BoardPresets.BearOffBoth => PresetGames.BearOffBoth,
            BoardPresets.BearOffOpponent => PresetGames.BearOffOpponent,
            BoardPresets.BearOffPlayer => PresetGames.BearOffPlayer,
            BoardPresets.Hypergammon => PresetGames.Hypergammon,
            _ => null,
        };
        // The presets give the player black.
        return preset is null || playersColor == CheckerColor.Black ? preset : new BoardPreset
        {
            WhiteBoardCheckers = preset.BlackBoardCheckers, BlackBoardCheckers = preset.WhiteBoardCheckers,
            WhiteHomeCheckers = preset.BlackHomeCheckers, BlackHomeCheckers = preset.WhiteHomeCheckers,
            WhiteBarCheckers = preset.BlackBarCheckers, BlackBarCheckers = preset.WhiteBarCheckers,
        };
    }
}
