namespace Engine;

/// <summary>Values handed over by hand: each answers one request whose type it fits.</summary>
internal sealed class Arguments(object[] values)
{
    private readonly List<object> left = [.. values];

    public bool TryTake(Type wanted, out object? value)
    {
        int index = left.Count == 0 ? -1 : left.FindIndex(wanted.IsInstanceOfType);
        value = index < 0 ? null : left[index];
        if (index >= 0) left.RemoveAt(index);
        return index >= 0;
    }

    public void RequireAllUsed(Type client)
    {
        if (left.Count > 0) throw new InvalidOperationException($"{client.Name} has no use for the argument {left[0]} ({left[0].GetType().Name}).");
    }
}
