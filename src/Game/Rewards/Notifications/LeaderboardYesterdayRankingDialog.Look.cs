using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class LeaderboardYesterdayRankingDialog
{
    public static ScreenObject Build()
    {
        var (stele, trophy) = (new RewardStele(), new TrophyRenderUI());
        var dialog = new LeaderboardYesterdayRankingDialog
        {
            TitleText = stele.Title,
            LoadingSpinner = stele.LoadingSpinner,
            DescriptionText = stele.Sentence,
            TrophyRenderUI = trophy,
            WithoutTrophy = RewardStele.Hero("Amphora", 108, new ThingGraphic { Thing = Things.Amphora }),
            Coins = RewardStele.Coins(),
            ClaimButton = RewardStele.Button("Claim", LocText.CLAIM_BUTTON),
            OkButton = RewardStele.Button("Ok", LocText.OK_BUTTON),
            FireworksEffect = FireworksLook.Build(),
            OpeningSounds = RewardStele.Fanfare,
            CupFadeInSound = GameSounds.Named("RewardLands"),
        };
        return stele.Build(dialog,
            head:
            [
                new ScreenObject("Niche") { Place = (At.Top, 0, -22, 160, 164), Components = [new Niche()] },
                dialog.WithoutTrophy, RewardStele.Hero("Trophy", 136, trophy),
            ],
            gains: [dialog.Coins.SceneObject],
            buttons: [dialog.ClaimButton, dialog.OkButton],
            sky: dialog.FireworksEffect);
    }
}
