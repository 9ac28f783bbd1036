using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>Lets buttons, the start sequence and the store open any offer in the same way.</summary>
public interface IGameEventOfferDialog
{
    /// <summary>For analytics.</summary>
    string? OfferOrigin { get; set; }

    void Set(GameEvent gameEvent);
}

public interface IOverridableFadeToTarget
{
    /// <summary>The dialog shrinks to this instead of to the offer's button.</summary>
    void Override(RectTransform target);
}

public static class OfferDialogs
{
    public static IDialog OpenOffer(
        this DialogManager dialogs, string path, GameEvent gameEvent, string origin, RectTransform? fadeTo = null)
    {
        var dialog = dialogs.CreateDialog(path);
        var offer = dialog.SceneObject.GetComponentInChildren<IGameEventOfferDialog>(includeInactive: true)
            ?? throw new InvalidOperationException($"\"{path}\" shows no offer.");
        if (fadeTo is not null) (offer as IOverridableFadeToTarget)?.Override(fadeTo);
        offer.Set(gameEvent);
        offer.OfferOrigin = origin;
        return dialog;
    }
}
