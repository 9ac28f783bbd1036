using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A part of a die's model that answers to the face that it shows.</summary>
public interface IDiceRollNumberHandler
{
    void Handle(int rolledNumber);
}

/// <summary>Plays a state of its animator for each face.</summary>
public sealed class DiceAnimBasedOnRoll : ZuvoBehaviour, IDiceRollNumberHandler
{
    public required Animator Animator { get; init; }

    /// <summary>One for each face from 1 to 6; an empty one plays nothing.</summary>
    public required IReadOnlyList<string> ClipNamesAfterRolling { get; init; }

    public void Handle(int rolledNumber)
    {
        if (rolledNumber is < 1 or > 6)
        {
            LogUtil.LogError($"Cannot handle roll {rolledNumber}");
            return;
        }
        string name = ClipNamesAfterRolling[rolledNumber - 1];
        if (name.Length == 0)
        {
            LogUtil.Log("Skipping cause no clip set for this roll number");
            return;
        }
        LogUtil.Log($"Playing {name}");
        Animator.Play(name);
    }
}

/// <summary>Puts something on the face that is shown, until the dice leave the board.</summary>
public sealed class DiceRollSceneObjectSpawn : ZuvoBehaviour, IDiceRollNumberHandler
{
    private const float LifeSeconds = 5;

    [Inject] private readonly Container container = null!;
    private SceneObject? spawned;

    /// <summary>One for each face from 1 to 6.</summary>
    public required IReadOnlyList<DeferredAssetAlwaysProxy<Template>?> SpawnAfterRolling { get; init; }

    public bool AutoDestroyAfter5s { get; init; } = true;

    public float DistanceFromMiddleOfDice { get; init; } = 0.4f;

    public void Handle(int rolledNumber)
    {
        if (rolledNumber is < 1 or > 6)
        {
            LogUtil.LogError($"Cannot handle roll {rolledNumber}");
            return;
        }
        if (SpawnAfterRolling[rolledNumber - 1]?.Load() is not { } template)
        {
            LogUtil.Log("Skipping cause no GO set for this roll number");
            return;
        }
        spawned?.Destroy();
        spawned = container.CreateTree(template, Transform);
        LogUtil.Log($"spawning {spawned.Name}");
        spawned.Name = $"CLONE of {spawned.Name}";
        var (side, turn) = FaceOf(rolledNumber);
        spawned.Transform.LocalPosition = side * DistanceFromMiddleOfDice;
        spawned.Transform.LocalEulerAngles = turn;
        spawned.Active = true;
        if (AutoDestroyAfter5s) RunAfter(LifeSeconds, spawned.Destroy);
    }

    protected override void OnDisabled() => spawned?.Destroy();

    private static (Vector3 Side, Vector3 Turn) FaceOf(int roll) => roll switch
    {
        1 => (-Vector3.UnitZ, new(-90, 0, -180)),
        2 => (Vector3.UnitY, new(0, -90, 180)),
        3 => (-Vector3.UnitX, new(-90, 0, -90)),
        4 => (Vector3.UnitX, new(-90, 0, -270)),
        5 => (-Vector3.UnitY, new(0, -90, 0)),
        _ => (Vector3.UnitZ, new(-90, 0, 0)),
    };
}
