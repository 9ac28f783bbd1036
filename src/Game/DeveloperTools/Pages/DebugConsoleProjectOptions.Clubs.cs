/*
 * Sets club clash rank and points, switches mock data on, and sends the player clash
 * notifications. Actions on the player's own club run through InClub, which supplies the club id
 * or logs an error. EndSeason and EndBattle build the news for a division, look up its rewards in
 * the stored clash info and pass both to TellSelf, which sends them and then brings up the menu.
 * The clash info must be there first, because without rewards TellSelf sends nothing.
 */
using DataMainServer.ClaimableReward;
using DataMainServer.ClubClashService;
using DataMainServer.PersistentNotifications;
using Externals;
using WireRecords;
using Zuvo.NetworkRpc;
using static DataMainServer.ClubClashService.ClashDivision;

namespace Game;

/// <summary>The club clash, and its news on demand.</summary>
public sealed partial class DebugConsoleProjectOptions
{
    private const string News = "ScheduleSelfPN";
    /// <summary>
    /// A division with value d is taken to begin at rank 3d + 1, and the one before it to end at
    /// 3d. For value 2 that gives ranks 7 and 6.
    /// </summary>
    private const int RanksOfDivision = 3;

    [Option("ClubClashMockData")]
    public bool ForceShowMockData { get => MockClubData.ForceShowMockData; set => MockClubData.ForceShowMockData = value; }

    [Option("ClubClash")] public int ClubClashRankToSet { get; set; } = 3;

    /// <summary>
    /// Read afresh on each use and null until the info has been stored, so callers go through it
    /// with null-conditional steps.
    /// </summary>
    private ClubClashGeneralFeatureInfo? Clash => Get<ClubClashGeneralFeatureInfoRepStorage>().ClubClashGeneralFeatureInfo;

    [Option("ClubClash")]
    public void SetClubRank() => InClub(id => Ask(Server.ClubClashService.DEBUG_SetRank(new() { ClubId = id, RankToSet = ClubClashRankToSet })));

    [Option("ClubClash", Shortcut = "Shift+C+1")] public void AddSelfClubPoints() => GiveClashPoints(10);

    /// <summary>
    /// The opponent has no request of its own: a negative difference is sent for the player's club.
    /// </summary>
    [Option("ClubClash", Shortcut = "Shift+C+2")] public void AddOpponentClubPoints() => GiveClashPoints(-10);

    [Option(News, Shortcut = "Shift+S+1")] public void ScheduleSelfPN_ClashSeason1() => EndSeason(Bronze);

    [Option(News, Shortcut = "Shift+S+2")] public void ScheduleSelfPN_ClashSeason2() => EndSeason(Silver);

    [Option(News, Shortcut = "Shift+S+3")] public void ScheduleSelfPN_ClashSeason3() => EndSeason(Gold);

    [Option(News, Shortcut = "Shift+S+4")] public void ScheduleSelfPN_ClashSeason4() => EndSeason(Platinum);

    [Option(News, Shortcut = "Shift+S+5")] public void ScheduleSelfPN_ClashSeason5() => EndSeason(Diamond);

    [Option(News, Shortcut = "Shift+B+1")] public void ScheduleSelfPN_ClashBE1() => EndBattle(Bronze);

    [Option(News, Shortcut = "Shift+B+2")] public void ScheduleSelfPN_ClashBE2() => EndBattle(Silver);

    [Option(News, Shortcut = "Shift+B+3")] public void ScheduleSelfPN_ClashBE3() => EndBattle(Gold);

    [Option(News, Shortcut = "Shift+B+4")] public void ScheduleSelfPN_ClashBE4() => EndBattle(Platinum);

    [Option(News, Shortcut = "Shift+B+5")] public void ScheduleSelfPN_ClashBE5() => EndBattle(Diamond);

    /// <summary>
    /// Passes an empty reward list, not null, because TellSelf treats null as a reason to stop.
    /// </summary>
    [Option(News, Shortcut = "Shift+B+F")]
    public void ScheduleSelfPN_ClashBF1() => TellSelf(
        PersistentNotificationType.ClashBattleFound,
        new PnData_ClashBattleFound { YourClubInfo = MockClubData.Club1, OpponentClubInfo = MockClubData.Club2 }, []);

    /// <summary>
    /// The id is looked up at the press, so joining or leaving a club takes effect on the next
    /// action.
    /// </summary>
    private void InClub(Action<string> act)
    {
        if (Get<ClubInfoRepresentation>().SelfClubId is { } id) act(id);
        else LogUtil.LogError("Youre not in club.");
    }

    private void GiveClashPoints(int points) =>
        InClub(id => Ask(Server.ClubClashService.DEBUG_GiveClashBattlePoints(new() { ClubId = id, Diff = points })));

    /// <summary>
    /// FinalRank is the first rank of the division. If the reward table is missing or has no entry
    /// for it, the lookup gives null and no notification goes out.
    /// </summary>
    private void EndSeason(ClashDivision division) => TellSelf(
        PersistentNotificationType.ClashSeasonEnded, new PnData_ClashSeasonEnded { FinalRank = (RanksOfDivision * (int)division) + 1 },
        Clash?.SeasonRewardsInfo?.RewardListByDivision?.GetValueOrDefault((int)division));

    private void EndBattle(ClashDivision division)
    {
        // Both clubs and the final state come from this one mock battle, so the parts of the news
        // agree with each other.
        var battle = MockClubData.FullInfo1(Get<FakeUserRep>());
        // The ranks cross a division border: for value 1 the club goes from rank 4 to rank 3.
        // Shields are equal before and after, so the rank is the only change.
        var result = new PnData_ClashBattleEnded
        {
            RankBefore = (RanksOfDivision * (int)division) + 1, RankAfter = RanksOfDivision * (int)division, ShieldsBefore = 3, ShieldsAfter = 3,
            YourClubInfo = battle.Club1, OpponentClubInfo = battle.Club2, FinalStateOfBattle = battle.MediumInfo?.CurrentClashBattleState,
        };
        TellSelf(PersistentNotificationType.ClashBattleEnded, result, Clash?.ClashRewardsInfo?.RewardListByDivision?.GetValueOrDefault((int)division));
    }

    /// <summary>News is shown on entering the menu.</summary>
    private void TellSelf(PersistentNotificationType type, TBase news, List<Reward>? rewards)
    {
        // Null means that no rewards were found, and ends the action without a message. An empty
        // list is valid and goes on.
        if (rewards is null) return;
        var notification = new PersistentNotification { Type = type, Data = NetworkUtil.SerializeThrift(news) };
        // The menu is scheduled from the answer, not beside the request; entering it sooner could
        // come before the server has the notification.
        Ask(
            Server.PersistentNotificationsService.DEBUG_GiveSelfPersistentNotification(
                new() { ToScheduleForSelfNotification = notification, InSeconds = -1, Rewards = rewards }),
            _ => Run.After(1, MainMenuScene));
    }
}
