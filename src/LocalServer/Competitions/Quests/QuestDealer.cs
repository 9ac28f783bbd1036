using DataMainServer.Quests;

namespace LocalServer;

/// <summary>Draws quests that a player can do, with targets and rewards for his level.</summary>
public sealed class QuestDealer(QuestRules rules, Lazy<Rooms> rooms, Friendships friendships, Database db, ServerClock clock, Random luck)
    : Feature
{
    /// <param name="except">Kinds that he holds, or has just given back.</param>
    public Quest Deal(Account account, int slotNo, IEnumerable<QuestType> except)
    {
        var open = rules.Kinds.Where(kind => !except.Contains(kind.Type) && CanDo(account, kind)).ToList();
        var drawn = luck.Pick(open, kind => kind.Weight);
        return new()
        {
            SlotNo = slotNo, QuestType = drawn.Type, ProgressTarget = rules.TargetOf(drawn, account.Level), ProgressCurrent = 0,
            RewardCoins = CoinsFor(drawn.Stakes, account.Level), AcquireTimestamp = clock.Stamp(),
        };
    }

    public long CoinsFor(double stakes, int level) => (long)Math.Round(stakes * rooms.Value.DearestAt(level).Stake);

    private bool CanDo(Account account, QuestKind kind) => account.Level >= kind.MinLevel && kind.Type switch
    {
        QuestType.PLAY_WITH_A_FRIEND => friendships.Of(account.Id).Count > 0,
        // On a server that only one person has ever reached, nobody could follow his link.
        QuestType.INVITE_FRIEND_TO_INSTALL => db.Any($"SELECT 1 FROM accounts WHERE NOT is_resident AND id != {account.Id}"),
        _ => true,
    };
}
