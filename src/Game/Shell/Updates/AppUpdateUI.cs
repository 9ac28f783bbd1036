using Engine;
using Externals;

namespace Game;

/// <summary>Where a version ends that is too old: the only way on leads to the store.</summary>
public sealed partial class AppUpdateUI : ZuvoBehaviour
{
    public const string SceneName = "UpdateApp";

    [Inject] private readonly INativeAppStoreUrlOpener storeUrlOpener = null!;

    public required Button StoreButton { get; init; }

    protected override void OnCreated() => StoreButton.Clicked += storeUrlOpener.OpenStorePage;
}
