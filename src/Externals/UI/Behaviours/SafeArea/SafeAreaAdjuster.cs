using Engine;

namespace Externals;

/// <summary>Something that keeps clear of the notch, on whichever side that lies.</summary>
public abstract class SafeAreaAdjuster : Component
{
    /// <summary>None until it is injected, or handed over by whoever made the object at run time.</summary>
    [Inject] protected SafeAreaHelper SafeAreaHelper { get; private set; } = null!;

    protected abstract void UpdateSafeArea();

    protected override void OnCreated()
    {
        if (SafeAreaHelper is { } injected) Follow(injected);
    }

    protected override void OnDestroyed() => SafeAreaHelper?.OnShouldUpdateSafeArea -= UpdateSafeArea;

    protected void Follow(SafeAreaHelper helper)
    {
        SafeAreaHelper?.OnShouldUpdateSafeArea -= UpdateSafeArea;
        SafeAreaHelper = helper;
        UpdateSafeArea();
        helper.OnShouldUpdateSafeArea += UpdateSafeArea;
    }
}
