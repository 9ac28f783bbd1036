using Externals;

namespace Game;

/// <summary>
/// In the menu: a gift code from a link or a push message opens its dialog, filled in. It is consumed only then, so one whose
/// turn never came is queued again at the next entry.
/// </summary>
public sealed class PromoCodeDeeplinkHandler(DeepLinkManager deepLinks, PushNotificationHandler pushes, DialogManager dialogManager)
    : IDisposable
{
    /// <summary>A link is listed a frame before it is announced, and so may be met twice.</summary>
    private readonly HashSet<object> queued = [];
    private StartSequence startSequence = null!;

    public void ConsumeUrlsAndSubscribe(StartSequence sequence)
    {
        startSequence = sequence;
        Dispose();
        deepLinks.OnHandleLink += TryHandleLink;
        pushes.OnHandleNotification += TryHandleNotification;
        foreach (var link in deepLinks.UnconsumedLinks) TryHandleLink(link);
        foreach (var notification in pushes.UnconsumedNotifications) TryHandleNotification(notification);
    }

    public void Dispose()
    {
        deepLinks.OnHandleLink -= TryHandleLink;
        pushes.OnHandleNotification -= TryHandleNotification;
    }

    private void TryHandleLink(DeepLinkManager.Link link)
    {
        if (DeepLinkParsers.PromoCode.TryParseValue(link, out string? code) && queued.Add(link))
            ProcessPromoCode(code, () => deepLinks.ConsumeLink(link));
    }

    private void TryHandleNotification(PushNotificationHandler.Notification notification)
    {
        if (notification.GetParameter("promocode", null) is { } code && queued.Add(notification))
            ProcessPromoCode(code, () => pushes.ConsumeNotification(notification));
    }

    private void ProcessPromoCode(string promoCode, Action onConsumed)
    {
        LogUtil.Log("Process promo code: " + promoCode);
        startSequence.AddDialog(() =>
        {
            onConsumed();
            var dialog = dialogManager.CreateDialog(PromoCodeDialog.Path);
            dialog.SceneObject.GetComponentInChildren<PromoCodeDialog>(includeInactive: true)!.SetPromoCode(promoCode);
            return dialog;
        });
    }
}
