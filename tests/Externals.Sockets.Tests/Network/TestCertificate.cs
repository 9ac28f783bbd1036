/*
 * Makes short-lived self-signed certificates for an IP address, and the chain policy that accepts
 * one of them.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Externals.Sockets.Tests;

/// <summary>Certificates that nobody trusts unless a test says so.</summary>
internal static class TestCertificate
{
    public static X509Certificate2 For(IPAddress address)
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=Test", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        // The client compares the address with this entry; the subject "Test" names no host.
        names.AddIpAddress(address);
        request.CertificateExtensions.Add(names.Build());
        return request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
    }

    /// <summary>
    /// A self-signed certificate is its own root, so it is the only entry in the store. There is
    /// nowhere to ask about its revocation, hence no check.
    /// </summary>
    public static X509ChainPolicy Trust(X509Certificate2 certificate) => new()
    {
        TrustMode = X509ChainTrustMode.CustomRootTrust,
        CustomTrustStore = { certificate },
        RevocationMode = X509RevocationMode.NoCheck,
    };
}
