namespace Externals;

/// <summary>Opens the page from which players get the game.</summary>
public interface INativeAppStoreUrlOpener
{
    void OpenStorePage();
}
