using Engine;
using Externals;

namespace Game;

/// <summary>
/// Tells the player at each entry into the menu, one thing after the other, what has happened and what is on offer. The steps stand
/// in <see cref="StartSteps"/>; whatever comes up later is added here, or inserted at 0 to come next.
/// </summary>
public sealed class StartSequence : ZuvoBehaviour
{
    [Inject] private readonly Container container = null!;
    [Inject] private readonly SequenceRunner runner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly MenuVisits visits = null!;
    [Inject] private readonly Lazy<RoomPanel> rooms = null!;

    /// <summary>All that the player can press in the menu itself.</summary>
    public required GroupAlpha MenuControls { get; init; }

    /// <summary>A task runs that wants the player for itself: the menu takes neither clicks nor keys.</summary>
    public bool BlocksMenu => runner.CurrentTask is not (null or IBehaviourTaskAllowMenuClicks { AllowMenuClicks: true });

    /// <summary>Not while the player waits for an opponent.</summary>
    public bool CanStartNewSequenceItem => !IsOpen<MatchMakingDialog>();

    private IStartSequenceRateLimiter Limiter =>
        field ??= new StartSequenceRateLimiter(runner, isFreshLaunch: visits.MenuLaunchTimes == 0, visits.FirstMenuEntryTime);

    public void Add(BehaviourTask task) => runner.Add(task);

    public void AddAction(Action action) => runner.AddAction(action);

    public void AddDelay(float seconds) => runner.AddDelay(seconds);

    public void AddDialog(BehaviourDialog dialog) => runner.AddDialog(dialog);

    public void AddDialog(string path) => runner.AddDialog(path);

    public void AddDialog(BehaviourDialog.CreateDialogDelegate createDialog) => runner.AddDialog(createDialog);

    /// <summary>Only while this entry has not shown its share of popups.</summary>
    public void AddDialogLimited(BehaviourDialog dialog, string key) => Limiter.AddDialog(dialog, ShowRequestInfo.EveryEntry(key));

    /// <inheritdoc cref="AddDialogLimited(BehaviourDialog, string)"/>
    public void AddDialogLimited(string path, string key) => Limiter.AddDialog(path, ShowRequestInfo.EveryEntry(key));

    /// <inheritdoc cref="AddDialogLimited(BehaviourDialog, string)"/>
    public void AddDialogLimited(BehaviourDialog.CreateDialogDelegate createDialog, string key) =>
        Limiter.AddDialog(createDialog, ShowRequestInfo.EveryEntry(key));

    public void Insert(int index, BehaviourTask task) => runner.Insert(index, task);

    public void InsertAction(int index, Action action) => runner.InsertAction(index, action);

    public void InsertDelay(int index, float seconds) => runner.InsertDelay(index, seconds);

    public void InsertDialog(int index, BehaviourDialog dialog) => runner.InsertDialog(index, dialog);

    public void InsertDialog(int index, string path) => runner.InsertDialog(index, path);

    public void InsertDialog(int index, BehaviourDialog.CreateDialogDelegate createDialog) => runner.InsertDialog(index, createDialog);

    public int GetCount() => runner.GetCount();

    public int GetCountOfType(Type type) => runner.GetCountOfType(type);

    /// <inheritdoc cref="SequenceRunner.WARNING_RemoveAllScheduledTasks"/>
    public void WARNING_RemoveAllScheduledTasks() => runner.WARNING_RemoveAllScheduledTasks();

    protected override void OnStarted()
    {
        StartStep.Run(StartSteps.All, new MenuEntry(container, Limiter, visits.MenuLaunchTimes));
        // Once the menu has opened, this comes by itself, so it waits while a friend's challenge is open. What the player presses or buys
        // meanwhile doesn't.
        var news = runner.ScheduledTasks.SkipWhile(static task => task is not BehaviourDialog).ToHashSet();
        // A dialog keeps a picture of the screen below, which must not be caught between two pages.
        runner.MayBegin = task => CanStartNewSequenceItem && !rooms.Value.HorizontalScrollSnap.IsGliding
            && !(news.Contains(task) && IsOpen<FriendGameInvitationDialog>());
        visits.Count();
    }

    protected override void OnLateUpdated()
    {
        MenuControls.BlocksPointer = !BlocksMenu;
        if (BlocksMenu && World.Input.Selected?.Transform.IsWithin(MenuControls.Transform) == true) World.Input.Select(null);
    }

    private bool IsOpen<T>() where T : class =>
        dialogManager.ActiveDialogs.Exists(static dialog => dialog.SceneObject.GetComponentInChildren<T>() is not null);
}
