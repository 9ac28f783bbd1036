using Engine;
using Externals;

namespace Game;

/// <summary>Shows one scratch card after the other, until the player leaves one that is offered.</summary>
public sealed class ScratchCardContainerDialog : ZuvoBehaviour
{
    public const string Path = "UI/SpecialOffers/Dialogs/ScratchCardsContainerDialog";

    private const float BeforeLoading = 0.5f, LoadingFade = 0.3f, TallWidth = ScratchCardDialogItem.Width + 48;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly ScratchCardRepresentation cards = null!;
    [Inject] private readonly ScratchCardClaim claim = null!;
    [Inject] private readonly IFrameRateControl frameRateControl = null!;
    private readonly ClaimingDialog dialog = new();
    private bool isClosing;

    public required Transform CardParent { get; init; }

    public required Button CloseButton { get; init; }

    public required ImageFadeOutFadeIn LoadingPanel { get; init; }

    public ScratchCardDialogItem? Card { get; private set; }

    public static IDialog Open(DialogManager dialogs, int tier, string source, WheelOrigin origin)
    {
        var cards = dialogs.CreateDialog<ScratchCardContainerDialog>(Path)!;
        cards.ShowScratchCard(tier, source, origin);
        return cards.dialog;
    }

    public static ScreenObject Build()
    {
        var cards = new ScreenObject("Cards") { Fill = new(0) };
        var host = new ScratchCardContainerDialog
        {
            CardParent = cards.Rect, CloseButton = new GlazedButton { Sign = Signs.Close }, LoadingPanel = new ImageFadeOutFadeIn(),
        };
        var loading = GiftboxLook.Centred("Loading", 164, 10, 88, 88, new Panel { Radius = 44 }, host.LoadingPanel);
        GiftboxLook.Centred("Spinner", 0, 0, 52, 52, new Spinner()).Transform.SetParent(loading.Rect, keepWorldPlace: false);
        loading.Active = false;
        var screen = DialogScreen.Around(
            host.dialog,
            new ScreenObject(nameof(ScratchCardContainerDialog))
            {
                Fill = new(0), Components = [host],
                Children =
                [
                    cards, loading,
                    GiftboxLook.Centred(
                        "Close", (ScratchCardDialogItem.Width / 2) - 14, (ScratchCardDialogItem.Height / 2) - 32, 48, 48, host.CloseButton)
                        .With(FingerRoom.InTheOpen(48)),
                ],
            }.InReadingOrder());
        // In a tall window the card is as wide as the screen.
        screen.AddComponent(TallDialog.Reference(
            screen.GetComponent<ScreenCanvas>()!, ScreenCanvas.UsualReference with { X = TallWidth }));
        return screen;
    }

    public void ShowScratchCard(int tier, string source, WheelOrigin origin)
    {
        claim.Origin = origin;
        var card = Card = container.Create(ScratchCardDialogItem.TemplateOf(tier), CardParent);
        card.InterfaceStateChange += UpdateInterface;
        card.ScratchingRequested += () => LoadingPanel.Show(BeforeLoading, LoadingFade);
        card.ScratchingStarted += () => LoadingPanel.Hide(LoadingFade);
        card.ScratchingFailed += Close;
        card.ScratchingComplete += () => card.FadeOut().OnComplete(ShowNext);
        UpdateInterface();
        if (card.LoadPrizes(tier, source)) return;
        card.SceneObject.Active = false;
        Close();
    }

    protected override void OnCreated()
    {
        CloseButton.Clicked += RequestClose;
        dialog.Dismissed += RequestClose;
        if (!container.TryResolve<ScratchCardMusic>(out var music)) return;
        music.Play();
        dialog.OnFadingOut += music.Stop;
    }

    protected override void OnUpdated() => frameRateControl.BurstToHighFPS(0.1f);

    /// <summary>Cards that the player holds come before those for sale.</summary>
    private void ShowNext() => ShowScratchCard(cards.WaitingTier ?? cards.CurrentTier, "Previous scratchcard", WheelOrigin.BASIC_WHEEL);

    private void UpdateInterface() => CloseButton.SceneObject.Active = Card is { AllowClosing: true };

    private void RequestClose()
    {
        if (Card is null) Close();
        else if (!isClosing && Card.AllowClosing) Card.ConfirmClose(SafeClosure(Close));
    }

    private void Close()
    {
        if (isClosing) return;
        isClosing = true;
        RunNextFrame(dialog.Leave);
    }
}

public sealed class ScratchCardMusic : DialogMusic
{
    protected override string SnapshotName => GameAudioMixerGroupsData.ScratchCardMusic;

    protected override MixerGroup Group => GroupsData.ScratchCard;
}
