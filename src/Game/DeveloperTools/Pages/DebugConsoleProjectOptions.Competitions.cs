using Externals;

namespace Game;

/// <summary>The tournament, quests and timed events.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    [Option("Tournament")] public int TournamentRank { get; set; } = 1;

    [Option("Tournament")]
    public void SetTournamentRank() => Ask(
        Server.RankedTournamentService.DEBUG_SetStage(new() { RankNumber = TournamentRank }),
        "DEBUG SetTournamentRankAndPoints success.", "DEBUG SetTournamentRankAndPoints failed..");
}
