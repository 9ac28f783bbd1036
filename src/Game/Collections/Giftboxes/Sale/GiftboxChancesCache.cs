using DataMainServer.Giftboxes;

namespace Game;

/// <summary>Asks once what the giftboxes may hold.</summary>
public sealed class GiftboxChancesCache(MainServerConnection mainServer)
{
    private bool isCallInProgress;

    public event Action? OnDownloaded;

    /// <summary>None until the server has answered.</summary>
    public IReadOnlyDictionary<GiftboxType, GiftboxTypeInfo>? CachedResponse { get; private set; }

    public void TryDownloadInfo()
    {
        if (CachedResponse is not null || isCallInProgress) return;
        isCallInProgress = true;
        mainServer.GiftboxesService.GetGiftboxTypeInfo(new GetGiftboxTypeInfoReq())
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                (isCallInProgress, CachedResponse) = (false, answer.BoxTypeInfo);
                OnDownloaded?.Invoke();
            })
            .OnFailed(() => isCallInProgress = false);
    }
}
