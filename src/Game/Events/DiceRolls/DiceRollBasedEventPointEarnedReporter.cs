using DataMainServer.CollectablesService;
using DataMainServer.GameEvents;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Turns the player's own rolls of one online game into the points of an event, and sends them in batches. An event that begins
/// during the game waits for the next.
/// </summary>
public abstract class DiceRollBasedEventPointEarnedReporter(GameEventId kind, string analyticsName) : IInitializable, IDisposable
{
    private const int MIN_POINTS_TO_SEND_TO_SERVER = 10;

    [Inject] private readonly Container container = null!;
    [Inject] private readonly NetworkGameSelfDiceRollListener rollListener = null!;
    [Inject] private readonly GameController gameController = null!;
    [Inject(CollectablesServiceConstants.DiceCollectablesId)] private readonly ISelectableManager activeDice = null!;
    private readonly DiceRollAnalytics analytics = new(analyticsName);

    /// <summary>Earned and not yet sent; sent and not yet answered.</summary>
    private int accPoints, pointsUnderWay;

    public delegate void OnPointsEarnedDelegate(int pointsBefore, int pointsEarned, bool isPremium);

    public event OnPointsEarnedDelegate? OnPointsEarned;

    private UniversalEventManager Manager => field ??= container.Resolve<UniversalEventManager>(kind);

    public void Initialize()
    {
        if (!Manager.IsEventActive) return;
        rollListener.OnSelfDiceRoll += OnRoll;
        gameController.OnControllerWon += (_, _) => analytics.Report();
        if (Manager.CachedState is null) Manager.ReceiveEventProgressRequest();
    }

    public void Dispose()
    {
        rollListener.OnSelfDiceRoll -= OnRoll;
        if (accPoints > 0) Send();
        analytics.Report();
    }

    /// <param name="roll">Both dice.</param>
    /// <param name="isPremium">Thrown with any dice but the usual ones.</param>
    public abstract int GetPoints(int[] roll, bool isPremium);

    private void OnRoll(int[] roll)
    {
        if (Manager is not { IsEventActive: true, CachedState: { } state }) return;
        bool isPremium = !activeDice.IsActiveSelectableDefault;
        int before = state.TotalCollectedItems + pointsUnderWay + accPoints;
        int room = Math.Min(Manager.DailyLimit, Manager.TotalLimit) - before;
        int earned = Math.Min(GetPoints(roll, isPremium), room);
        if (earned <= 0) return;
        accPoints += earned;
        analytics.Increment(isPremium);
        OnPointsEarned?.Invoke(before, earned, isPremium);
        if (accPoints >= MIN_POINTS_TO_SEND_TO_SERVER || earned == room) Send();
    }

    private void Send()
    {
        int points = accPoints;
        (accPoints, pointsUnderWay) = (0, pointsUnderWay + points);
        Manager.SendEarnCollectionItemRequest(_ => pointsUnderWay -= points, () => pointsUnderWay -= points, points);
    }
}

public sealed class DiceMadnessPointEarnedReporter()
    : DiceRollBasedEventPointEarnedReporter(GameEventId.DICE_MADNESS_COLLECTION, "DiceMadnessDiceRoll")
{
    public override int GetPoints(int[] roll, bool isPremium) => (roll[0] + roll[1]) * (isPremium ? 3 : 1);
}

public sealed class DoubleBlastPointEarnedReporter()
    : DiceRollBasedEventPointEarnedReporter(GameEventId.DOUBLE_BLAST_COLLECTION, "DoubleBlastBaseDiceRoll")
{
    public override int GetPoints(int[] roll, bool isPremium) => roll[0] == roll[1] ? roll[0] * (isPremium ? 10 : 2) : 0;
}

public sealed class LuckySevenPointEarnedReporter()
    : DiceRollBasedEventPointEarnedReporter(GameEventId.LUCKY_SEVEN_COLLECTION, "LuckySevenDiceRoll")
{
    private const int MAGIC_NUMBER = 7;

    public override int GetPoints(int[] roll, bool isPremium) => roll[0] + roll[1] == MAGIC_NUMBER ? MAGIC_NUMBER * (isPremium ? 7 : 1) : 0;
}

/// <summary>Counts the rolls that have earned points, and reports each once.</summary>
public sealed class DiceRollAnalytics(string eventName)
{
    private int diceRolls, premiumDiceRolls;

    public void Increment(bool isPremium)
    {
        if (isPremium) premiumDiceRolls++;
        else diceRolls++;
    }

    public void Report()
    {
        if (diceRolls + premiumDiceRolls == 0) return;
        Analytics.Event(eventName, new() { ["DiceRolls"] = diceRolls, ["PremiumDiceRolls"] = premiumDiceRolls });
        diceRolls = premiumDiceRolls = 0;
    }
}
