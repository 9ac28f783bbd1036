using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Beside a button: below its level, a tap tells what waits behind it and from when on, and then offers the pack that would open it.
/// </summary>
/// <param name="level">From which the button works.</param>
/// <param name="explanation">{0} is the level.</param>
public sealed class PromoteStarterPackWhileLocked(int level, string explanation) : ZuvoBehaviour
{
    /// <summary>The word comes first.</summary>
    private const float BeforeOffer = 0.7f;

    [Inject] private readonly UserRepStorage user = null!;
    [Inject] private readonly StarterPackManager starterPacks = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    private bool isOffering;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () =>
    {
        if (!(user.UserRepData?.Level < level) || isOffering) return;
        InGameNotificationManagerSingleton.DisplayNotification(Translator.T(explanation, level), autoHideAll: true);
        isOffering = true;
        RunAfter(BeforeOffer, Offer);
    };

    protected override void OnDisabled() => isOffering = false;

    private void Offer()
    {
        isOffering = false;
        if (dialogs.CreatedDialogCount == 0 && starterPacks.ShouldPromoteStartedPack(out var pack, level))
            dialogs.CreateDialog(pack.DialogName);
    }
}
