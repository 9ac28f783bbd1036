using Engine;

namespace Game;

/// <summary>Remembers, from the table to the menu, that the player wants the next opponent at once.</summary>
public sealed class MainMenuStartMatchMaking(IAPStore store) : IInitializable
{
    public bool ShouldStartMatchMaking { get; private set; }

    public MatchData? MatchData { get; private set; }

    /// <summary>Who has bought something wants to see it first.</summary>
    public void Initialize() => store.OnPurchaseSuccess += (_, _) => Clear();

    public void RequestMatchMaking(MatchData matchData) => (ShouldStartMatchMaking, MatchData) = (true, matchData);

    public void Clear() => (ShouldStartMatchMaking, MatchData) = (false, null);
}
