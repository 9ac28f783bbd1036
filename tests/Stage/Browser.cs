using Externals;

namespace Tests.Stage;

/// <summary>Stands in for the system's browser for as long as it lives.</summary>
public sealed class Browser : IDisposable
{
    private readonly Action<Uri> former = ZuvoUrlOpener.Opener;

    public Browser() => ZuvoUrlOpener.Opener = Opened.Add;

    public List<Uri> Opened { get; } = [];

    public void Dispose() => ZuvoUrlOpener.Opener = former;
}
