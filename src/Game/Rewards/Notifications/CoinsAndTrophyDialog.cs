using System.Numerics;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>Celebrates a rank or a win with fireworks, and claims the coins and the trophy that its notification holds.</summary>
public abstract partial class CoinsAndTrophyDialog : NotificationClaimDialog
{
    private const float TrophyAfterSeconds = 0.5f, TrophyGrowsSeconds = 0.2f, CloseAfterSeconds = 0.5f;

    private PersistentNotification? notification;

    /// <summary>The server has answered, with a reward or without.</summary>
    public event Action? OnClaim;

    public required Label DescriptionText { get; init; }

    public required AudioUnit TrophySound { get; init; }

    /// <param name="title">Above all.</param>
    /// <param name="message">What it is for.</param>
    /// <param name="notification">Is removed by the claim.</param>
    /// <param name="clubTrophy">Shown where the reward has none. It belongs to the club, so it doesn't fly to the player.</param>
    public void Set(string title, string message, PersistentNotification notification, string? clubTrophy = null)
    {
        (TitleText.Text, DescriptionText.Text, this.notification) = (title, message, notification);
        var reward = notification.ClaimableReward;
        (ClaimButton.SceneObject.Active, okButton.SceneObject.Active) = (reward is not null, reward is null);
        coins.Set(reward?.Coins ?? 0);
        ShowTrophy(reward is null ? null : string.IsNullOrEmpty(reward.Trophy) ? clubTrophy : reward.Trophy);
    }

    protected override void OnStarted()
    {
        foreach (var sound in RewardStele.Fanfare) sound.Play();
        fireworks.Active = true;
        ClaimButton.Clicked += () => Claim(ClaimButton);
        okButton.Clicked += () => Claim(okButton);
    }

    private void ShowTrophy(string? trophy)
    {
        bool hasTrophy = !string.IsNullOrEmpty(trophy);
        (trophyView.SceneObject.Active, withoutTrophy.Active) = (hasTrophy, !hasTrophy);
        if (!hasTrophy) return;
        trophyView.SetTrophyId(trophy);
        trophyView.Transform.LocalScale = Vector3.Zero;
        RunAfter(TrophyAfterSeconds, () =>
        {
            TrophySound.Play();
            trophyView.Transform.ScaleTo(1, TrophyGrowsSeconds);
        });
    }

    private void Claim(Button button)
    {
        if (!TryBeginClaim(button)) return;
        var claim = Claims.Begin(this, Counters.Coins);
        Redeem(notification, paid =>
        {
            claim.FlyCoins(paid?.Coins ?? 0, button.Rect, Animations.LargeRectCoinsAnimation);
            if (paid is not null) claim.FlyTrophy(notification?.ClaimableReward?.Trophy, trophyView.Rect);
            RunAfter(CloseAfterSeconds, Close);
            OnClaim?.Invoke();
        }, onFail: () =>
        {
            claim.Release();
            Close();
        });
    }
}
