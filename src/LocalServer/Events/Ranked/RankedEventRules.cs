using DataMainServer.GameEvents;
using DataMainServer.LeaderboardGameEvent;
using DataMainServer.PersistentNotifications;

namespace LocalServer;

/// <param name="Reward">The notification that its prizes wait in.</param>
/// <param name="FastestPace">The points that the keenest resident makes in a day.</param>
public sealed record RankedKind(GameEventId Event, PersistentNotificationType Reward, int FastestPace)
{
    /// <summary>A double can hit so often.</summary>
    private const int MostHitsInTurn = 4;

    public int PerHit { get; init; }

    /// <summary>Points for a turn in which the opponent can't move.</summary>
    public int PerBlock { get; init; }

    public int PerWin { get; init; }

    /// <summary>More for a win without being hit, and for one without hitting.</summary>
    public int PerWinUnhit { get; init; }

    /// <inheritdoc cref="PerWinUnhit"/>
    public int PerWinWithoutHit { get; init; }

    public int MostInTurn => (MostHitsInTurn * PerHit) + PerBlock;

    /// <summary>The points of a game so far, for the turns that are over.</summary>
    public int PointsFor(IReadOnlyDictionary<Deed, int> deeds) =>
        (deeds.GetValueOrDefault(Deed.HitChecker) * PerHit) + (deeds.GetValueOrDefault(Deed.BlockOpponent) * PerBlock);

    public int PointsForWin(FinishedSeat winner) =>
        PerWin + (winner.WasHit ? 0 : PerWinUnhit) + (winner.HasHit ? 0 : PerWinWithoutHit);
}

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
    /// <summary>How many wins qualify a player. Clients count them, too.</summary>
    public const int WinsToQualify = 2;

    public RankedKind? KindOf(GameEventId kind) => Array.Find(Kinds, ranked => ranked.Event == kind);

    public void Check(DataCheck check)
    {
        check.Distinct(Kinds, kind => kind.Event, "the event");
        check.That(DaysToQualify > 0, nameof(DaysToQualify), "qualifying takes a while");
        check.That(RoomSize >= 2, nameof(RoomSize), "a room has 2 players at least");
        check.That(
            Rewards.Zip(Rewards.Skip(1)).All(pair => pair.First.LastPlace < pair.Second.LastPlace), nameof(Rewards),
            "their places must rise");
        check.That(Rewards.All(step => step is { Coins: >= 0, Giftboxes: >= 0, Spins: >= 0 }), nameof(Rewards), "none can be below zero");
    }
}
