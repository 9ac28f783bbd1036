using System.Security.Cryptography;
using System.Text;

namespace Externals;

/// <summary>Triple DES under a key that is a text. An old cipher: only for data that exists in it.</summary>
public sealed class TripleDes(string key)
{
    private const int KeyLength = 16;

    private readonly TripleDES tripleDes = Create(key);

    public static bool IsWeakKey(string key) => TripleDES.IsWeakKey(KeyBytes(key));

    public byte[] Encrypt(byte[] bytes)
    {
        using var transform = tripleDes.CreateEncryptor();
        return transform.TransformFinalBlock(bytes, 0, bytes.Length);
    }

    public byte[] Decrypt(byte[] bytes)
    {
        using var transform = tripleDes.CreateDecryptor();
        return transform.TransformFinalBlock(bytes, 0, bytes.Length);
    }

    private static TripleDES Create(string key)
    {
        var cipher = TripleDES.Create();
        var blockBytes = cipher.BlockSize / 8;
        cipher.Key = KeyBytes(key);
        cipher.IV = Encoding.ASCII.GetBytes(key.PadLeft(blockBytes, 'A')[..blockBytes]);
        return cipher;
    }

    private static byte[] KeyBytes(string key) => Encoding.ASCII.GetBytes(key.PadRight(KeyLength, '0')[..KeyLength]);
}
