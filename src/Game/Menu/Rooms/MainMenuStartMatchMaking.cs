namespace Game;

/// <summary>Remembers, from the table to the menu, that the player wants the next opponent at once.</summary>
public sealed class MainMenuStartMatchMaking
{
    public bool ShouldStartMatchMaking { get; private set; }

    public MatchData? MatchData { get; private set; }

    public void RequestMatchMaking(MatchData matchData) => (ShouldStartMatchMaking, MatchData) = (true, matchData);

    public void Clear() => (ShouldStartMatchMaking, MatchData) = (false, null);
}
