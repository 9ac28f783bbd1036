using Engine;
using Externals;

namespace Game;

/// <summary>The prize of yesterday's rank, in a niche.</summary>
public sealed class LeaderboardYesterdayRankingDialog : CoinsAndTrophyDialog
{
    public const string Path = "UI/LeaderboardYesterdayRankingDialog";

    public static ScreenObject Build()
    {
        var stele = new RewardStele();
        var dialog = new LeaderboardYesterdayRankingDialog
        {
            TitleText = stele.Title, DescriptionText = stele.Sentence, LoadingSpinner = stele.LoadingSpinner,
            TrophySound = GameSounds.Named("RewardLands"),
        };
        var niche = new ScreenObject("Niche") { Place = (At.Top, 0, -22, 160, 164), Components = [new Niche()] };
        return dialog.Build(stele, niche, trophySize: 136);
    }
}
