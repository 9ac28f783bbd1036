using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>The drawer that slides up over the table, with a tab for the dice and one for the boards.</summary>
public sealed class CollectableGamePanelContainer : Component, IKeyInputHandler
{
    private const float Seconds = 0.25f, Width = 936, Height = 306, ShownY = 14, HiddenY = -Height - 60;
    private const int BackKeyPriority = 10;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly KeyInputHandler keyInputHandler = null!;
    private readonly Tabs tabs = new() { Names = [LocText.DICE, LocText.BOARDS] };
    private readonly FadeInOut background = new();
    private SelectableGamePanel[] panels = [];
    private ScreenObject drawer = null!;

    public bool IsShown { get; private set; }

    public static ScreenObject Build(BoardSwitcher boardSwitcher)
    {
        var diceLimiter = new SelectableChangesLimiter();
        var container = new CollectableGamePanelContainer
        {
            panels =
            [
                new() { SelectableId = DiceCollectablesId, ChangesLimiter = diceLimiter },
                new() { SelectableId = BoardsCollectablesId, ChangesLimiter = boardSwitcher.Limiter, BoardSwitcher = boardSwitcher },
            ],
        };
        Button outside = new() { TakesFocus = false }, close = new GlazedButton { Sign = Signs.Close };
        outside.Clicked += container.Hide;
        close.Clicked += container.Hide;
        container.drawer = new ScreenObject("Drawer")
        {
            Active = false, Components = [new Panel { Radius = Theme.DialogRadius }],
            Rect =
            {
                AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(0, Height),
                AnchoredPosition = new(0, HiddenY),
            },
            Children =
            [
                .. container.panels.Select(static panel => panel.Build()),
                new ScreenObject("PickerTabs")
                {
                    Place = (At.TopLeft, 24, -17, 320, 48), Components = [container.tabs, TallPlace.InReadingOrder(At.TopLeft, 20, -17, new(184, 48))],
                }.TurnedRound(),
                new ScreenObject("ClosePicker")
                {
                    Place = (At.TopRight, 12, 18, 44, 44), Components = [close, TallPlace.InReadingOrder(At.TopRight, 0, 18)],
                    Children = [FingerRoom.Around(44, 44)],
                }.TurnedRound(),
            ],
        };
        return new ScreenObject("Pickers")
        {
            Fill = new(0), Components = [container, diceLimiter],
            Children =
            [
                new ScreenObject("Beside")
                {
                    Active = false, Fill = new(0),
                    Components = [new GroupAlpha(), container.background, new Painted { Draw = Dim }, outside],
                },
                new ScreenObject("DrawersPlace")
                {
                    Place = (At.Bottom, 56, 0, Width, 0), Components = [new TallPlace(At.Bottom, 0, 0) { Size = new(TableArrangement.StripWidth - 20, 0) }],
                    Children = [container.drawer],
                },
            ],
        };
    }

    public void Show()
    {
        if (IsShown) return;
        IsShown = drawer.Active = true;
        World.Input.InterruptDoubleClick(SceneObject);
        ShowTab(tabs.Value);
        background.FadeIn(Seconds);
        Tweens.Kill(drawer.Rect);
        drawer.Rect.AnchorYTo(ShownY, Seconds).Ease(Ease.InOutSine);
    }

    public void Hide()
    {
        if (!IsShown) return;
        IsShown = false;
        background.FadeOut(Seconds);
        Tweens.Kill(drawer.Rect);
        drawer.Rect.AnchorYTo(HiddenY, Seconds).Ease(Ease.InOutSine).OnComplete(() => drawer.Active = false);
    }

    public bool KeyDown(Key key)
    {
        if (key != Key.Escape || !IsShown) return false;
        Hide();
        return true;
    }

    protected override void OnStarted()
    {
        tabs.Changed += ShowTab;
        foreach (var panel in panels) panel.OnEquipped += Hide;
        (gameController as NetworkGameController)?.OnDoubleOrNothingShown += Hide;
        gameController.OnControllerWon += (_, _) => Hide();
        keyInputHandler.AddListener(BackKeyPriority, this);
    }

    protected override void OnDestroyed() => keyInputHandler.RemoveListener(this);

    private static void Dim(SKCanvas canvas, SKSize size) => canvas.Clear(Theme.Shadow.Alpha(0.22f));

    private void ShowTab(int shown)
    {
        foreach (var (index, panel) in panels.Index())
        {
            if (index == shown) panel.Show();
            else panel.Hide();
        }
    }
}
