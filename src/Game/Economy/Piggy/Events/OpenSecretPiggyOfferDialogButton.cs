using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>In a piggy's dialog, while the event runs: the hint that there is more inside.</summary>
public sealed class OpenSecretPiggyOfferDialogButton : ZuvoBehaviour
{
    [Inject] private readonly DialogManager dialogs = null!;

    public static ScreenObject Build() => new("SecretPrize")
    {
        Place = (At.BottomLeft, -8, 44, 68, 70),
        Components =
        [
            new OfferButton
            {
                Picture = new ThingGraphic { Thing = Piggies.Secret, HasShadow = false }, Tone = Theme.Lemon,
                Caption = { Text = LocText.BONUS },
            },
            new OpenSecretPiggyOfferDialogButton(), new GameEventEnableSceneObjectUpdate { ForEvent = GameEventId.PIGGY_SECRET_PRIZE },
        ],
    };

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () =>
        dialogs.CreateDialog<SecretPiggyEventDialog>(SecretPiggyEventDialog.Path)!.HideOpenButton();
}
