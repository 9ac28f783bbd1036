using Board;

namespace BackgammonAI;

/// <summary>The ways of playing the middle game. Only running, blitz and random play are played; the rest have names only.</summary>
public enum CurrentStrategy
{
    NONE = 0,
    RUNNING = 1,
    HOLDING = 2,
    PRIMING = 3,
    BLITZ = 4,
    BACK = 5,
    RANDOM = 6,
}

/// <summary>
/// The computer player's brain for one game: it counts its turns, for the first is played from the book. It knows the position
/// and the dice, but trusts them, and the turn that it plans may use fewer dice than the rules ask for; see <see cref="PlannedTurn"/>.
/// </summary>
public sealed class BackgammonAIBasic(RandomRange random) : BackgammonAIBase
{
    private readonly AIOpening opening = new();
    private readonly AIOpeningResponse openingResponse = new();
    private readonly AIRunningStrategy runningStrategy = new();
    private readonly AIBlitzStrategy blitzStrategy = new();
    private readonly AIRandomStrategy randomStrategy = new(random);
    private readonly AIBearOff bearOff = new();
    private int counterOfAITurns;

    /// <summary>Turns planned so far. A game that starts from another position begins at 1, past the book.</summary>
    public int CounterOfAiTurns
    {
        set => counterOfAITurns = value;
    }

    /// <summary>Plays the middle game at random instead of by the strategy that suits the position.</summary>
    public bool IsRandomAI { get; set; }

    public override List<CheckerOperation> ThinkMove(AIInput input)
    {
        ConvertInputToBoardRepresentation(input.MyCheckers, input.OpponentCheckers);
        var planner = new CheckerOperationPlanner();
        if (counterOfAITurns > 0 || input.HandleOpeningsAsAnyOtherMove) ChooseStrategyAndMove(input, planner);
        else if (input.IsAIStarting) AddMovesToPlanner(opening.MakeOpeningMoves(input.DiceRolls), planner);
        else AddMovesToPlanner(openingResponse.MakeOpeningResponseMoves(boardRepresentation, input.DiceRolls, input.MyBar), planner);
        counterOfAITurns++;
        return planner.GetOperations();
    }

    private static void AddMovesToPlanner(IReadOnlyList<(int From, int To)> moves, CheckerOperationPlanner planner)
    {
        foreach (var (from, to) in moves)
        {
            var die = from - to;
            if (from == AIHelper.BarIndex) planner.TakeFromBar(to, die);
            else if (to > AIHelper.HomeIndex) planner.MoveChecker(from, to, die);
            else planner.BearOff(from, die);
        }
    }

    private void ChooseStrategyAndMove(AIInput input, CheckerOperationPlanner planner)
    {
        if (!AIHelper.CanBearOff(boardRepresentation, input.MyBar))
            AddMovesToPlanner(UseStrategy(IsRandomAI ? CurrentStrategy.RANDOM : DeterminStrategy(input), input), planner);
        // A turn that brings the last checker home goes on with the dice that are left.
        if (AIHelper.CanBearOff(boardRepresentation, input.MyBar))
            AddMovesToPlanner(bearOff.BearOff(boardRepresentation, input), planner);
    }

    private CurrentStrategy DeterminStrategy(AIInput input)
    {
        var running = runningStrategy.CalculateValidnessRating(input);
        var blitz = blitzStrategy.CalculateValidnessRating(boardRepresentation, input, counterOfAITurns);
        return blitz > running ? CurrentStrategy.BLITZ : CurrentStrategy.RUNNING;
    }

    private IReadOnlyList<(int From, int To)> UseStrategy(CurrentStrategy strategy, AIInput input) => strategy switch
    {
        CurrentStrategy.RUNNING => runningStrategy.MakeAMove(boardRepresentation, ref input.DiceRolls, input.MyBar),
        CurrentStrategy.BLITZ => blitzStrategy.MakeAMove(boardRepresentation, ref input.DiceRolls, input.MyBar),
        CurrentStrategy.RANDOM => randomStrategy.MakeAMove(boardRepresentation, ref input.DiceRolls, input.MyBar),
        _ => [],
    };
}
