using System.Numerics;
using Engine;

namespace Game;

/// <summary>Throws the dice of a player from his side into his half of the board.</summary>
public sealed class DiceHand : Component
{
    private const int Tries = 12;

    [Inject] private readonly GameBoard gameBoard = null!;
    [Inject] private readonly IGameBoardPositions boardPositions = null!;
    private DieThrow[] throws = [];
    private DieRest[] rests = [];
    private FreePlaces places = null!;

    /// <summary>What is thrown. Below each, the die is turned so that it shows its face when this stands straight.</summary>
    public required IReadOnlyList<Transform> Dice { get; init; }

    /// <summary>The middle of the half.</summary>
    public required Vector3 Middle { get; init; }

    /// <summary>The way on which they come, one unit long.</summary>
    public required Vector3 Heading { get; init; }

    /// <summary>How long a throw takes until all lie.</summary>
    public static float SecondsOf(DieThrowKind kind, int dice) => kind.Seconds + ((dice - 1) * DieThrowKind.Late);

    public Tween Throw(DieThrowKind kind, bool isDouble)
    {
        float seconds = SecondsOf(kind, Dice.Count);
        for (int i = 0; i < Tries; i++)
        {
            places.Choose(rests, moves: isDouble ? 4 : 2);
            for (int die = 0; die < throws.Length; die++) throws[die].Plan(kind, rests[die], Stray(Heading), DieThrowKind.Late * die);
            if (throws.Length < 2 || !throws[0].Meets(throws[1], seconds)) break;
        }
        Show(0);
        return Tweens.Value(0, seconds, seconds, Show).For(this).Ease(Ease.Linear);
    }

    protected override void OnCreated()
    {
        places = new(gameBoard, boardPositions, Middle);
        rests = new DieRest[Dice.Count];
        throws = [.. Dice.Select(static _ => new DieThrow())];
    }

    private void Show(float seconds)
    {
        for (int i = 0; i < throws.Length; i++)
        {
            var (place, turn) = throws[i].At(seconds);
            Dice[i].Position = place;
            Dice[i].Rotation = turn;
        }
    }

    private static Vector3 Stray(Vector3 heading) =>
        Vector3.Transform(heading, Quaternion.CreateFromAxisAngle(Vector3.UnitY, SharedRandom.Range(-0.12f, 0.12f)));
}
