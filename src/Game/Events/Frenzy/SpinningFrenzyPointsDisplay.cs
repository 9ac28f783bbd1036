/*
 * Shows the player's frenzy points as text and as a filled bar, and queues the dialog for dice won
 * meanwhile. At its start the display either initializes at once or asks for the event's data and
 * fades in when that comes. It then hands itself to SpinningFrenzyPointsEarning, which calls
 * SetPoints again as later points arrive.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;

namespace Game;

/// <summary>The bar above a wheel during the frenzy.</summary>
public sealed partial class SpinningFrenzyPointsDisplay : ZuvoBehaviour
{
    private const float FadeSeconds = 0.2f, FillSeconds = 0.35f;

    [Inject] private readonly SpinningFrenzyEvent frenzy = null!;

    public required Label PointsText { get; init; }

    public required ZuvoFillableImage Fill { get; init; }

    public required GroupAlpha Group { get; init; }

    public required SpinningFrenzyPointsEarning Earning { get; init; }

    /// <summary>
    /// Needs the event's data to be loaded. The cast keeps the fraction: 30 of 120 fills 0.25,
    /// where whole numbers would give 0.
    /// </summary>
    public void SetPoints(int points)
    {
        int most = frenzy.EventInfo!.MaxPoints;
        PointsText.Text = $"{points}/{most}";
        Fill.Set((float)points / most, FillSeconds);
    }

    protected override void OnStarted()
    {
        // Without a running event the "Shown" object simply stays inactive.
        if (!frenzy.IsEventActive) return;
        if (frenzy.IsEventSet) Initialize();
        else frenzy.GetEventInfo(FadeIn, target: this);
    }

    private void FadeIn()
    {
        // The answer may leave the event unset, and then the display stays hidden.
        if (!frenzy.IsEventSet) return;
        // Set before Initialize activates the object, so that it doesn't flash up at full
        // strength.
        Group.Alpha = 0;
        Group.FadeTo(1, FadeSeconds).Ease(Ease.OutSine);
        Initialize();
    }

    private void Initialize()
    {
        Group.SceneObject.Active = true;
        Earning.Initialize(this);
        SetPoints(frenzy.UserState!.Points);
    }
}

/// <summary>When its screen closes, the dice that the frenzy has brought are shown next, to be put on.</summary>
public sealed class SpinningFrenzyDiceUnlockedShower : Component
{
    [Inject] private readonly SpinningFrenzyEvent frenzy = null!;
    [Inject] private readonly StartSequence startSequence = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnDestroyed()
    {
        if (!startSequence.Exists() || frenzy.UnlockedUnshownDiceIds.Count == 0) return;
        startSequence.InsertDialog(0, () =>
        {
            // Runs when the sequence reaches it, so the ids are read anew. They are copied before
            // being marked, as the dialog still needs them afterwards. If none are left by then,
            // no dialog opens.
            List<int> diceIds = [.. frenzy.UnlockedUnshownDiceIds];
            frenzy.MarkDiceAsShowed();
            return diceIds.Count > 0
                ? NewCollectableUnlockedDialog.Open(dialogManager, CollectablesServiceConstants.DiceCollectablesId, diceIds)
                : null;
        });
    }
}
