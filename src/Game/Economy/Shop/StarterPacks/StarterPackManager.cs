using System.Diagnostics.CodeAnalysis;
using Externals;

namespace Game;

/// <summary>Which of the packs that raise a player's level is on offer.</summary>
public sealed class StarterPackManager(UserRepStorage user, IAPStore store)
{
    public static readonly ItemInfo Starter =
        new(12, "UI/SpecialOffers/Dialogs/StarterPackDialog", IAPProductIdList.StarterPackLevelBoost3);
    public static readonly ItemInfo Booster =
        new(20, "UI/SpecialOffers/Dialogs/BoosterPackDialog", IAPProductIdList.StarterPackLevelBoost2);

    /// <summary>By level.</summary>
    public static IReadOnlyList<ItemInfo> StarterPackItems { get; } = [Starter, Booster];

    /// <summary>Since the program was started: locked buttons offer a pack once.</summary>
    public bool WasOfferedAtLock { get; set; }

    public List<ItemInfo> GetValidStarterPackLevels() =>
        [.. StarterPackItems.Where(pack => IsSwitchedOn(pack) && pack.Level > (user.UserRepData?.Level ?? 0))];

    /// <summary>The lowest pack on offer that reaches this level.</summary>
    public bool ShouldPromoteStartedPack([NotNullWhen(true)] out ItemInfo? starterPackItem, int requiredLevel)
    {
        starterPackItem = store.IsSupported ? GetValidStarterPackLevels().Find(pack => pack.Level >= requiredLevel) : null;
        return starterPackItem is not null;
    }

    /// <summary>After the last comes the first again.</summary>
    public bool TryGetNextValidStarterPackLevel(StarterPackItem? current, out int newStarterPackLevel)
    {
        newStarterPackLevel = -1;
        var packs = GetValidStarterPackLevels();
        if (current is null || packs.Count == 0) return false;
        int place = packs.FindIndex(pack => pack.Level == current.Level), next = (place + 1) % packs.Count;
        newStarterPackLevel = packs[next].Level;
        return next != place;
    }

    private static bool IsSwitchedOn(ItemInfo pack) => pack == Booster
        ? FirebaseRemote.Bool(FirebaseRemoteKeys.StarterPackLevelBoostActive, true)
        : FirebaseRemote.Bool(FirebaseRemoteKeys.StarterPackLevelBoostActiveLv12, false);

    /// <param name="Level">It raises a player to this, and is offered below.</param>
    public sealed record ItemInfo(int Level, string DialogName, string ProductId);
}
