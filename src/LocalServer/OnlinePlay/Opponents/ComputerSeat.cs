using DataGameServer;

namespace LocalServer;

/// <summary>How the computer plays a seat, and what it has in mind. Times are the table's own.</summary>
public sealed class ComputerSeat
{
    public const int Beginner = 1;

    public int Level { get; init; }

    /// <summary>The first opponent of a newcomer: errs more than any other, never doubles and always takes.</summary>
    public bool IsEasy { get; init; }

    /// <inheritdoc cref="TableSetup.IsOpponentObliging"/>
    public bool IsObliging { get; init; }

    public TimeSpan? StepsAt { get; set; }

    /// <summary>What is left to play of this turn; null until it has thought about it.</summary>
    public Queue<TableMove>? Plan { get; set; }

    public Remark? Remark { get; set; }

    /// <summary>The last phase at whose beginning it had the chance to say something.</summary>
    public TablePhase GreetedPhase { get; set; }

    public int Emotes { get; set; }

    public bool HasAnswered { get; set; }
}

/// <summary>Something that is about to be said.</summary>
public sealed record Remark(TimeSpan At, ChatMessageType Type, string Key);
