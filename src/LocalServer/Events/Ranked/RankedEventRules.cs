using DataMainServer.GameEvents;
using DataMainServer.LeaderboardGameEvent;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <param name="Reward">The notification that its prizes wait in.</param>
/// <param name="MostPerRoll">Points that one turn of each side can bring.</param>
/// <param name="FastestPace">The points that the keenest resident makes in a day.</param>
public sealed record RankedKind(GameEventId Event, PersistentNotificationType Reward, int MostPerRoll, int MostPerWin, int FastestPace);

/// <param name="LastPlace">Counted from 0; it rewards those after the step before it, down to this one.</param>
public sealed record RankedReward(int LastPlace, long Coins, int Giftboxes = 0, int Spins = 0)
{
    public Prize ToPrize() => new() { Coins = Coins, Giftboxes = Giftboxes > 0 ? new() { [1] = Giftboxes } : [], Spins = Spins };

    public RewardStep ToStep() =>
        new()
        {
            MinimalRequiredRank = LastPlace, CoinsReward = Coins, GiftboxTier1TicketsReward = Giftboxes, BaseSpinTheWheelSpins = Spins,
        };
}

[DataFile("ranked-events.json")]
public sealed record RankedEventRules(RankedKind[] Kinds, double DaysToQualify, int RoomSize, RankedReward[] Rewards) : IChecked
{
    /// <summary>As the client counts them.</summary>
    public const int WinsToQualify = 2;

    public RankedKind? KindOf(GameEventId kind) => Array.Find(Kinds, ranked => ranked.Event == kind);

    public void Check(DataCheck check)
    {
        check.Distinct(Kinds, kind => kind.Event, "the event");
        check.That(DaysToQualify > 0, nameof(DaysToQualify), "qualifying takes a while");
        check.That(RoomSize >= 2, nameof(RoomSize), "a room needs two players");
        check.That(
            Rewards.Zip(Rewards.Skip(1)).All(pair => pair.First.LastPlace < pair.Second.LastPlace), nameof(Rewards),
            "their places must rise");
        check.That(Rewards.All(step => step is { Coins: >= 0, Giftboxes: >= 0, Spins: >= 0 }), nameof(Rewards), "none can be below zero");
    }
}
