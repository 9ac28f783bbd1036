using Engine;

namespace Game;

/// <inheritdoc/>
public sealed class GameUndoManager : IGameUndoManager
{
    private readonly Stack<IGameUndoStep> steps = new();
    private readonly List<IGameUndoManagerObserver> observers = [];
    [Inject] private readonly Container container = null!;

    public void AddStep(IGameUndoStep step)
    {
        container.Inject(step);
        steps.Push(step);
    }

    public void ClearUndoList() => steps.Clear();

    public void UndoStep()
    {
        if (!steps.TryPop(out var step)) return;
        // Who hears of it may stop listening.
        var listening = observers.ToArray();
        foreach (var observer in listening) observer.BeforeUndo(step);
        step.Undo();
        foreach (var observer in listening) observer.AfterUndo(step);
    }

    public int GetUndoStepCount() => steps.Count;

    public void AddObserver(IGameUndoManagerObserver observer) => observers.Add(observer);

    public void RemoveObserver(IGameUndoManagerObserver observer) => observers.Remove(observer);
}
