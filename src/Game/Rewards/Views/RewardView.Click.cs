/*
 * Makes a reward's view clickable when it holds an item, or dice that unlock one. Set stores the
 * reward and then calls OfferClick, which adds or switches the button and the visible hints. What
 * a click does is worked out from the current reward each time, so a view can be filled again
 * without new handlers.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>An item can be asked about. A magnifying glass says so.</summary>
public sealed partial class RewardView
{
    /// <summary>
    /// Shares of the view's size, each with an upper limit: a view 120 wide gets a glass of 30 set
    /// in by 8.4, and from 400 on the glass stays at 100.
    /// </summary>
    private const float GlassShare = 0.25f, LargestGlass = 100, InsetShare = 0.07f, LargestInset = 50;

    [Inject] private readonly EasilyAccessableImages easilyAccessableImages = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    private ScreenObject? infoImage;
    private Button? button;

    /// <summary>False for a view within something that is clicked itself.</summary>
    public bool TryAddCollectionPreview { get; init; } = true;

    /// <summary>What a click on the reward does; none when there is nothing to tell.</summary>
    public Action? DefaultClickHandle => ClickedItem switch
    {
        { IsKnownToClient: false } => AskToUpdate,
        { } item => () => ShowCollectablePreview(item),
        _ => null,
    };

    /// <summary>
    /// Dice come before a collectable when a reward has both.
    /// </summary>
    private Collectable? ClickedItem => reward is { DiceToUnlock: > 0 }
        ? collectableProvider.Get(reward.DiceToUnlock, CollectablesServiceConstants.DiceCollectablesId)
        : ItemOf(reward?.CollectableReward);

    public void ShowCollectablePreview(Collectable collectable) =>
        dialogManager.CreateDialog<CollectablePreviewDialog>(CollectablePreviewDialog.Path)!.Set(collectable);

    /// <summary>
    /// Can be called repeatedly: the glass is made once, and the components are added only where
    /// missing.
    /// </summary>
    public void EnsureClickIndicatorsEnabled()
    {
        (infoImage ??= AddGlass()).Active = true;
        SceneObject.GetOrAddComponent<ButtonClickScaler>();
        SceneObject.GetOrAddComponent<PlayButtonSoundOnClick>();
    }

    public void EnsureClickIndicatorsDisabled()
    {
        // The glass is only hidden, to be shown again later, while the two components are removed.
        infoImage?.Active = false;
        GetComponent<ButtonClickScaler>()?.Destroy();
        GetComponent<PlayButtonSoundOnClick>()?.Destroy();
    }

    private static void AskToUpdate() => InGameNotificationManagerSingleton.DisplayNotification(LocText.UNKNOWN_ITEM_UPDATE_GAME_PLZ);

    private void OfferClick()
    {
        bool isOffered = DefaultClickHandle is not null;
        if (isOffered && button is null)
        {
            // What draws nothing can still be touched.
            SceneObject.AddComponent(new Painted { Live = true });
            button = SceneObject.AddComponent(new Button());
            // Subscribed once, and it looks up the action at the click, so it follows whatever
            // reward is set by then.
            button.Clicked += () => DefaultClickHandle?.Invoke();
        }
        // Switched off, it leaves the click to the cell in which the view lies.
        button?.Enabled = isOffered;
        if (isOffered) EnsureClickIndicatorsEnabled();
        else EnsureClickIndicatorsDisabled();
    }

    private ScreenObject AddGlass()
    {
        // The glass takes no pointer, so that a click on it reaches the button, and it is left out
        // of any layout on the view.
        var image = new Image { Picture = easilyAccessableImages.MagnifyingGlass, PreservesAspect = true, TakesPointer = false };
        var glass = new ScreenObject("MagnifyingGlassImage") { Components = [image, new LayoutElement { Ignore = true }] };
        glass.Transform.SetParent(Transform, keepWorldPlace: false);
        // Sizes depend on the view's own, so the glass is placed again whenever that changes, and
        // once now for the present shape.
        Rect.Reshaped += Place;
        Place();
        return glass;

        void Place() => glass.Rect.Place(At.BottomLeft,
            MathF.Min(InsetShare * Rect.Width, LargestInset), MathF.Min(InsetShare * Rect.Height, LargestInset),
            MathF.Min(GlassShare * Rect.Width, LargestGlass), MathF.Min(GlassShare * Rect.Height, LargestGlass));
    }
}
