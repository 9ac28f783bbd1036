/*
 * Shows a spin event's announcement and, on a click, puts the paid wheel into the start sequence.
 * Build creates the component first, because the panel is assembled around its timer and buttons,
 * and attaches it to the finished panel. OnStarted then sets the countdown and connects the
 * clicks. The constructor derives an analytics name and a wheel origin from the event, and the
 * later reports and the wheel's source are made from these two.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Announces a spin event, and leads to the paid wheel. The events differ in their look and in what they report.</summary>
public sealed class SpinomaniaDialog : SpecialOfferSimpleDialog
{
    public const string Path = "UI/SpecialOffers/Dialogs/SpinomaniaDialog";

    [Inject] private readonly SpinTheWheelDeluxeManager deluxe = null!;
    [Inject] private readonly StartSequence? startSequence = null; // The debug menu has none.
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly SpinningFrenzyEvent frenzy = null!;
    private readonly GlazedButton letsGoButton = new() { Text = LocText.SPIN_EVENT_GO_BUTTON, Kind = ButtonKind.Lemon };
    private readonly Button wheelButton = new() { TakesFocus = false };
    private readonly SpinOfferTimer timer = new();
    private readonly string analyticsName;
    private readonly WheelOrigin origin;

    /// <summary>
    /// Events without an arm of their own, such as SPINOMANIA_WILD_SPINS, fall through to the plain
    /// name and origin. The Spinsanity and mystery events report under their own names but share
    /// the plain SPINOMANIA origin.
    /// </summary>
    private SpinomaniaDialog(GameEventId kind) => (analyticsName, origin) = kind switch
    {
        GameEventId.SPINOMANIA_BLACK_FRIDAY => ("BlackFridaySpinomania", WheelOrigin.BLACK_FRIDAY_SPINOMANIA),
        GameEventId.SPINOMANIA_CHRISTMAS => ("ChristmasSpinomania", WheelOrigin.CHRISTMAS_SPINOMANIA),
        GameEventId.SPINOMANIA_HALLOWEEN => ("HalloweenSpinomania", WheelOrigin.HALLOWEEN_SPINOMANIA),
        GameEventId.SPINNING_FRENZY => ("SpinningFrenzySpinomania", WheelOrigin.SPINNING_FRENZY),
        GameEventId.SPINSANITY or GameEventId.SPINSANITY_CAPPED => ("SpinsanitySpinomania", WheelOrigin.SPINOMANIA),
        GameEventId.SPIN_MYSTERY => ("MysterySpinomania", WheelOrigin.SPINOMANIA),
        _ => ("Spinomania", WheelOrigin.SPINOMANIA),
    };

    /// <summary>
    /// Depends on the origin, not on the name: Christmas gives "ChristmasSpinomaniaDialog", while
    /// the mystery event, whose origin is SPINOMANIA, gives "MainMenu/SpinomaniaDialog".
    /// </summary>
    private string Source => origin == WheelOrigin.SPINOMANIA ? "MainMenu/SpinomaniaDialog" : $"{analyticsName}Dialog";

    public static ScreenObject Build(SpinEventLook look)
    {
        var (offer, dialog) = (new SpinomaniaDialog(look.Event), new DialogFadeTo());
        var hero = Notice.View(new Vignette { Draw = look.PaintScene }, 264).With(BonusLook.Clock(offer.timer));
        hero.AddComponent(offer.wheelButton);
        var panel = Notice.Panel(
            nameof(SpinomaniaDialog), 640, hero, Notice.Row(Notice.Title(look.Title())), Notice.Row(Notice.Text(look.Sentence())),
            Notice.Buttons(offer.letsGoButton), Notice.Close(dialog));
        panel.AddComponent(offer);
        return DialogScreen.Around(dialog, panel);
    }

    protected override void OnStarted()
    {
        Analytics.Event($"{analyticsName}DialogShown");
        if (origin == WheelOrigin.SPINNING_FRENZY) frenzy.GetEventInfo();
        timer.SetDateTime(deluxe.SpinOfferEndTime);
        letsGoButton.Clicked += LetsGoClicked;
        // For these two events a click on the picture does the same as the button. For the others
        // wheelButton lies over the picture without a handler.
        if (origin is WheelOrigin.BLACK_FRIDAY_SPINOMANIA or WheelOrigin.CHRISTMAS_SPINOMANIA) wheelButton.Clicked += LetsGoClicked;
    }

    private void LetsGoClicked()
    {
        Analytics.Event($"{analyticsName}LetsGoClick");
        // Index 0 puts the wheel ahead of the dialogs already waiting in the sequence. Without a
        // sequence the click is still reported and the dialog still closes, but no wheel is
        // queued.
        startSequence?.InsertDialog(
            0, () => SpinTheWheelContainerDialog.Open(dialogs, wheels => wheels.ShowOfferedWheel(Source, origin, autoStartOffer: true)));
        CloseDialog();
    }
}
