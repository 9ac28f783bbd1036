using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class LevelUpDialog
{
    private static readonly Thing GoldenStar = new(static pen => pen.Star(32, 32, 30, 16.5f, Theme.Lemon));

    public static ScreenObject Build()
    {
        var (stele, seal, trophy) = (new RewardStele(), new LevelSeal(), new TrophyRenderSingleFrameUI());
        var close = new GlazedButton { Sign = Signs.Close };
        ScreenObject[] stars = [Star(-92, -22, 68), Star(0, 36, 88), Star(92, -22, 68)];
        stele.Sentence.Text = LocText.LEVELEDUP_DIALOG_FOOTER;
        var dialog = new LevelUpDialog
        {
            TitleText = stele.Title,
            LoadingSpinner = stele.LoadingSpinner,
            Seal = seal,
            Sparks = GiftboxLook.Sparks(620),
            Stars = [.. stars.Select(static (star, index) => (star.Transform, GameSounds.Named($"Star{index + 1}")))],
            OpeningSounds = RewardStele.Fanfare,
            Coins = RewardStele.Coins(),
            Trophy = trophy,
            TrophyRoot = RewardStele.Well("GainedTrophy", Theme.Sea, new ScreenObject("Trophy") { Fill = new(10), Components = [trophy] }),
            ConfirmButton = RewardStele.Button("Claim", LocText.CLAIM_BUTTON),
            CloseButton = close,
        };
        return stele.Build(dialog,
            head:
            [
                RewardStele.Sun(), new ScreenObject("Sparks") { Place = (At.Top, 0, -50, 1, 1), Components = [dialog.Sparks] },
                RewardStele.Hero("Seal", 108, seal), .. stars,
                new ScreenObject("Close") { Place = (At.TopRight, 14, -Stele.Shoulder - 18, 44, 44), Components = [close] }.TurnedRound(),
            ],
            gains: [dialog.Coins.SceneObject, dialog.TrophyRoot],
            buttons: [dialog.ConfirmButton],
            sky: new ScreenObject("Petals") { Fill = new(0), Components = [new Petals()] });
    }

    private static ScreenObject Star(float x, float y, float size) => new("Star")
    {
        Place = (At.Top, x, y, size, size), Rect = { Hub = At.Center }, Components = [new ThingGraphic { Thing = GoldenStar }],
    };
}
