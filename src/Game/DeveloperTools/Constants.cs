namespace Game;

/// <summary>Reads a class that is a list of keys.</summary>
internal static class Constants
{
    /// <summary>In the order in which they are written.</summary>
    public static IEnumerable<string> Of(Type list) => list.GetFields()
        .Where(static field => field.IsLiteral).OrderBy(static field => field.MetadataToken)
        .Select(static field => field.GetRawConstantValue()).OfType<string>();
}
