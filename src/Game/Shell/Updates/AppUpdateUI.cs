using Engine;
using Externals;

namespace Game;

/// <summary>Where a version ends that is too old: the only way on leads to the store.</summary>
public sealed partial class AppUpdateUI : ZuvoBehaviour
{
    public const string SceneName = "UpdateApp";

    [Inject] private readonly INativeAppStoreUrlOpener storeUrlOpener = null!;
    [Inject] private readonly ServerAddress server = null!;

    public required Button StoreButton { get; init; }

    public required Label Words { get; init; }

    protected override void OnCreated()
    {
        StoreButton.Clicked += storeUrlOpener.OpenStorePage;
        // It is somebody else who says so, and to whose page the button leads.
        Words.Text = server.Says(Words.Text);
    }
}
