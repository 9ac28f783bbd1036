/*
 * Holds one set of Euler angles for each face and picks the set for a rolled number.
 */
using System.Numerics;

namespace Game;

/// <summary>The turns that bring each face of a die up, in degrees.</summary>
public sealed class DieRotationMap
{
    public Vector3 One { get; init; }
    public Vector3 Two { get; init; }
    public Vector3 Three { get; init; }
    public Vector3 Four { get; init; }
    public Vector3 Five { get; init; }
    public Vector3 Six { get; init; }

    /// <summary>
    /// Only 1 to 6 have a turn; 0 or 7 throws instead of showing a wrong face.
    /// </summary>
    public Vector3 GetRotation(int roll) => roll switch
    {
        1 => One,
        2 => Two,
        3 => Three,
        4 => Four,
        5 => Five,
        6 => Six,
        _ => throw new ArgumentOutOfRangeException(nameof(roll), $"Wrong roll number: {roll}"),
    };
}
