using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClaimCoinsDialog
{
    public static ScreenObject Build()
    {
        var stele = new RewardStele();
        var trophy = new TrophyRenderUI();
        var dialog = new ClaimCoinsDialog
        {
            TitleText = stele.Title,
            LoadingSpinner = stele.LoadingSpinner,
            DescriptionText = stele.Sentence,
            Coins = RewardStele.Coins(),
            TrophyView = trophy,
            Emblem = RewardStele.Hero("Amphora", 108, new ThingGraphic { Thing = Things.Amphora }),
            ClaimButton = RewardStele.Button("Claim", LocText.CLAIM_BUTTON),
            OkButton = RewardStele.Button("Ok", LocText.OK_BUTTON),
            Fireworks = FireworksLook.Build(),
            Fanfare = RewardStele.Fanfare,
            TrophySound = GameSounds.Named("RewardRises"),
        };
        return stele.Build(dialog,
            head: [RewardStele.Sun(), dialog.Emblem, RewardStele.Hero("Trophy", 150, trophy)],
            gains: [dialog.Coins.SceneObject],
            buttons: [dialog.ClaimButton, dialog.OkButton],
            sky: dialog.Fireworks);
    }
}
