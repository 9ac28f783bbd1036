using System.Numerics;
using DataMainServer.ScratchCardService;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public enum CoinImageSize { Small = 0, Medium = 1, Large = 2 }

/// <summary>
/// The squares of a card under their sand. It is done when all that bear the prize are freed; the others may stay covered.
/// </summary>
public sealed partial class ScratchCardScratcher : Component
{
    /// <summary>A square is freed with so much of all of it, or of its sum.</summary>
    private const float OfSquare = 0.9f, OfAmount = 0.5f;

    private const double BetweenSounds = 0.16;
    private const float Gust = 0.7f;

    private ScratchableItem[] winners = [];
    private Action? onComplete;
    private double lastSound;

    public required ScratchSurface Surface { get; init; }

    public required IReadOnlyList<ScratchableItem> Squares { get; init; }

    public required ParticleEmitter Crumbs { get; init; }

    /// <summary>Shows what to do, until the player does it.</summary>
    public required SceneObject Hint { get; init; }

    public static CoinImageSize SizeOf(long coins, IEnumerable<long> all) => all.Distinct().Count(other => other > coins) switch
    {
        0 => CoinImageSize.Large,
        1 or 2 => CoinImageSize.Medium,
        _ => CoinImageSize.Small,
    };

    public void Scratch(Action onComplete, ClaimScratchCardRes answer)
    {
        if (this.onComplete is not null) return;
        this.onComplete = onComplete;
        long[] sums = [.. answer.CardContent?.RewardsInSquares?.Select(static square => square.Coins) ?? []];
        foreach (var (square, coins) in Squares.Zip(sums)) square.Set(coins, SizeOf(coins, sums));
        winners = [.. Squares.Take(sums.Length).Where(square => square.Coins == answer.EarnedReward?.Coins)];
        Surface.TakesStrokes = Hint.Active = true;
        // A prize that no square bears is shown as it is.
        if (winners.Length == 0) Finish();
    }

    protected override void OnCreated() => Surface.Scratched += OnScratch;

    private void OnScratch(Vector2 place)
    {
        Hint.Active = false;
        Scatter(place, 3);
        if (World.Time.Now >= lastSound + BetweenSounds)
        {
            lastSound = World.Time.Now;
            GameSounds.Named("Scratch").Play();
        }
        if (winners.All(square => Surface.BareShareOf(square.AmountArea) > OfAmount || Surface.BareShareOf(square.Area) > OfSquare))
            Finish();
    }

    private void Scatter(Vector2 place, int crumbs)
    {
        Crumbs.Transform.Position = Surface.Transform.TransformPoint(new Vector3(place, 0));
        Crumbs.Emit(crumbs);
    }

    /// <summary>No half a star stays on the card: the rest of the sand goes, and those that have won nothing step back.</summary>
    private void Finish()
    {
        Surface.TakesStrokes = Hint.Active = false;
        foreach (var square in winners)
        {
            Surface.Reveal(square.Area);
            square.TurnRewardGold();
        }
        foreach (var square in Squares.Except(winners)) square.StepBack(Gust);
        Surface.BlowAway(Gust, place => Scatter(place, 5));
        GameSounds.Named("Star3").Play();
        onComplete?.Invoke();
    }
}

/// <summary>One square, and the sum that it bears.</summary>
public sealed class ScratchableItem : Component
{
    /// <summary>On the surface.</summary>
    public required SKRect Area { get; init; }

    /// <inheritdoc cref="Area"/>
    public required SKRect AmountArea { get; init; }

    public required Label AmountText { get; init; }

    public required ThingGraphic CoinPicture { get; init; }

    public required Graphic Gold { get; init; }

    public required ParticleEmitter Sparks { get; init; }

    public required GroupAlpha Light { get; init; }

    public long Coins { get; private set; }

    public void Set(long coins, CoinImageSize size)
    {
        (Coins, AmountText.Text) = (coins, coins > 0 ? GameUtil.FormatChips(coins) : "");
        CoinPicture.Thing = size switch { CoinImageSize.Large => Wares.Chest, CoinImageSize.Medium => Wares.Bowl, _ => Wares.Stacks };
    }

    public void StepBack(float delay) => Light.FadeTo(0.42f, 0.5f).Delay(delay).Ease(Ease.OutSine);

    public void TurnRewardGold()
    {
        Gold.FadeTo(1, 0.5f).Delay(0.1f).Ease(Ease.OutSine);
        CoinPicture.Transform.PunchScale(new Vector3(0.3f), 0.6f, swings: 3);
        Sparks.Emit(22);
    }
}
