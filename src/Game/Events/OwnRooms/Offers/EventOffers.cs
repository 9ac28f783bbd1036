using DataMainServer.BlitzEvent;
using DataMainServer.GameEvents;
using DataMainServer.Giftboxes;
using DataMainServer.InAppPurchase;
using DataMainServer.VipMirvens;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>The numbers are those of the wire, where blitz and VIP each have an enumeration of their own.</summary>
public enum EventOffer { Piggy = 1, Giftbox = 2, Charges = 3, None = 4 }

/// <param name="PiggyExtra">The share that the piggy pays on top.</param>
/// <param name="Charges">So many their offer sells.</param>
public sealed record EventOfferTerms(EventOffer First, EventOffer Second, double PiggyExtra, int Charges)
{
    public const string Product = IAPProductIdList.PersonalizedTier2;

    public static PersonalizedIapRewards TwoGiftboxes => new() { Giftboxes = new() { [GiftboxType.NORMAL_TIER2] = 2 } };

    public PersonalizedIapRewards ChargePack => new() { Charges = Charges };
}

/// <summary>What an event sells to the player now. Blitz and VIP are told alike, in records of two kinds.</summary>
public interface IEventOffers
{
    event Action? OnChanged;

    GameEventId Kind { get; }

    /// <summary>None while the server tells nothing of the event.</summary>
    EventOfferTerms? Terms { get; }

    /// <summary>Of its purchases.</summary>
    string Origin { get; }

    /// <summary>Its part of the analytics events' names.</summary>
    string AnalyticsName { get; }

    string PiggyDialogPath { get; }

    /// <summary>The answer brings the next offer.</summary>
    void MarkOfferAsUsed(EventOffer offer);
}

public sealed class BlitzEventOffers(FeatureAuthStateRepStorage<BlitzEventAuthInfo> record, MainServerConnection mainServer) : IEventOffers
{
    public const string PiggyPath = "UI/PiggyBank/BlitzEventPiggyDialog";

    public event Action? OnChanged { add => record.OnChanged += value; remove => record.OnChanged -= value; }

    public GameEventId Kind => GameEventId.BLITZ_GAME;

    public EventOfferTerms? Terms => record.Data is { } info
        ? new((EventOffer)info.OfferToShow, EventOffer.None, info.PiggyExtraEarningPercentage, info.ChargesOffer)
        : null;

    public string Origin => "BlitzDialog";

    public string AnalyticsName => "Blitz";

    public string PiggyDialogPath => PiggyPath;

    public void MarkOfferAsUsed(EventOffer offer) => mainServer.BlitzEventService
        .MarkOfferAsUsed(new() { OfferToShow = (DataMainServer.BlitzEvent.OfferToShow)offer })
        .NotSettingTargetOnPurpose().DelayUntilAuthenticated().OnComplete(answer => record.Set(answer.NewAuthInfo));
}

public sealed class VipMirvensOffers(FeatureAuthStateRepStorage<VipMirvensAuthInfo> record, MainServerConnection mainServer) : IEventOffers
{
    public const string PiggyPath = "UI/PiggyBank/VipMirvensPiggyDialog";

    public event Action? OnChanged { add => record.OnChanged += value; remove => record.OnChanged -= value; }

    public GameEventId Kind => GameEventId.VIP_MIRVENS;

    public EventOfferTerms? Terms => record.Data is { } info
        ? new((EventOffer)info.OfferToShow, (EventOffer)info.SecondaryOfferToShow, info.PiggyExtraEarningPercentage, info.ChargesOffer)
        : null;

    public int? WinnableBoardId => record.Data?.BoardIdOfWinnableBoard;

    public string Origin => "VipMirvensDialog";

    public string AnalyticsName => "VipEvent";

    public string PiggyDialogPath => PiggyPath;

    public void MarkOfferAsUsed(EventOffer offer) => mainServer.VipMirvensService
        .MarkOfferAsUsed(new() { OfferToShow = (DataMainServer.VipMirvens.OfferToShow)offer })
        .NotSettingTargetOnPurpose().DelayUntilAuthenticated().OnComplete(answer => record.Set(answer.NewAuthInfo));
}
