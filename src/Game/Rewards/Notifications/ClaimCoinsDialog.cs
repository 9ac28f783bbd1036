using Engine;

namespace Game;

/// <summary>The prize of a rank or a win, before the sun.</summary>
public sealed class ClaimCoinsDialog : CoinsAndTrophyDialog
{
    public const string Path = "UI/ClaimCoinsDialog";

    public static ScreenObject Build()
    {
        var stele = new RewardStele();
        var dialog = new ClaimCoinsDialog
        {
            TitleText = stele.Title, DescriptionText = stele.Sentence, LoadingSpinner = stele.LoadingSpinner,
            TrophySound = GameSounds.Named("RewardRises"),
        };
        return dialog.Build(stele, RewardStele.Sun(), trophySize: 150);
    }
}
