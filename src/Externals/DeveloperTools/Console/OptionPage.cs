using Engine;

namespace Externals;

/// <summary>
/// A page of the developers' console, for as long as its container lives. Every public property is a value there, and every
/// public method without parameters a button.
/// </summary>
public abstract class OptionPage : IInitializable, IDisposable
{
    [Inject] protected DebugConsoleEnabler Enabler { get; private set; } = null!;

    void IInitializable.Initialize() => Enabler.AddOptionsObject(this);

    void IDisposable.Dispose()
    {
        Enabler.RemoveOptionsObject(this);
        GC.SuppressFinalize(this);
    }

    /// <summary>So that what an entry opens can be seen.</summary>
    protected void HidePanel() => Enabler.Console?.HidePanel();
}

/// <summary>Where a member of an <see cref="OptionPage"/> stands in the console.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property)]
public sealed class OptionAttribute(string category) : Attribute
{
    public string Category => category;

    /// <summary>Keys that press the button, such as "Shift+A+R".</summary>
    public string? Shortcut { get; init; }
}
