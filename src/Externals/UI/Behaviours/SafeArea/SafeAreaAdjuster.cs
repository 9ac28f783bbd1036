using Engine;

namespace Externals;

/// <summary>Something that keeps clear of the notch, on whichever side that lies.</summary>
public abstract class SafeAreaAdjuster : Component
{
    [Inject] protected SafeAreaHelper SafeAreaHelper { get; private set; } = null!;

    protected abstract void UpdateSafeArea();

    protected override void OnCreated()
    {
        UpdateSafeArea();
        SafeAreaHelper.OnShouldUpdateSafeArea += UpdateSafeArea;
    }

    protected override void OnDestroyed() => SafeAreaHelper.OnShouldUpdateSafeArea -= UpdateSafeArea;
}
