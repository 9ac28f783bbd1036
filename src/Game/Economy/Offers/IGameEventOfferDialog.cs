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

public static class OfferDialogs
{
    /// <param name="fadeTo">Into this it shrinks when it closes. Without one, most offers find their button in the menu.</param>
    public static IDialog OpenOffer(
        this DialogManager dialogs, string path, GameEvent gameEvent, string origin, RectTransform? fadeTo = null)
    {
        var dialog = dialogs.CreateDialog(path);
        var offer = dialog.SceneObject.GetComponentInChildren<IGameEventOfferDialog>(includeInactive: true)
            ?? throw new InvalidOperationException($"\"{path}\" shows no offer.");
        offer.Set(gameEvent);
        if (fadeTo is not null) (dialog as DialogFadeTo)?.SetFadeOutTransform(fadeTo);
        offer.OfferOrigin = origin;
        return dialog;
    }
}
