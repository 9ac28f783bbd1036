using DataMainServer.GameEvents;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;

namespace Game;

/// <summary>One entry into the menu, as the steps of its <see cref="StartSequence"/> see it: what they ask, and where they queue.</summary>
public sealed class MenuEntry(Container services, IStartSequenceRateLimiter limiter, int menuLaunchTimes)
{
    public Container Services => services;

    /// <summary>For what is shown in any case.</summary>
    public SequenceRunner Queue { get; } = services.Resolve<SequenceRunner>();

    /// <summary>For what competes for the player's attention.</summary>
    public IStartSequenceRateLimiter Limited => limiter;

    /// <summary>Earlier entries since the program started.</summary>
    public int MenuLaunchTimes => menuLaunchTimes;

    public bool FreshLaunch => menuLaunchTimes == 0;

    public int Level => Get<UserRepStorage>().UserRepData?.Level ?? 0;

    /// <summary>Set by a step after which nothing more may be queued this time.</summary>
    public bool EarlyQuit { get; set; }

    /// <summary>What a past season has left is being claimed without a show, so no step opens its tickets.</summary>
    public bool BattlePassRewardsCancelled { get; set; }

    /// <summary>False when a step has turned to a page of its own.</summary>
    public bool FindClosestBet { get; set; } = true;

    /// <summary>The player is on the way to the next game, and is told only what can't wait.</summary>
    public bool OnlyShowEssentialDialogs => Get<MainMenuStartMatchMaking>().ShouldStartMatchMaking;

    /// <summary>The day's gift or a gift code greets the player: whoever wants something of him waits for the next entry.</summary>
    public bool BringsGift =>
        BonusSteps.GreetsWithWelcomeGift(this) || Get<DeepLinkManager>().UnconsumedLinks.Any(DeepLinkParsers.PromoCode.CanParse);

    /// <summary>Popups that take turns with one another. Events enter themselves before the offers do.</summary>
    public List<(GameEventId Kind, Action Ask)> EventsAndOffers { get; } = [];

    /// <summary>Those that the server holds for the player now.</summary>
    public List<PersistentNotification> Notifications(PersistentNotificationType type) =>
        [.. Get<PersistentNotificationsManager>().GetAll(type)];

    public T Get<T>() => services.Resolve<T>();

    /// <summary>A dialog to be queued. It is opened and set up when its turn comes, and the queue waits until it has gone.</summary>
    /// <param name="path">Of the dialog.</param>
    /// <param name="setUp">Gets its component.</param>
    /// <param name="isWanted">Asked when its turn comes: its reason may have gone.</param>
    public BehaviourDialog Dialog<T>(string path, Action<T> setUp, Func<bool>? isWanted = null) where T : class => new(() =>
    {
        if (isWanted?.Invoke() == false) return null;
        var dialog = Get<DialogManager>().CreateDialog(path);
        setUp(dialog.SceneObject.GetComponentInChildren<T>(includeInactive: true)
            ?? throw new InvalidOperationException($"\"{path}\" has no {typeof(T).Name}."));
        return dialog;
    });
}
