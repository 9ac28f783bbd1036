using System.Numerics;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>Tells the player of his rank, and claims the coins and the trophy that come with it.</summary>
public sealed partial class LeaderboardYesterdayRankingDialog : NotificationClaimDialog
{
    public const string Path = "UI/LeaderboardYesterdayRankingDialog";

    private const float BeforeTrophy = 0.5f, TrophySeconds = 0.2f, AfterClaim = 0.5f;

    private PersistentNotification? notification;

    /// <summary>The server has answered.</summary>
    public event Action? OnClaim;

    public required Label DescriptionText { get; init; }

    public required Button ClaimButton { get; init; }

    /// <summary>In its place, when there is no reward.</summary>
    public required Button OkButton { get; init; }

    public required CurrencyRewardItem Coins { get; init; }

    public required TrophyRenderUI TrophyRenderUI { get; init; }

    /// <summary>Stands where the trophy would.</summary>
    public required SceneObject WithoutTrophy { get; init; }

    public required SceneObject FireworksEffect { get; init; }

    public required AudioUnit CupFadeInSound { get; init; }

    public required IReadOnlyList<AudioUnit> OpeningSounds { get; init; }

    public void Set(string title, string message, PersistentNotification notification)
    {
        (TitleText.Text, DescriptionText.Text, this.notification) = (title, message, notification);
        var reward = notification.ClaimableReward;
        bool hasTrophy = !string.IsNullOrEmpty(reward?.Trophy);
        Coins.Set(reward?.Coins ?? 0);
        (ClaimButton.SceneObject.Active, OkButton.SceneObject.Active) = (reward is not null, reward is null);
        (TrophyRenderUI.SceneObject.Active, WithoutTrophy.Active) = (hasTrophy, !hasTrophy);
        if (!hasTrophy) return;
        TrophyRenderUI.SetTrophyId(reward?.Trophy);
        TrophyRenderUI.Transform.LocalScale = Vector3.Zero;
        TrophyRenderUI.Transform.ScaleTo(1, TrophySeconds).Delay(BeforeTrophy).OnStart(() => CupFadeInSound.Play());
    }

    public void OnClaimClick()
    {
        if (!TryBeginClaim(ClaimButton)) return;
        var claim = Claims.Begin(this, Counters.Coins);
        Redeem(notification, paid =>
        {
            claim.FlyCoins(paid?.Coins ?? 0, ClaimButton.Rect, Animations.LargeRectCoinsAnimation);
            if (paid is not null) claim.FlyTrophy(notification?.ClaimableReward?.Trophy, TrophyRenderUI.Rect);
            RunAfter(AfterClaim, Close);
            OnClaim?.Invoke();
        }, onFail: () =>
        {
            claim.Release();
            Close();
        });
    }

    protected override void OnStarted()
    {
        ClaimButton.Clicked += OnClaimClick;
        OkButton.Clicked += OnClaimClick;
        foreach (var sound in OpeningSounds) sound.Play();
        FireworksEffect.Active = true;
    }
}
