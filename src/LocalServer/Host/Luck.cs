using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace LocalServer;

/// <summary>What features draw from the <see cref="Random"/> that they are handed.</summary>
public static class Luck
{
    /// <summary>The system's secure source, for dice and tokens that nobody can predict.</summary>
    public static Random Unforeseeable { get; } = new SecureRandom();

    public static bool Chance(this Random luck, double probability) => luck.NextDouble() < probability;

    public static T Pick<T>(this Random luck, IReadOnlyList<T> choices) => choices[luck.Next(choices.Count)];

    public static T Pick<T>(this Random luck, IReadOnlyList<T> choices, Func<T, double> weight)
    {
        double rest = luck.NextDouble() * choices.Sum(weight);
        foreach (var choice in choices)
        {
            if ((rest -= weight(choice)) < 0) return choice;
        }
        return choices.Last(choice => weight(choice) > 0);
    }

    public static TimeSpan Seconds(this Random luck, double least, double most) =>
        TimeSpan.FromSeconds(least + (luck.NextDouble() * (most - least)));

    /// <summary>Sixteen hexadecimal digits, for the name of a thing. For a secret take <see cref="NewToken"/>.</summary>
    public static string NewId(this Random luck) => Convert.ToHexStringLower(Bytes(luck, 8));

    /// <summary>A secret that is too long to guess, and fit for an address. Store its <see cref="HashOf"/>.</summary>
    public static string NewToken(this Random luck) => Base64Url.EncodeToString(Bytes(luck, 32));

    public static byte[] HashOf(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));

    private static byte[] Bytes(Random luck, int count)
    {
        var bytes = new byte[count];
        luck.NextBytes(bytes);
        return bytes;
    }

    private sealed class SecureRandom : Random
    {
        public override int Next() => RandomNumberGenerator.GetInt32(int.MaxValue);

        public override int Next(int maxValue) => Next(0, maxValue);

        public override int Next(int minValue, int maxValue) =>
            minValue == maxValue ? minValue : RandomNumberGenerator.GetInt32(minValue, maxValue);

        public override void NextBytes(byte[] buffer) => RandomNumberGenerator.Fill(buffer);

        public override void NextBytes(Span<byte> buffer) => RandomNumberGenerator.Fill(buffer);

        // What is not overridden here draws from these.
        protected override double Sample() => (BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)) >> 11) / (double)(1UL << 53);
    }
}
