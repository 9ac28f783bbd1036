using DataMainServer.IAPPricingSegment;

namespace Game;

/// <summary>Which products the server wants this player to be offered.</summary>
public sealed class PricingSegmentRepresentation
{
    public IAPPricingSegmentData? PricingSegmentData { get; set; }

    public void SetPricingSegmentData(IAPPricingSegmentData? data) => PricingSegmentData = data;
}
