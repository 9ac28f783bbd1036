using Engine;
using Externals;

namespace Game;

/// <summary>Makes a button open the store.</summary>
public sealed class OpenCoinStoreButton : ZuvoBehaviour
{
    [Inject] private readonly StoreDialogLauncher storeDialogLauncher = null!;
    [Inject] private readonly FreeRewardsInfoRepresentation freeRewards = null!;

    /// <summary>The one on the same object unless set.</summary>
    public Button Button { get => field ??= GetComponent<Button>()!; init; }

    public string Origin { get; init; } = nameof(OpenCoinStoreButton);

    /// <summary>While the free reward waits, the store opens there.</summary>
    public bool LeadsToFreeReward { get; init; }

    public void OnButtonClick()
    {
        var segment = LeadsToFreeReward && freeRewards.CanClaim() ? StoreSegment.FreeBonuses : StoreSegment.Default;
        storeDialogLauncher.Show(Origin, showOffer: false, segment, Button.Rect);
    }

    protected override void OnCreated() => Button.Clicked += OnButtonClick;
}
