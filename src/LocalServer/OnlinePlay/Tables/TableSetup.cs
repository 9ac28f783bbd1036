using Board;
using DataGameServer;
using WireRecords;
using BoardPreset = Board.BoardPreset;

namespace LocalServer;

/// <summary>
/// A game that doesn't begin by chance, for developers and tests. It is told from the side of the first player: the one who searched
/// first, or was named first.
/// </summary>
public sealed record TableSetup
{
    /// <summary>The first player's checkers are the black ones. Without it, the mode's own position.</summary>
    public BoardPreset? Position { get; init; }

    /// <summary>
    /// The opening throw, the first player's die first, and then roll after roll. When they are used up, chance takes over.
    /// </summary>
    public int[] Dice { get; init; } = [];

    public int FirstPlayersSeat { get; init; }

    /// <summary>An opponent played here never doubles, takes every double and rematch, and says nothing; no resident drops in.</summary>
    public bool IsOpponentObliging { get; init; }

    /// <summary>Reads the position that a developer's search carries.</summary>
    /// <exception cref="Refusal">It can't be read, or can't stand on a board.</exception>
    public static TableSetup FromPreset(string base64)
    {
        DataGameServer.BoardPreset sent;
        try
        {
            sent = Records.Read<DataGameServer.BoardPreset>(Convert.FromBase64String(base64));
        }
        catch (Exception e) when (e is FormatException or TProtocolException)
        {
            throw new Refusal("The preset can't be read");
        }
        var (black, white) = (sent.Seat0!, sent.Seat1!);
        var position = new BoardPreset
        {
            BlackBoardCheckers = ToSetup(black), BlackBarCheckers = black.BarCheckers, BlackHomeCheckers = black.HomeCheckers,
            WhiteBoardCheckers = ToSetup(white), WhiteBarCheckers = white.BarCheckers, WhiteHomeCheckers = white.HomeCheckers,
        };
        return TableBoard.IsPossible(position) ? new TableSetup { Position = position } : throw new Refusal("The preset is impossible");

        static SetupElement[] ToSetup(BoardPresetPerSeat seat) =>
            [.. seat.CheckersPerPosition!.Select(on => new SetupElement(on.Key, on.Value))];
    }
}
