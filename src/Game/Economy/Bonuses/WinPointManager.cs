/*
 * Mirrors the server's count of win points and tells listeners whenever it is set. The count
 * arrives through SetWinPoints, through the service's event or through a successful claim, and all
 * three end in Set. Initialize and Dispose belong together: without the second, the service would
 * go on holding and calling this manager.
 */
using DataMainServer.Giftboxes;
using Engine;
using Externals;

namespace Game;

/// <summary>Won games earn points, and ten of them fill a giftbox. The server counts them.</summary>
public sealed class WinPointManager : IInitializable, IDisposable
{
    public const int MaxWinPoints = 10;

    [Inject] private readonly MainServerConnection mainServer = null!;

    public event Action<int>? OnWinPointsChange;

    public int WinPoints { get; private set; }

    public bool CanClaim => WinPoints >= MaxWinPoints;

    public void Initialize() => mainServer.GiftboxesService.OnWinPointsChanged += OnWinPointsChanged;

    public void Dispose() => mainServer.GiftboxesService.OnWinPointsChanged -= OnWinPointsChanged;

    public void SetWinPoints(GiftboxAuthInfo? info)
    {
        // Info without win points leaves the last count standing and raises no event.
        if (info?.WinPointsInfo is not { CurrentWinPointCount: var count }) return;
        LogUtil.Log($"SetWinPoints {count}");
        Set(count);
    }

    /// <summary>The callbacks run only while their target exists.</summary>
    public void ClaimGiftbox(Action<ClaimWinPointBoxRes>? onComplete, Action? onFail, EngineObject? target)
    {
        var complete = CallbackWithTarget.Create(onComplete, target);
        var fail = CallbackWithTarget.Create(onFail, target);
        mainServer.GiftboxesService.ClaimWinPointBox(new ClaimWinPointBoxReq())
            .NotSettingTargetOnPurpose()
            .OnComplete(answer =>
            {
                // Runs before the callback, which therefore already reads a count of 0. It does
                // not hang on target as the callbacks do, and any other result leaves the count
                // alone.
                if (answer.Result == ClaimWinPointBoxResult.SUCCESS) Set(0);
                complete.Invoke(answer);
                Analytics.Event("WinPointManager_ClaimSuccess", new() { ["Result"] = answer.Result });
            })
            .OnFailed(() =>
            {
                fail.Invoke();
                LogUtil.Log("Failed to claim the winpoint giftbox.");
            });
    }

    private void OnWinPointsChanged(WinPointsChangedEvt change)
    {
        LogUtil.Log($"GiftboxesService_OnWinPointsChanged {change.CurrentWinPointCount}");
        Set(change.CurrentWinPointCount);
    }

    /// <summary>
    /// Raises the event on every call, even when the count is the same as before.
    /// </summary>
    private void Set(int count)
    {
        WinPoints = count;
        OnWinPointsChange?.Invoke(count);
    }
}
