using Engine;
using Externals;

namespace Game;

/// <summary>Beside a button: below its level, a tap offers the pack that would open it.</summary>
public sealed class PromoteStarterPackWhileLocked(int level) : ZuvoBehaviour
{
    [Inject] private readonly UserRepStorage user = null!;
    [Inject] private readonly StarterPackManager starterPacks = null!;
    [Inject] private readonly DialogManager dialogs = null!;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () =>
    {
        if (user.UserRepData?.Level < level && starterPacks.ShouldPromoteStartedPack(out var pack, level))
            dialogs.CreateDialog(pack.DialogName);
    };
}
