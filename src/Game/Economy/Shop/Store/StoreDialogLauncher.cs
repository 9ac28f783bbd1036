using DataMainServer.GameEvents;
using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

public enum StoreSegment { Default = 0, Coins = 1, Charges = 2, Giftbox = 3, FreeBonuses = 4 }

/// <summary>The one way into the store. An offer may come before it; a purchase on the way ends the walk.</summary>
public sealed class StoreDialogLauncher : ZuvoBehaviour
{
    private const double RestAfterPurchaseSeconds = 3;

    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly IAPStore store = null!;
    [Inject] private readonly GameEventsManager events = null!;
    [Inject] private readonly MenuOfferCoordinator? offers = null;
    [Inject] private readonly Container container = null!;

    /// <summary>Not by the calendar's clock, which can be set back and would keep the store shut.</summary>
    private double? lastPurchaseTime;

    /// <summary>0 is the coin store, 1 the store with segments.</summary>
    public int StoreVersion { get; set; } = FirebaseRemote.Int(FirebaseRemoteKeys.StoreVersion, 0);

    public bool PurchasedRecently => World.Time.Realtime - lastPurchaseTime < RestAfterPurchaseSeconds;

    /// <param name="origin">Names the entry, for analytics.</param>
    /// <param name="showOffer">Has no say: whether an offer comes first is a remote value.</param>
    /// <param name="fadeOutTransform">The store shrinks to it when it closes.</param>
    public void Show(
        string origin, bool showOffer = false, StoreSegment targetSegment = StoreSegment.Default, RectTransform? fadeOutTransform = null)
    {
        List<LauncherTask> tasks = [];
        if (FirebaseRemote.Bool(FirebaseRemoteKeys.ShowOfferBeforeBuyCoins, true) && OfferBeforeStore() is var (offer, path))
            tasks.Add(new LanuncherDialog(() => dialogs.OpenOffer(path, offer, origin)));

        bool hasAdvert = WatchAdDialog.ShouldShow(container);
        bool isBefore = hasAdvert && FirebaseRemote.Bool(FirebaseRemoteKeys.ShowWatchAdBeforeBuyCoins, true);
        bool isAfter = hasAdvert && FirebaseRemote.Bool(FirebaseRemoteKeys.ShowWatchAdStoreClose, false);
        if (isBefore && isAfter)
        {
            LogUtil.LogError(
                "Both FirebaseRemoteKeys.ShowWatchAdBeforeBuyCoins and FirebaseRemoteKeys.ShowWatchAdAfterBuyCoins set to true. " +
                "Only after dialog will be shown.");
        }
        var advert = new LanuncherDialog(() => dialogs.CreateDialog(WatchAdDialog.Path));
        if (isBefore && !isAfter) tasks.Add(advert);
        tasks.Add(new LanuncherDialog(() => OpenStore(origin, targetSegment, fadeOutTransform)));
        if (isAfter) tasks.Add(advert);
        RunLaunchSequence(tasks);
    }

    public Routine RunLaunchSequence(List<LauncherTask> tasks) => StartRoutine(Walk(tasks));

    protected override void OnCreated() => store.OnPurchaseSuccess += NotePurchase;

    protected override void OnDestroyed() => store.OnPurchaseSuccess -= NotePurchase;

    private (GameEvent Offer, string Path)? OfferBeforeStore()
    {
        foreach (var offer in events.GetNotParticipatedActiveEvents())
        {
            if (offers?.GetOffer(offer.EventId) is SpecialOffer { ShowBeforeStoreDialog: true, DialogRes: { Length: > 0 } path })
                return (offer, path);
        }
        return null;
    }

    private IDialog OpenStore(string origin, StoreSegment segment, RectTransform? fadeOutTransform)
    {
        var dialog = dialogs.CreateDialog(StoreVersion == 1 ? SegmentedStoreDialog.Path : StoreDialog.Path);
        (dialog as DialogFadeTo)?.SetFadeOutTransform(fadeOutTransform);
        dialog.SceneObject.GetComponentInChildren<StoreDialog>(includeInactive: true)?.Origin = origin;
        if (dialog.SceneObject.GetComponentInChildren<SegmentedStoreDialog>(includeInactive: true) is { } segmented)
        {
            segmented.Origin = origin;
            segmented.Set(segment);
        }
        return dialog;
    }

    private void NotePurchase(string productId, ProcessPurchaseRes res) => lastPurchaseTime = World.Time.Realtime;

    private IEnumerator<Wait> Walk(List<LauncherTask> tasks)
    {
        foreach (var task in tasks.TakeWhile(_ => !PurchasedRecently))
        {
            task.Begin();
            if (!task.IsDone) yield return Wait.Until(() => task.IsDone);
        }
    }

    public abstract class LauncherTask
    {
        public abstract bool IsDone { get; }

        public abstract void Begin();
    }

    public sealed class LanuncherDialog(LanuncherDialog.CreateDialogDelegate create) : LauncherTask
    {
        private IDialog? dialog;

        public delegate IDialog CreateDialogDelegate();

        public override bool IsDone => dialog.OrNull() is null or { CurrentState: DialogState.HIDDEN };

        public override void Begin() => dialog = create();
    }
}
