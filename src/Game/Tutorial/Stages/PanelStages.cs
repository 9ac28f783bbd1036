/*
 * Waits for the tournament or arena panel to load, or for the tournament panel to close. Waits for
 * loading give up through WaitingForElementStage when the panel stays away; the wait for closing
 * has no time limit.
 */
using Engine;

namespace Game;

/// <summary>A panel that fails to load closes, and the tour then ends.</summary>
public abstract class WaitForPanelToLoad<TPanel> : WaitingForElementStage where TPanel : LadderPanel
{
    [Inject] private readonly TPanel panel = null!;

    protected override bool IsDone => panel.IsLoaded;

    protected override bool IsThere => panel.Exists() && panel.IsActive;
}

public sealed class TutorialStage_WaitForTournamentPanelToLoad : WaitForPanelToLoad<TournamentPanel>;

public sealed class TutorialStage_WaitForArenaPanelToLoad : WaitForPanelToLoad<ArenaPanel>;

public sealed class TutorialStage_WaitForTournamentPanelClosed : WaitingStage
{
    [Inject] private readonly TournamentPanel panel = null!;

    protected override bool IsDone => !panel.IsActive;
}
