namespace BackgammonAI;

/// <summary>A brain of the computer player: plans a whole turn at once.</summary>
public abstract class BackgammonAIBase
{
    protected readonly BoardRepresentation boardRepresentation = new();

    public abstract List<CheckerOperation> ThinkMove(AIInput input);

    protected virtual void ConvertInputToBoardRepresentation(IReadOnlyList<int> myBoard, IReadOnlyList<int> opponentBoard) =>
        boardRepresentation.Fill(myBoard, opponentBoard);
}
