namespace WireRecords.Tests;

/// <summary>Bytes as people read them: "A5 00 00".</summary>
internal static class Hex
{
    public static string Of(ReadOnlySpan<byte> bytes) => BitConverter.ToString(bytes.ToArray()).Replace('-', ' ');

    public static byte[] Bytes(string text) => Convert.FromHexString(text.Replace(" ", ""));
}
