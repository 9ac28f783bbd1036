/*
 * Keeps the tile's badge equal to the number of complete quests by recounting after each new deal,
 * claim and completed quest. The recount at start covers quests that were dealt before it
 * subscribed.
 */
using DataMainServer.Quests;
using Engine;
using Externals;

namespace Game;

/// <summary>Beside the menu's tile: its badge counts the quests that can be claimed.</summary>
public sealed class QuestNotificationCountText : Component
{
    [Inject] private readonly QuestManager questManager = null!;

    protected override void OnStarted()
    {
        questManager.OnQuestsUpdated += Refresh;
        questManager.OnQuestsUpdatedAfterClaim += AfterClaim;
        questManager.OnQuestComplete += AfterStep;
        Refresh();
    }

    protected override void OnDestroyed()
    {
        questManager.OnQuestsUpdated -= Refresh;
        questManager.OnQuestsUpdatedAfterClaim -= AfterClaim;
        questManager.OnQuestComplete -= AfterStep;
    }

    /// <summary>
    /// Drops the slot number, as the count covers all slots. Being a named method, it can be
    /// unsubscribed again.
    /// </summary>
    private void AfterClaim(int slotNo) => Refresh();

    private void AfterStep(Quest quest) => Refresh();

    private void Refresh() =>
        GetComponent<TileButton>()!.Badge = questManager.CompleteQuestCount is > 0 and var count ? Badge.Count(count) : "";
}
