using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace LocalServer;

/// <summary>The certificate of an encrypted server. One holds for some weeks, so its file is read again when it has changed.</summary>
internal sealed class ServerCertificate
{
    private readonly string file;
    private readonly ServerLog log;
    private readonly Lock renewal = new();
    private DateTime writtenAt;
    private SslServerAuthenticationOptions shown;

    /// <param name="file">PEM: the server's certificate, those of its authority, and the key.</param>
    public ServerCertificate(string file, ServerLog log)
    {
        (this.file, this.log) = (file, log);
        (writtenAt, shown) = (File.GetLastWriteTimeUtc(file), Read());
    }

    /// <summary>For the next handshake.</summary>
    public SslServerAuthenticationOptions Take()
    {
        lock (renewal)
        {
            var changedAt = File.GetLastWriteTimeUtc(file);
            if (changedAt == writtenAt) return shown;
            writtenAt = changedAt;
            try
            {
                shown = Read();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException or ArgumentException)
            {
                log.Fault($"The new certificate can't be used, and the former stays: {e.Message}");
            }
            return shown;
        }
    }

    private SslServerAuthenticationOptions Read()
    {
        string pem = File.ReadAllText(file);
        // Many clients can't tell that they trust the server unless it shows its authority's certificates, too.
        X509Certificate2Collection all = [];
        all.ImportFromPem(pem);
        var own = X509Certificate2.CreateFromPem(pem, pem);
        // Windows encrypts only with keys that came from such a store.
        if (OperatingSystem.IsWindows()) own = X509CertificateLoader.LoadPkcs12(own.Export(X509ContentType.Pkcs12), password: null);
        return new() { ServerCertificateContext = SslStreamCertificateContext.Create(own, all) };
    }
}
