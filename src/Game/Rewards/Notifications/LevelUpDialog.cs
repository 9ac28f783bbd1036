using System.Numerics;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Celebrates a new level, and claims in one go the rewards of all levels since the last time.</summary>
public sealed partial class LevelUpDialog : NotificationClaimDialog
{
    public const string Path = "UI/LevelUpDialog";

    private const float BeforeStars = 0.2f, StarSeconds = 0.4f, AfterFlight = 0.5f, BeforeTurn = 0.55f;

    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    private Stack<PersistentNotification> notificationStack = [];
    private RewardClaim? claim;
    private long combinedCoins;

    public required LevelSeal Seal { get; init; }

    public required ParticleEmitter Sparks { get; init; }

    public required Button ConfirmButton { get; init; }

    public required Button CloseButton { get; init; }

    public required CurrencyRewardItem Coins { get; init; }

    /// <summary>Shows the trophy of the highest level that has one.</summary>
    public required TrophyRenderSingleFrameUI Trophy { get; init; }

    public required SceneObject TrophyRoot { get; init; }

    /// <summary>In the order in which they come, each with its sound.</summary>
    public required IReadOnlyList<(Transform Star, AudioUnit Sound)> Stars { get; init; }

    public required IReadOnlyList<AudioUnit> OpeningSounds { get; init; }

    /// <param name="notifications">Are claimed from the top.</param>
    /// <param name="levelAfterLastLevelUp">The level that is celebrated.</param>
    public void Set(Stack<PersistentNotification> notifications, int levelAfterLastLevelUp)
    {
        notificationStack = notifications;
        TitleText.Text = Translator.T(LocKey.LEVELEDUP_DIALOG_TITLE, levelAfterLastLevelUp);
        Seal.Level = levelAfterLastLevelUp;
        long coins = notifications.Sum(static each => Math.Max(0, each.ClaimableReward?.Coins ?? 0));
        Coins.Set(coins);
        string? trophy = notifications.Select(static each => each.ClaimableReward?.Trophy)
            .FirstOrDefault(static id => id is { Length: > 0 });
        TrophyRoot.Active = trophy is not null;
        if (trophy is not null) Trophy.SetTrophy(trophy);
        if (coins > 0) claim ??= Claims.Begin(this, Counters.Coins);
    }

    public void Claim()
    {
        if (TryBeginClaim(ConfirmButton)) ClaimNext(claim ??= Claims.Begin(this, Counters.None));
    }

    protected override void OnStarted()
    {
        ConfirmButton.Clicked += Claim;
        CloseButton.Clicked += Claim;
        foreach (var sound in OpeningSounds) sound.Play();
        var stars = Tweens.Sequence().For(this).Interval(BeforeStars);
        foreach (var (star, sound) in Stars)
        {
            star.LocalScale = Vector3.Zero;
            stars.Call(() => sound.Play())
                .Append(star.ScaleTo(1, StarSeconds).Ease(Ease.OutBack))
                .Join(star.SpinTo(star.LocalEulerAngles + new Vector3(0, 0, 360), StarSeconds).Ease(Ease.OutQuint));
        }
        TurnSeal();
        frameRateControl.BurstToHighFPS((float)stars.TotalSeconds);
    }

    /// <summary>It comes with the old level, and the new one is on its other side.</summary>
    private void TurnSeal()
    {
        int level = Seal.Level--;
        Tweens.Sequence().For(Seal).Interval(BeforeTurn)
            .Append(Seal.Transform.ScaleTo(new Vector3(0, 1.15f, 1), 0.15f).Ease(Ease.InQuad))
            .Call(() =>
            {
                Seal.Level = level;
                Sparks.Emit(24);
            })
            .Append(Seal.Transform.ScaleTo(1, 0.45f).Ease(Ease.OutBack));
    }

    private void ClaimNext(RewardClaim claim)
    {
        var from = ConfirmButton.Rect;
        if (!notificationStack.TryPop(out var notification))
        {
            claim.FlyCoins(combinedCoins, from, Animations.LargeRectCoinsAnimation);
            RunAfterIndependent(combinedCoins > 0 ? AfterFlight : 0, Close);
            return;
        }
        Redeem(notification, paid =>
        {
            combinedCoins += paid?.Coins ?? 0;
            if (paid is not null) claim.FlyTrophy(notification.ClaimableReward?.Trophy, from);
            ClaimNext(claim);
        }, onFail: () => ClaimNext(claim));
    }
}
