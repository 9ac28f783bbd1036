using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClaimRewardsDialog
{
    public static ScreenObject Build()
    {
        SKColor[] rarities = [Theme.Leaf, Theme.Aegean, Theme.Bloom];
        var stele = new RewardStele();
        var dialog = new ClaimRewardsDialog
        {
            TitleText = stele.Title,
            LoadingSpinner = stele.LoadingSpinner,
            DescriptionText = stele.Sentence,
            CoinsRewardItem = RewardStele.Coins(),
            ChargesRewardItem = RewardStele.Gain("GainedCharges", Things.Bolt, Theme.Sea),
            GiftboxRewardItems = [.. GiftboxArt.Icons.Select((box, i) => RewardStele.Gain($"GiftboxTier{i + 1}", box, rarities[i]))],
            ClaimButton = RewardStele.Button("Claim", LocText.CLAIM_BUTTON),
        };
        CurrencyRewardItem[] gains = [dialog.CoinsRewardItem, dialog.ChargesRewardItem, .. dialog.GiftboxRewardItems];
        return stele.Build(dialog,
            head: [RewardStele.Sun(), RewardStele.Hero("Gift", 108, new ThingGraphic { Thing = Things.Gift })],
            gains: [.. gains.Select(static gain => gain.SceneObject)],
            buttons: [dialog.ClaimButton]);
    }
}
