using Externals;


namespace Game;

/// <summary>One slot of a wheel.</summary>
public sealed record WheelPrize(long Coins)
{
    /// <summary>Rich text that stands before the sum.</summary>
    public string? CoinsPrefix { get; set; }

    public int SpinningFrenzyPoints { get; init; }
}

public static class SpinTheWheelUtils
{
    public static void RotateHighestRewardFirst(List<WheelPrize> rewards) => RotateHighestRewardFirst<int, int>(rewards, null, null);

    public static void RotateHighestRewardFirst<T>(List<WheelPrize> rewards, List<T> firstSyncList) =>
        RotateHighestRewardFirst<T, int>(rewards, firstSyncList, null);

    /// <summary>The other lists turn along.</summary>
    public static void RotateHighestRewardFirst<T1, T2>(List<WheelPrize> rewards, List<T1>? firstSyncList, List<T2>? secondSyncList)
    {
        if (!Fits(firstSyncList?.Count, "First") || !Fits(secondSyncList?.Count, "Second") || rewards.Count == 0) return;
        int amount = rewards.Index().MaxBy(static reward => reward.Item.Coins).Index;
        ShiftList(rewards, amount);
        if (firstSyncList is not null) ShiftList(firstSyncList, amount);
        if (secondSyncList is not null) ShiftList(secondSyncList, amount);

        bool Fits(int? count, string which)
        {
            if (count is null || count == rewards.Count) return true;
            LogUtil.LogError($"{which} sync list in RotateHighestRewardFirst is not the same length as rewards list.");
            return false;
        }
    }

    /// <summary>Turns it to the left, in place.</summary>
    public static void ShiftList<T>(List<T> list, int amount)
    {
        list.AddRange(list.GetRange(0, amount));
        list.RemoveRange(0, amount);
    }
}
