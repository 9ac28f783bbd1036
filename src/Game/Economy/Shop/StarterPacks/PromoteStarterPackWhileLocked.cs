using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>
/// Beside a button: below its level, a press tells what waits behind it and from when on. With the first such line of a session comes the
/// pack that would open it.
/// </summary>
/// <param name="level">From which the button works.</param>
/// <param name="explanation">{0} is the level.</param>
public sealed class PromoteStarterPackWhileLocked(int level, string explanation) : Component
{
    [Inject] private readonly UserRepStorage user = null!;
    [Inject] private readonly StarterPackManager starterPacks = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () =>
    {
        if (!(user.UserRepData?.Level < level)) return;
        InGameNotificationManagerSingleton.DisplayNotification(Translator.T(explanation, level), autoHideAll: true);
        if (starterPacks.WasOfferedAtLock || !starterPacks.ShouldPromoteStartedPack(out var pack, level)) return;
        starterPacks.WasOfferedAtLock = true;
        dialogs.CreateDialog(pack.DialogName);
    };
}
