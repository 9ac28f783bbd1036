/*
 * Brings scratch cards and lucky boxes into the menu: as offer buttons through Offers, and as
 * dialogs queued at the menu's entry when a card or box is still waiting. Both kinds of button
 * come from one Button method and differ in name, tone and opener.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>The places of scratch cards and lucky boxes in the menu.</summary>
public static class CardsAndBoxes
{
    private const int RowPriority = 60;

    public static SpecialOfferBase[] Offers() =>
    [
        new SpecialOffer(GameEventId.SCRATCH_CARD,
            Button("ScratchCardButton", Theme.Sea, static _ => new ScratchCardButton()), ScratchPopupDialog.Path),
        new SpecialOffer(GameEventId.LUCKY_BOX,
            Button("LuckyBoxButton", Theme.Leaf, static picture => new LuckyBoxMenuButton(picture)), LuckyBoxDialog.Path),
    ];

    public static void ShowWaitingCards(MenuEntry entry)
    {
        var cards = entry.Get<ScratchCardRepresentation>();
        if (cards.WaitingTier is null || entry.BattlePassRewardsCancelled) return;
        // WaitingTier is read again when the dialog's turn comes, since the card may be gone by
        // then; the function then gives null instead of a dialog.
        entry.Queue.AddDialog(() => cards.WaitingTier is { } tier
            ? ScratchCardContainerDialog.Open(entry.Get<DialogManager>(), tier, "StartSequence", entry.Get<ScratchCardClaim>().Origin)
            : null);
    }

    /// <summary>A box that has outlasted its event has no button to be opened by.</summary>
    public static void OpenLeftOverBox(MenuEntry entry)
    {
        var boxes = entry.Get<LuckyBoxRepresentation>();
        if (boxes.WaitingTier is not null && boxes.GetCurrentEventString() is null) entry.Queue.AddDialog(LuckyBoxDialog.Path);
    }

    private static Template<SpecialOfferButton> Button(string name, SKColor tone, Func<ThingGraphic, Component> opener) => new(() =>
    {
        // Shared by the face and the opener, so an opener that is given it, as LuckyBoxMenuButton
        // is, can change what the button shows.
        var picture = new ThingGraphic { Thing = Things.GoldenScratchCard };
        var face = new OfferButton { Picture = picture, Tone = tone };
        var timer = OfferLook.Timer(face.Caption, underADay: "{0:00}:{1:00}");
        return new ScreenObject(name)
        {
            Components =
            [
                face, timer, new MiniOfferButton(RowPriority), new SpecialOfferButton { Timer = timer, OpenOfferDialogOnClick = false },
                opener(picture),
            ],
        };
    });
}
