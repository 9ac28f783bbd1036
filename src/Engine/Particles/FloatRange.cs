namespace Engine;

/// <summary>A number, or any between two: <c>Speed = 3</c>, <c>Speed = (2, 4)</c>.</summary>
public readonly record struct FloatRange(float Min, float Max)
{
    public float Pick() => Min == Max ? Min : SharedRandom.Range(Min, Max);

    public static implicit operator FloatRange(float value) => new(value, value);

    public static implicit operator FloatRange((float Min, float Max) range) => new(range.Min, range.Max);
}
