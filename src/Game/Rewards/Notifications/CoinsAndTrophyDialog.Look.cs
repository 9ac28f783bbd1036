using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public abstract partial class CoinsAndTrophyDialog
{
    private readonly CurrencyRewardItem coins = RewardStele.Coins();
    private readonly TrophyRenderUI trophyView = new();
    private readonly SceneObject withoutTrophy = RewardStele.Hero("Amphora", 108, new ThingGraphic { Thing = Things.Amphora });
    private readonly Button okButton = RewardStele.Button("Ok", LocText.OK_BUTTON);
    private readonly SceneObject fireworks = FireworksLook.Build();

    public Button ClaimButton { get; } = RewardStele.Button("Claim", LocText.CLAIM_BUTTON);

    /// <param name="stele">Has lent its title, its sentence and its spinner.</param>
    /// <param name="ground">What the trophy stands before.</param>
    /// <param name="trophySize">Its width and height.</param>
    private protected ScreenObject Build(RewardStele stele, ScreenObject ground, float trophySize) => stele.Build(this,
        head: [ground, withoutTrophy, RewardStele.Hero("Trophy", trophySize, trophyView)],
        gains: [coins.SceneObject],
        buttons: [ClaimButton, okButton],
        sky: fireworks);
}
