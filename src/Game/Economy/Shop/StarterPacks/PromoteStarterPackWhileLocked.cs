using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Beside a button: below its level, a tap tells what waits behind it and from when on. Once the player has read that, he is offered
/// the pack that would open it; a second tap says that he has.
/// </summary>
/// <param name="level">From which the button works.</param>
/// <param name="explanation">{0} is the level.</param>
public sealed class PromoteStarterPackWhileLocked(int level, string explanation) : ZuvoBehaviour
{
    private const float BetweenLooks = 0.25f;

    /// <summary>A second tap so soon belongs to the first.</summary>
    private const double OneTap = 0.5;

    [Inject] private readonly UserRepStorage user = null!;
    [Inject] private readonly StarterPackManager starterPacks = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    private double? explainedAt;

    private string Tag => $"Locked {explanation}";

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () =>
    {
        if (!(user.UserRepData?.Level < level)) return;
        if (explainedAt is { } time)
        {
            if (World.Time.Realtime - time > OneTap) InGameNotificationManagerSingleton.HideNotificationTag(Tag);
            return;
        }
        InGameNotificationManagerSingleton.DisplayNotification(Translator.T(explanation, level), Tag, autoHideAll: true);
        explainedAt = World.Time.Realtime;
        OfferWhenRead();
    };

    protected override void OnDisabled() => explainedAt = null;

    private void OfferWhenRead()
    {
        if (InGameNotificationManagerSingleton.IsTagInQueue(Tag))
        {
            RunAfter(BetweenLooks, OfferWhenRead);
            return;
        }
        explainedAt = null;
        // Another message took its place: the player has gone on to something else.
        if (World.Find<InGameNotificationBase>() is not null) return;
        if (dialogs.CreatedDialogCount == 0 && starterPacks.ShouldPromoteStartedPack(out var pack, level))
            dialogs.CreateDialog(pack.DialogName);
    }
}
