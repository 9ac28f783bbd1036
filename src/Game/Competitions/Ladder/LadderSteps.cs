/*
 * Queues what a competition adds to the menu's start: the tournament's tour, the weekly ring and
 * the way back to a screen after a game. Each method of LadderSteps takes the menu entry and
 * appends to its queue, and the task above them does its work later, when it is ticked.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Back from a game of a competition, the player finds its screen open.</summary>
public sealed class BehaviourSetMainMenuArenaTournament : BehaviourTask
{
    [Inject] private readonly MainMenuUI mainMenuUI = null!;
    [Inject] private readonly TournamentDataProvider tournamentDataProvider = null!;
    [Inject] private readonly ArenaDataProvider arenaDataProvider = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;

    /// <summary>
    /// Keeps running until the server has authenticated the player. If both competitions have a
    /// result, the tournament wins; an arena result without its room opens nothing, and the task
    /// still succeeds.
    /// </summary>
    public override Result Tick(float deltaTime)
    {
        if (!mainServer.IsAuthenticated) return Result.RUNNING;
        if (tournamentDataProvider.Data.HasLastMatchResult) mainMenuUI.ShowTournaments();
        else if (arenaDataProvider.Data is { HasLastMatchResult: true, RoomInfoArena: { } room }) mainMenuUI.ShowArena(room);
        return Result.SUCCESS;
    }
}

/// <summary>The turns of arena and tournament in the menu's start sequence.</summary>
public static class LadderSteps
{
    public static void ExplainTournament(MenuEntry entry) => entry.Queue.Add(
        new BehaviourRunTutorial(FirstTimeUserExperienceStarter.GetFullTournamentTutorial(), "TournamentFull") { AllowMenuClicks = true });

    public static void ShowWeeklyRing(MenuEntry entry)
    {
        if (!TournamentWeeklyRingDialog.ShouldShow(entry.Services)) return;
        var menu = entry.Get<MainMenuUI>();
        entry.Queue.AddDialog(entry.Dialog<TournamentWeeklyRingDialog>(
            TournamentWeeklyRingDialog.Path, dialog => dialog.SetTrophyAnimTarget(menu.TournamentButton.Transform)));
        // Queued after the dialog, so the button's notification waits until the ring has had its
        // turn.
        entry.Queue.AddDelay(1.5f);
        entry.Queue.AddAction(menu.ShowTournamentButtonNotification);
    }

    public static void ReturnToCompetition(MenuEntry entry)
    {
        // Without a result nothing is queued, which spares the start both the wait for the server
        // and the pause.
        if (!entry.Get<TournamentDataProvider>().Data.HasLastMatchResult && !entry.Get<ArenaDataProvider>().Data.HasLastMatchResult) return;
        entry.Queue.Add(new BehaviourSetMainMenuArenaTournament());
        entry.Queue.AddDelay(0.5f);
    }
}
