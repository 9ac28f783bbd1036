using Engine;
using Externals;

namespace Game;

/// <summary>Offers a newer version to a player who may still go on with his.</summary>
public sealed partial class UpdateGameDialog : ZuvoBehaviour
{
    public const string Path = "UI/UpdateOfferDialog";

    [Inject] private readonly INativeAppStoreUrlOpener storeUrlOpener = null!;

    public required Button UpdateButton { get; init; }

    protected override void OnStarted() => UpdateButton.Clicked += storeUrlOpener.OpenStorePage;
}
