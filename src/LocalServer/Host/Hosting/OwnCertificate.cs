using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace LocalServer;

/// <summary>
/// The key and certificate that a server makes for itself, once, in its folder. No authority vouches for it: players get the key's fingerprint
/// with the server's address.
/// </summary>
public static class OwnCertificate
{
    private const int Years = 100;

    /// <returns>The file with both, as PEM.</returns>
    public static string In(string folder)
    {
        string path = Path.Combine(folder, "certificate.pem"), draft = path + ".new";
        if (File.Exists(path)) return path;
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var now = DateTimeOffset.UtcNow;
        using var certificate = new CertificateRequest("CN=Backgammon", key, HashAlgorithmName.SHA256)
            // A clock may be behind.
            .CreateSelfSigned(now.AddYears(-1), now.AddYears(Years));
        PrivateFiles.CreateFolder(folder);
        PrivateFiles.Create(draft);
        File.WriteAllText(draft, $"{certificate.ExportCertificatePem()}\n{key.ExportPkcs8PrivateKeyPem()}\n");
        File.Move(draft, path, overwrite: true);
        return path;
    }
}
