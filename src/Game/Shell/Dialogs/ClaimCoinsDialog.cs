using System.Numerics;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>Celebrates a rank or a win, and claims the coins and the trophy that its notification holds.</summary>
public sealed partial class ClaimCoinsDialog : NotificationClaimDialog
{
    public const string Path = "UI/ClaimCoinsDialog";

    private const float TrophyAfterSeconds = 0.5f, TrophyGrowsSeconds = 0.2f, CloseAfterSeconds = 0.5f;

    private PersistentNotification? notification;

    /// <summary>The server has answered, with a reward or without.</summary>
    public event Action? OnClaim;

    public required Label DescriptionText { get; init; }

    public required CurrencyRewardItem Coins { get; init; }

    public required TrophyRenderUI TrophyView { get; init; }

    /// <summary>Stands where there is no trophy.</summary>
    public required SceneObject Emblem { get; init; }

    public required Button ClaimButton { get; init; }

    public required Button OkButton { get; init; }

    public required SceneObject Fireworks { get; init; }

    public required IReadOnlyList<AudioUnit> Fanfare { get; init; }

    public required AudioUnit TrophySound { get; init; }

    /// <param name="title">Above all.</param>
    /// <param name="message">What it is for.</param>
    /// <param name="notification">Is removed by the claim.</param>
    /// <param name="clubTrophy">Shown where the reward has none. It belongs to the club, so it doesn't fly to the player.</param>
    public void Set(string title, string message, PersistentNotification notification, string? clubTrophy = null)
    {
        (TitleText.Text, DescriptionText.Text, this.notification) = (title, message, notification);
        var reward = notification.ClaimableReward;
        (ClaimButton.SceneObject.Active, OkButton.SceneObject.Active) = (reward is not null, reward is null);
        Coins.Set(reward?.Coins ?? 0);
        ShowTrophy(reward is null ? null : string.IsNullOrEmpty(reward.Trophy) ? clubTrophy : reward.Trophy);
    }

    protected override void OnStarted()
    {
        foreach (var sound in Fanfare) sound.Play();
        Fireworks.Active = true;
        ClaimButton.Clicked += () => Claim(ClaimButton);
        OkButton.Clicked += () => Claim(OkButton);
    }

    private void ShowTrophy(string? trophy)
    {
        bool hasTrophy = !string.IsNullOrEmpty(trophy);
        (TrophyView.SceneObject.Active, Emblem.Active) = (hasTrophy, !hasTrophy);
        if (!hasTrophy) return;
        TrophyView.SetTrophyId(trophy);
        TrophyView.Transform.LocalScale = Vector3.Zero;
        RunAfter(TrophyAfterSeconds, () =>
        {
            TrophySound.Play();
            TrophyView.Transform.ScaleTo(1, TrophyGrowsSeconds);
        });
    }

    private void Claim(Button button)
    {
        if (!TryBeginClaim(button)) return;
        var claim = Claims.Begin(this, Counters.Coins);
        Redeem(notification, paid =>
        {
            claim.FlyCoins(paid?.Coins ?? 0, button.Rect, Animations.LargeRectCoinsAnimation);
            if (paid is not null) claim.FlyTrophy(notification?.ClaimableReward?.Trophy, TrophyView.Rect);
            RunAfter(CloseAfterSeconds, Close);
            OnClaim?.Invoke();
        }, onFail: () =>
        {
            claim.Release();
            Close();
        });
    }
}
