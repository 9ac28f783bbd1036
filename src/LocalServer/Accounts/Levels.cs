/*
 * Turns earned XP into levels and rewards each one. An account holds its level and only the XP
 * gathered within that level, so GiveXp carries a gain over level by level, saves the result,
 * pushes it to the player, then leaves a prize and tells the features for each level reached.
 * RaiseTo and the debug calls end in GiveXp too, so they bring the same rewards.
 */
using DataMainServer;
using DataMainServer.Auth;
using DataMainServer.DebugService;
using DataMainServer.PersistentNotifications;
using DataMainServer.User;

namespace LocalServer;

/// <summary>XP, the levels that it adds up to, and the reward that each level leaves.</summary>
public sealed class Levels(
    Accounts accounts, AccountRules rules, Rooms rooms, Notifications notifications, Sessions sessions, Features features)
    : Feature, IUserServiceHandler<Session>, IDebugServiceHandler<Session>
{
    public void GiveXp(string userId, int earned)
    {
        if (earned <= 0) return;
        var before = accounts.Get(userId);
        // Summed as long, so a huge gain can't overflow. If levels 1 and 2 cost 100 and 200, 50 XP
        // at level 1 plus 300 makes 350, which leaves 50 at level 3.
        var (level, xp) = (before.Level, (long)before.Xp + earned);
        while (level < rules.HighestLevel && xp >= rules.XpFor(level)) xp -= rules.XpFor(level++);
        // The cap matters only at the highest level, where the loop stops with XP left over: the
        // bar stays one point short of full.
        var after = accounts.Change(userId, account => account with { Level = level, Xp = (int)Math.Min(xp, rules.XpFor(level) - 1) });

        sessions.Of(userId).PushEarnedXP(new EarnedXPEvt { EarnedXP = earned, LevelBefore = before.Level, UserXPInfo = InfoOf(after) });
        // From level 1 to 3 this yields 2 and 3, so a level that was jumped over still leaves its
        // own prize.
        foreach (int reached in Enumerable.Range(before.Level + 1, level - before.Level))
        {
            var news = new NotificationLeveledUp { LevelBefore = reached - 1, LevelAfter = reached };
            var prize = new Prize { Coins = rooms.DearestAt(reached).Stake };
            notifications.Leave(userId, PersistentNotificationType.LeveledUp, news, prize, CoinChangeReason.LEVELUP_BONUS);
            features.Tell(feature => feature.LevelReached(userId, reached));
        }
    }

    /// <summary>Gives the XP that the player lacks for this level, if any.</summary>
    public void RaiseTo(string userId, int level)
    {
        var account = accounts.Get(userId);
        // Starts below zero by what the account already has within its level. A level already
        // reached adds nothing in the loop, and the clamp makes that a gain of 0, which GiveXp
        // ignores.
        long missing = -account.Xp;
        for (int passed = account.Level; passed < Math.Min(level, rules.HighestLevel); passed++) missing += rules.XpFor(passed);
        GiveXp(userId, (int)Math.Clamp(missing, 0, int.MaxValue));
    }

    public override void FillSnapshot(Account account, AuthenticateRes snapshot) => snapshot.UserXPInfo = InfoOf(account);

    public GetCurrentXPRes GetCurrentXP(Session caller, GetCurrentXPReq request) =>
        new() { UserXPInfo = InfoOf(accounts.Get(caller.UserId)) };

    public AddLevelRes DEBUG_AddLevel(Session caller, AddLevelReq request)
    {
        // The amount is taken as the level to reach.
        RaiseTo(caller.UserId, request.LevelChangeAmount);
        return new AddLevelRes();
    }

    /// <summary>With an amount of 0, the developers' console announces that it will report points for which nothing was played.</summary>
    public AddXPRes DEBUG_AddXP(Session caller, AddXPReq request)
    {
        if (request.XPChangeAmount == 0) caller.IsBelieved = true;
        GiveXp(caller.UserId, request.XPChangeAmount);
        return new AddXPRes();
    }

    private UserXPInfo InfoOf(Account account) =>
        new() { CurrentLevel = account.Level, CurrentXP = account.Xp, XPNeededToLevelUp = rules.XpFor(account.Level) };
}
