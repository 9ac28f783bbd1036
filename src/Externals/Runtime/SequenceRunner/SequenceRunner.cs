using Engine;

namespace Externals;

/// <summary>
/// Does one thing after the other where several want to be shown: dialogs, hints, waits for an answer. A task that fails is
/// logged and counts as done. The queue dies with its scene.
/// </summary>
public sealed class SequenceRunner : ZuvoBehaviour
{
    /// <summary>Seconds between two dialogs, so that none takes the place of another abruptly.</summary>
    private const float DialogDelay = 0.2f;

    private readonly List<BehaviourTask> sequenceList = [];
    [Inject] private readonly Container diContainer = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public enum UpdateType
    {
        UPDATE,

        /// <summary>The owner calls <see cref="ManualUpdate"/>.</summary>
        MANUAL_UPDATE,
    }

    public UpdateType UpdateMethod { get; set; }

    /// <summary>While this says no to a task, it waits, and the next one to which it says yes overtakes it. The running one goes on.</summary>
    public Predicate<BehaviourTask> MayBegin { get; set; } = static _ => true;

    public BehaviourTask? CurrentTask { get; private set; }

    /// <summary>Those that wait, in their order.</summary>
    public IReadOnlyList<BehaviourTask> ScheduledTasks => sequenceList;

    public bool IsEmpty => CurrentTask is null && sequenceList.Count == 0;

    public void Add(BehaviourTask task) => sequenceList.Add(task);

    public void AddAction(Action action) => Add(new BehaviourAction(action));

    public void AddWaitFor(WaitForBehaviour.WaitForAction action) => Add(new WaitForBehaviour(action));

    public void AddDelay(float seconds) => Add(new BehaviourDelay(seconds));

    public void AddDialog(BehaviourDialog dialog) => InsertDialog(sequenceList.Count, dialog);

    public void AddDialog(BehaviourDialog.CreateDialogDelegate createDialog) => AddDialog(new BehaviourDialog(createDialog));

    public void AddDialog(string resourceName) => AddDialog(() => dialogManager.CreateDialog(resourceName));

    /// <param name="index">0 is next.</param>
    /// <param name="task">What to do there.</param>
    public void Insert(int index, BehaviourTask task)
    {
        if (index < 0 || index > sequenceList.Count)
        {
            EngineLog.Error($"SequenceRunner Insert index out of range. Index: {index}, sequenceList.Count: {sequenceList.Count}Adding at the end.");
            index = sequenceList.Count;
        }
        sequenceList.Insert(index, task);
    }

    public void InsertAction(int index, Action action) => Insert(index, new BehaviourAction(action));

    public void InsertDelay(int index, float seconds) => Insert(index, new BehaviourDelay(seconds));

    public void InsertDialog(int index, BehaviourDialog dialog)
    {
        Insert(index, dialog);
        // Who has closed the last dialog waits for nothing any more.
        Insert(index + 1, new BehaviourDelay(DialogDelay) { MayUseMenu = () => sequenceList.Count == 0 });
    }

    public void InsertDialog(int index, BehaviourDialog.CreateDialogDelegate createDialog) => InsertDialog(index, new BehaviourDialog(createDialog));

    /// <summary>Waits only for dialogs that slide: any other is shown, and the next task begins.</summary>
    public void InsertDialog(int index, string resourceName) => InsertDialog(index, () => dialogManager.CreateDialog<DialogSimple>(resourceName));

    /// <summary>Without the running one.</summary>
    public int GetCount() => sequenceList.Count;

    /// <inheritdoc cref="GetCount"/>
    public int GetCountOfType(Type type) => sequenceList.Count(task => task.GetType() == type);

    /// <summary>Whoever queued them is not told. The running task goes on.</summary>
    public void WARNING_RemoveAllScheduledTasks() => sequenceList.Clear();

    public void ManualUpdate(float deltatime)
    {
        if (CurrentTask is { } running) Advance(running, deltatime, isNew: false);
        while (CurrentTask is null && sequenceList.Find(MayBegin) is { } next)
        {
            CurrentTask = next;
            sequenceList.Remove(next);
            Advance(next, deltatime, isNew: true);
        }
    }

    protected override void OnUpdated()
    {
        if (UpdateMethod == UpdateType.UPDATE) ManualUpdate(World.Time.Delta);
    }

    private void Advance(BehaviourTask task, float deltaTime, bool isNew)
    {
        try
        {
            if (isNew)
            {
                diContainer.Inject(task);
                task.Begin();
            }
            if (task.Tick(deltaTime) == BehaviourTask.Result.RUNNING) return;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
        CurrentTask = null;
    }
}
