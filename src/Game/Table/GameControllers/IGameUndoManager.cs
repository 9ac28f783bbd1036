namespace Game;

public interface IGameUndoStep
{
    void Undo();
}

public interface IGameUndoManagerObserver
{
    void BeforeUndo(IGameUndoStep step);

    void AfterUndo(IGameUndoStep step);
}

/// <summary>The moves of this turn that the player may take back, the latest first.</summary>
public interface IGameUndoManager
{
    void AddStep(IGameUndoStep step);

    void ClearUndoList();

    void UndoStep();

    int GetUndoStepCount();

    void AddObserver(IGameUndoManagerObserver observer);

    void RemoveObserver(IGameUndoManagerObserver observer);
}
