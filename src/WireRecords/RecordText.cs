using System.Globalization;
using System.Text;

namespace WireRecords;

/// <summary>Builds the one line by which logs show a record. Absent values leave no trace in it.</summary>
public sealed class RecordText(string recordName)
{
    public const string Mask = "***";

    private readonly StringBuilder text = new StringBuilder(recordName).Append('(');
    private bool hasFields;

    public void Add(string name, string? value)
    {
        if (value is null)
            return;
        if (hasFields)
            text.Append(", ");
        hasFields = true;
        text.Append(name).Append(": ").Append(value);
    }

    public void Add(string name, bool value) => Add(name, value.ToString());

    public void Add(string name, long value) => Add(name, value.ToString(CultureInfo.InvariantCulture));

    public void Add(string name, double value) => Add(name, value.ToString(CultureInfo.InvariantCulture));

    public void Add(string name, TBase? value) => Add(name, value?.ToString());

    /// <summary>Something whose contents logs don't need: only its type stands there.</summary>
    public void AddUnshown(string name, object? value, string type) => Add(name, value is null ? null : type);

    /// <summary>Something that opens an account or is nobody else's business.</summary>
    public void AddSecret(string name, object? value) => Add(name, value is null ? null : Mask);

    public override string ToString() => text + ")";
}
