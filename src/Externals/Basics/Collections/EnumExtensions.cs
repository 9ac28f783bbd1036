namespace Externals;

public static class EnumExtensions
{
    /// <summary>The declared value that is largest as a whole number.</summary>
    public static T GetEnumWithMaxValue<T>() where T : struct, Enum =>
        Enum.GetValues<T>().MaxBy(value => ((IConvertible)value).ToInt32(null));
}

public static class EnumHelper
{
    public static int GetMaxEnumValue<T>() where T : struct, Enum => ((IConvertible)EnumExtensions.GetEnumWithMaxValue<T>()).ToInt32(null);
}
