using Engine;
using Externals;
using Zuvo.NetworkRpc;

namespace Game;

public readonly record struct AdReward(long Coins, long Charges);

/// <summary>Offers any feature's reward in two ways: as it is, or more of it for an advert. Leaving takes it as it is.</summary>
public sealed class WatchAdToDoubleDialog : ZuvoBehaviour
{
    public const string Path = "UI/WatchAdToDoubleDialog";

    [Inject] private readonly WaitForAdManager adverts = null!;
    [Inject] private readonly WatchAdToDoubleDialogStateCacher owed = null!;
    [Inject] private readonly RewardClaims claims = null!;
    [Inject] private readonly EarningAnimations animations = null!;
    private readonly ClaimingDialog dialog = new();
    private readonly RewardChoice normal = RewardChoice.Plain(), forAd = RewardChoice.ForAdvert();
    private IReadOnlyList<Func<RectTransform?>> prioritySources = [], fallbackSources = [];
    private bool animatesEarning;

    public static ScreenObject Build()
    {
        var offer = new WatchAdToDoubleDialog();
        return RewardChoice.Offer(offer.dialog, offer, offer.normal, offer.forAd);
    }

    /// <summary>
    /// Call it once. The reward sets out from the first that can be seen: the priority sources, the dialog's button, the fallback
    /// sources. Without <paramref name="animateEarning"/> nothing flies from here, and the claims show their rewards themselves.
    /// </summary>
    public void Set<T>(
        string origin,
        AdReward normalReward,
        AdReward forAdReward,
        IReadOnlyList<Func<RectTransform?>> priorityEarningAnimSourceGetters,
        IReadOnlyList<Func<RectTransform?>> fallbackEarningAnimSourceGetters,
        Func<RpcEventDistributor<T>> normalClaim,
        Func<RpcEventDistributor<T>> forAdClaim,
        bool animateEarning)
    {
        (prioritySources, fallbackSources) = (priorityEarningAnimSourceGetters, fallbackEarningAnimSourceGetters);
        animatesEarning = animateEarning;
        normal.Show(normalReward.Coins, normalReward.Charges);
        forAd.Show(forAdReward.Coins, forAdReward.Charges);
        normal.Button.Clicked += ClaimNormal;
        dialog.Dismissed += ClaimNormal;
        forAd.Button.Clicked += () =>
        {
            EnableButtons(false);
            adverts.Show(origin, ClaimForAd, () => EnableButtons(true), SceneObject);
        };

        void ClaimNormal()
        {
            if (normal.Button.Interactable) Claim(normalClaim, normalReward, normal, onFailed: dialog.Leave);
        }

        void ClaimForAd()
        {
            owed.Register(forAdClaim);
            Claim(forAdClaim, forAdReward, forAd, onFailed: () =>
            {
                LogUtil.Log("WatchAdToDoubleDialog ForAdClick failed. Enabling buttons.");
                EnableButtons(true);
            });
        }

        void Claim(Func<RpcEventDistributor<T>> send, AdReward reward, RewardChoice choice, Action onFailed)
        {
            EnableButtons(false);
            var claim = claims.Begin(this);
            var result = send();
            result.OnSuccess.AddSubscriber(_ =>
            {
                owed.Unregister(forAdClaim);
                if (IsDestroyed) return;
                using (claim) AnimateEarning(claim, choice.Button.Rect, reward);
                dialog.Leave();
            });
            result.OnFailed.AddSubscriber(() =>
            {
                claim.Release();
                if (!IsDestroyed) onFailed();
            });
        }
    }

    private void EnableButtons(bool enabled) => normal.Button.Interactable = forAd.Button.Interactable = enabled;

    private void AnimateEarning(RewardClaim claim, RectTransform button, AdReward reward)
    {
        if (!animatesEarning) return;
        var from = prioritySources.Append(() => button).Concat(fallbackSources).Select(Ask)
            .FirstOrDefault(static source => source.Exists() && source.SceneObject.ActiveInHierarchy);
        if (from is null)
        {
            LogUtil.LogError("TryGetSourceTransform did not find any valid anim source. Animation won't play.");
            return;
        }
        claim.FlyCoins(reward.Coins, from, animations.SmallCircleCoinsAnimation);
        claim.FlyCharges(reward.Charges, from);

        static RectTransform? Ask(Func<RectTransform?> getter)
        {
            RectTransform? source = null;
            ZuvoRun.TryRun("TryGetSourceTransform", () => source = getter());
            return source;
        }
    }
}
