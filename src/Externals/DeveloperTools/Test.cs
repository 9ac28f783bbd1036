using Engine;

namespace Externals;

/// <summary>Stands in a developer's scene to hear of the links that are clicked there.</summary>
public sealed class Test : ZuvoBehaviour
{
    public void OnHrefClicked(string href) => EngineLog.Info("Href clicked: " + href);
}
