using Engine;

namespace Game;

/// <summary>The piggy bank at the end of a game: when coins drop in, it says for a while what it holds, and whether it is full.</summary>
public sealed class GameEndPiggy : Component
{
    private const float SumSeconds = 4.75f, FullSeconds = 2, FullSlide = 300;

    [Inject] private readonly PiggyBankInfoRepresentation piggyBank = null!;
    private bool animating;

    public required Transform Pig { get; init; }

    public required Label CoinsText { get; init; }

    /// <summary>Transparent at first, as are the next two.</summary>
    public required GroupAlpha Coins { get; init; }

    public required GroupAlpha FullText { get; init; }

    public required Graphic Glow { get; init; }

    public void ShowFilled()
    {
        CoinsText.Text = GameUtil.FormatChips(piggyBank.PiggyBankInfo?.PiggyBankTotalCoins ?? 0);
        if (animating) return;
        animating = true;
        Coins.Alpha = 1;
        Coins.FadeTo(0, 0.35f).Ease(Ease.OutSine).Delay(SumSeconds);
        if (!piggyBank.IsPiggyFull) return;
        float place = FullText.Rect.AnchoredPosition.X;
        FullText.Rect.AnchorXTo(place, 0.75f).From(place + FullSlide).Ease(Ease.OutSine);
        Tweens.Sequence().For(this)
            .Append(FullText.FadeTo(1, 0.25f).Ease(Ease.InSine)).Join(Glow.FadeTo(1, 0.25f).Ease(Ease.OutSine))
            .Interval(FullSeconds + 0.5f)
            .Append(FullText.FadeTo(0, 0.5f).Ease(Ease.OutSine)).Join(Glow.FadeTo(0, 0.5f).Ease(Ease.OutSine));
    }
}
