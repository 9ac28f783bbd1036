/*
 * Keeps the pause menu's quest rows up to date while the menu is open. It listens only between
 * OnEnabled and OnDisabled, and each event leads to a full Refresh.
 */
using DataMainServer.Quests;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside the pause menu: how far the quests have come, or from which level there are any.</summary>
public sealed partial class PauseMenuQuests : Component
{
    [Inject] private readonly QuestManager questManager = null!;

    protected override void OnEnabled()
    {
        questManager.OnQuestsUpdated += Refresh;
        questManager.OnQuestProgress += AfterStep;
        minRequiredLevelText.Text = Translator.T(LocKey.CHALLENGES_REQUIRED_LEVEL_DIALOG_TEXT, MainMenuUI.QuestsLevel);
        // Catches up on whatever changed while the component was disabled and not listening.
        Refresh();
    }

    protected override void OnDisabled()
    {
        questManager.OnQuestsUpdated -= Refresh;
        questManager.OnQuestProgress -= AfterStep;
    }

    private void AfterStep(Quest quest) => Refresh();

    private void Refresh()
    {
        bool isOpen = questManager.HasMinRequiredLevel();
        minRequiredLevelText.SceneObject.Active = !isOpen;
        foreach (var (index, slot) in questSlots.Index())
        {
            slot.SceneObject.Active = isOpen;
            // Slots are numbered from 1, the array from 0. A slot without a quest gives null,
            // which the entry shows as waiting time.
            slot.Show(questManager.GetQuest(index + 1));
        }
    }
}
