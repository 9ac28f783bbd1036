using System.Buffers.Text;
using System.Collections.Concurrent;
using System.Net.Security;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Engine;

/// <summary>
/// Encrypts connections, and checks the server's certificate. An address that was given with a key needs exactly that one;
/// any other needs a certificate for its name, from an authority that the system trusts.
/// </summary>
public static class ServerKeys
{
    private static readonly ConcurrentDictionary<string, string> Trusted = new();

    /// <param name="fingerprint">Of the only key that is trusted at this address from now on.</param>
    public static void Trust(Uri address, string fingerprint) => Trusted[NameOf(address.IdnHost, address.Port)] = fingerprint;

    /// <summary>Of the public key alone, so a certificate can be renewed. It can stand in an address as it is.</summary>
    public static string FingerprintOf(X509Certificate certificate) => Base64Url.EncodeToString(
        SHA256.HashData(((certificate as X509Certificate2) ?? new X509Certificate2(certificate)).PublicKey.ExportSubjectPublicKeyInfo()));

    /// <summary>Whether the text has the length and the letters of a fingerprint: a part may be missing.</summary>
    public static bool IsFingerprint(string text) => Base64Url.IsValid(text, out int length) && length == SHA256.HashSizeInBytes;

    /// <param name="policy">Takes the place of the system's list of authorities.</param>
    /// <exception cref="CertificateException">The certificate isn't trusted for this address.</exception>
    public static async Task<SslStream> Encrypt(Stream plain, string host, int port, CancellationToken cancellation, X509ChainPolicy? policy = null)
    {
        CertificateFault? fault = null;
        var encrypted = new SslStream(plain);
        try
        {
            await encrypted.AuthenticateAsClientAsync(
                new SslClientAuthenticationOptions
                {
                    TargetHost = host,
                    CertificateChainPolicy = policy,
                    RemoteCertificateValidationCallback = (_, shown, _, errors) => (fault = FaultOf(shown, NameOf(host, port), errors)) is null,
                },
                cancellation);
            return encrypted;
        }
        catch (AuthenticationException) when (fault is { } known)
        {
            throw new CertificateException(known);
        }
    }

    private static string NameOf(string host, int port) => $"{host}:{port}";

    private static CertificateFault? FaultOf(X509Certificate? shown, string address, SslPolicyErrors errors) =>
        Trusted.TryGetValue(address, out string? fingerprint)
            ? shown is not null && FingerprintOf(shown) == fingerprint ? null : CertificateFault.OtherKey
            : errors switch
            {
                SslPolicyErrors.None => null,
                SslPolicyErrors.RemoteCertificateNameMismatch => CertificateFault.OtherName,
                _ => CertificateFault.NotTrusted,
            };
}

/// <summary>Why a certificate isn't trusted.</summary>
public enum CertificateFault { NotTrusted, OtherName, OtherKey }

/// <summary>A server has shown a certificate that isn't trusted at its address.</summary>
public sealed class CertificateException(CertificateFault fault) : AuthenticationException(fault switch
{
    CertificateFault.OtherKey => "The server has another key than the one that was given with its address.",
    CertificateFault.OtherName => "The server's certificate is for another name.",
    _ => "The server has no certificate that this computer trusts.",
})
{
    public CertificateFault Fault => fault;
}
