namespace Externals;

/// <summary>Makes bytes unreadable at a glance, behind a signature. It is no protection against anybody who looks closer.</summary>
public sealed class XOR
{
    private readonly string codeword;

    public XOR(string codeword)
    {
        ArgumentException.ThrowIfNullOrEmpty(codeword);
        this.codeword = codeword;
    }

    private static ReadOnlySpan<byte> Signature => "ZUVOENC"u8;

    public byte[] Encrypt(byte[] bytes)
    {
        var result = new byte[Signature.Length + bytes.Length];
        Signature.CopyTo(result);
        Scramble(bytes, result.AsSpan(Signature.Length));
        return result;
    }

    public byte[] Decrypt(byte[] bytes)
    {
        if (!IsEncrypted(bytes)) throw new InvalidDataException("Signature mismatch");
        var result = new byte[bytes.Length - Signature.Length];
        Scramble(bytes.AsSpan(Signature.Length), result);
        return result;
    }

    public bool IsEncrypted(byte[] bytes) => bytes.AsSpan().StartsWith(Signature);

    private void Scramble(ReadOnlySpan<byte> from, Span<byte> to)
    {
        for (var i = 0; i < from.Length; i++) to[i] = (byte)(from[i] ^ codeword[i % codeword.Length]);
    }
}
