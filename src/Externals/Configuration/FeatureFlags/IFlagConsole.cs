namespace Externals;

/// <summary>What the feature flags need of the developer console.</summary>
public interface IFlagConsole
{
    /// <summary>Raised once, when the console is initialised.</summary>
    event Action? OnDebuggerInitialized;

    bool DebugConsoleInitialized { get; }

    /// <summary>Adds a switch after those before; without a setter it only shows a value.</summary>
    void AddOption(string category, string name, Func<bool> get, Action<bool>? set);
}
