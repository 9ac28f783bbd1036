namespace netstd DataMainServer.IAPPricingSegment

struct IAPPricingSegmentData {
  1: OfferPricingSegmentData OfferPricingSegmentData
  2: DeluxeSpinTheWheelData DeluxeSpinTheWheelData
}

struct OfferPricingSegmentData {
  1: string ProductId
  2: string ProductIdBeforeDiscount
  3: double ExtraCoinsMultiplier = 0.0 // added share: 0.5 is 50 % more
}

struct DeluxeSpinTheWheelData {
  1: list<DeluxeSpinTheWheelPriceStep> PriceSteps
  2: list<DeluxeSpinTheWheelPriceStep> SpinomaniaPriceSteps
}

struct DeluxeSpinTheWheelPriceStep {
  1: string ProductId
  2: double EarningsMultiplier
}
