using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The charges that a change of name or photo costs. It isn't seen while that is nothing.</summary>
public sealed class ChargesFee : Component
{
    private readonly Price price = new() { Thing = Things.Bolt, Style = Theme.Round(22), IsCentred = true };

    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public int Cost
    {
        get;
        set
        {
            field = value;
            price.Amount = $"{value}";
            SceneObject.Active = value > 0;
        }
    }

    /// <summary>A row of a <see cref="Notice"/>.</summary>
    public ScreenObject Build() => new("Fee")
    {
        Components = [this, new LayoutElement { PreferredHeight = 40 }],
        Children =
        [
            new ScreenObject("Well") { Place = (At.Center, 0, 0, 120, 40), Components = [new Well { Tone = Theme.Sea }] },
            new ScreenObject("Price") { Place = (At.Center, 0, 0, 104, 40), Components = [price] },
        ],
    };

    /// <summary>Whether the player could pay. If not, he is told and led to the store. Nothing is taken yet.</summary>
    public bool AskFor()
    {
        if (chargesManager.TotalCharges >= Cost) return true;
        InGameNotificationManagerSingleton.DisplayNotification(
            LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT, notificationType: InGameNotificationType.NEGATIVE);
        dialogManager.CreateDialog(ChargesStoreDialog.Path);
        return false;
    }
}
