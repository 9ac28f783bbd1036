using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>Opens an offer, and is there until that has ended or is bought.</summary>
public sealed class SpecialOfferButton : ZuvoBehaviour
{
    private const float CheckSeconds = 1;

    [Inject] private readonly GameEventsManager events = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly StoreDialogLauncher storeLauncher = null!;
    private RectTransform? overrideFadeTarget;

    public GameEvent? Event { get; private set; }

    public SpecialOfferBase? Offer { get; private set; }

    public Countdown? Timer { get; init; }

    public bool OpenOfferDialogOnClick { get; init; } = true;

    public void Set(GameEvent gameEvent, SpecialOfferBase specialOffer)
    {
        (Event, Offer) = (gameEvent, specialOffer);
        Timer?.SetTimestampUTC(gameEvent.EndTimestampUTC);
    }

    public void OverrideDialogFadeToTarget(RectTransform target) => overrideFadeTarget = target;

    protected override void OnStarted()
    {
        if (OpenOfferDialogOnClick) GetComponent<Button>()!.Clicked += Open;
        events.OnGameEventInfoChanged += Refresh;
        events.OnGameEventParticipated += Refresh;
        Check();
    }

    protected override void OnDestroyed()
    {
        events.OnGameEventInfoChanged -= Refresh;
        events.OnGameEventParticipated -= Refresh;
    }

    // An occurrence never comes back, and a button that the row has no room for must stay away.
    private void Refresh(object? news = null)
    {
        if (Event is null || events.GetActiveEvent(Event.Guid) is null || events.DidParticipated(Event.Guid)) SceneObject.Active = false;
    }

    /// <summary>A new sign-in brings new offers without an event.</summary>
    private void Check()
    {
        Refresh();
        RunAfter(CheckSeconds, Check);
    }

    private void Open()
    {
        if (Offer?.DialogRes is { Length: > 0 } path) dialogs.OpenOffer(path, Event!, nameof(SpecialOfferButton), overrideFadeTarget);
        else storeLauncher.Show(nameof(SpecialOfferButton));
    }
}

/// <summary>An offer's button outside the row. It is there only while such an offer runs.</summary>
public sealed class GameEventOfferButtonStandalone(GameEventId gameEventId, SpecialOfferButton specialOfferButton) : ZuvoBehaviour
{
    [Inject] private readonly GameEventsManager events = null!;
    [Inject] private readonly MenuOfferCoordinator offers = null!;

    protected override void OnCreated()
    {
        if (events.FindFirstActiveEvent(gameEventId) is { } gameEvent && offers.GetOffer(gameEventId) is { } offer)
        {
            specialOfferButton.OverrideDialogFadeToTarget(Rect);
            specialOfferButton.Set(gameEvent, offer);
        }
        else
        {
            SceneObject.Active = false;
        }
    }
}
