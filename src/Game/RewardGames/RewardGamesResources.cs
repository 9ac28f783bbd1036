using Engine;
using Externals;

namespace Game;

/// <summary>The dialogs, sounds and music of the games of luck and of the season's pass, by path.</summary>
public static class RewardGamesResources
{
    private static bool isRegistered;

    /// <summary>Those of the menu's offers that belong to this wing.</summary>
    public static IEnumerable<SpecialOfferBase> Offers() =>
    [
        .. SpinEventLook.All.Select(
            static look => new SpecialOffer(look.Event, new(() => SpinTheWheelDeluxeButton.Build(look)), look.DialogPath)),
        .. CardsAndBoxes.Offers(),
    ];

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Dialog(SpinTheWheelContainerDialog.Path, SpinTheWheelContainerDialog.Build);
        Dialog(SpinTheWheelConfirmCloseDialog.Path, SpinTheWheelConfirmCloseDialog.Build);
        foreach (var look in SpinEventLook.All) Dialog(look.DialogPath, () => SpinomaniaDialog.Build(look));
        WheelSounds.Register();
        Dialog(ScratchCardContainerDialog.Path, ScratchCardContainerDialog.Build);
        Dialog(ScratchPopupDialog.Path, ScratchPopupDialog.Build);
        Dialog(LuckyBoxDialog.Path, LuckyBoxDialog.Build);
        CardAndBoxSounds.Register();
    }

    private static void Dialog(string path, Func<ScreenObject> build) => Resources.Register(path, () => new Template<DialogSimple>(build));
}
