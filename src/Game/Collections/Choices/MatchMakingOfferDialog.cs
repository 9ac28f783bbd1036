using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>An offer that the hostess makes on the way to a table. However it is left, the way goes on.</summary>
public abstract class MatchMakingOfferDialog : ZuvoBehaviour
{
    private const float HostessDelay = 0.25f, HostessSeconds = 0.12f;

    private readonly GroupAlpha hostessFade = new() { Alpha = 0, BlocksPointer = false };

    /// <summary>Called once.</summary>
    public Action? OnEnded { get; set; }

    [Inject] protected IDialog Dialog { get; private set; } = null!;

    [Inject(DiceCollectablesId)] protected ICollectableManager DiceManager { get; private set; } = null!;

    [Inject(DiceCollectablesId)] protected ISelectableManager SelectableDice { get; private set; } = null!;

    [Inject(DiceCollectablesId)] protected ICollectableList DiceList { get; private set; } = null!;

    [Inject(DiceCollectablesId)] protected ICollectableUsageTracker DiceStats { get; private set; } = null!;

    /// <summary>All special dice, owned or not: the most used first, and of those the plainest.</summary>
    protected IEnumerable<Collectable> ByUse => DiceList.GetAllItems().Where(static dice => !dice.IsUnlockedByDefault)
        .OrderByDescending(dice => DiceStats.GetUseCountFor(dice.Id)).ThenBy(static dice => dice.Tier);

    protected ScreenObject Build(string name, string title, string text, ScreenObject offer)
    {
        var (frame, later) = (new DialogSimple(), new GlazedButton { Text = LocText.LATER_BUTTON });
        later.Clicked += frame.UI_Quit;
        var hostess = new ScreenObject("Hostess")
        {
            Place = (At.Bottom, -372, -6, 1.2f * HostessFigure.Width, 1.2f * HostessFigure.Height),
            Components = [hostessFade, new HostessFigure { State = HostessState.HAPPY }],
        };
        var panel = Notice.Panel(
            name, 640, Notice.Row(Notice.Title(title)), Notice.Row(Notice.Text(text)), offer, Notice.Buttons(52, later),
            Notice.Close(frame));
        panel.Rect.AnchoredPosition += new Vector2(110, 0);
        panel.AddComponent(this);
        var screen = DialogScreen.Around(frame, panel);
        hostess.Transform.SetParent(screen.Transform, keepWorldPlace: false);
        return screen;
    }

    protected override void OnCreated() => Dialog.OnQuit += () =>
    {
        (var goOn, OnEnded) = (OnEnded, null);
        Tweens.Kill(hostessFade);
        hostessFade.FadeTo(0, HostessSeconds);
        goOn?.Invoke();
    };

    protected override void OnStarted() => hostessFade.FadeTo(1, HostessSeconds).Delay(HostessDelay);
}
