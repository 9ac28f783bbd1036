using DataMainServer.ClubClashService;

namespace LocalServer;

/// <param name="BattleHours">How long a battle lasts, from midnight on. For the rest of the day clubs wait for the next.</param>
/// <param name="EveningHour">The hour at which players are told of a close battle once more.</param>
/// <param name="CloseLead">A battle is close if the clubs are at most so many points apart.</param>
/// <param name="FewestWins">A club needs so many wins since the last pairing to be paired again.</param>
/// <param name="Points">What a win in each bet room scores, from the cheapest room on.</param>
/// <param name="BattleRewards">What those who have scored for the winning club get, by its division.</param>
/// <param name="SeasonRewards">What those who have scored for a club in a season get, by the club's division. From gold on, it holds the season's trophy.</param>
[DataFile("clash.json")]
public sealed record ClashRules(
    int BattleHours, int EveningHour, int CloseLead, int FewestMembers, int FewestWins, int KnockoutLead, int[] Points,
    string ShieldProduct, Prize[] BattleRewards, Prize[] SeasonRewards) : IChecked
{
    public DateTime EndOfBattle(DateTime day) => day.Date.AddHours(BattleHours);

    public DateTime EveningOf(DateTime day) => day.Date.AddHours(EveningHour);

    public int PointsIn(Room room, IEnumerable<Room> betRooms) =>
        Points[Math.Clamp(betRooms.Count(other => other.Stake <= room.Stake), 1, Points.Length) - 1];

    public Prize SeasonReward(int season, ClashDivision division) =>
        SeasonRewards[(int)division] with { Trophy = ClashRanks.TrophyOf(season, division) };

    public void Check(DataCheck check)
    {
        check.That(BattleHours is > 0 and < 24, nameof(BattleHours), "a day needs both a battle and a pause");
        check.That(EveningHour > 0 && EveningHour < BattleHours, nameof(EveningHour), "the evening lies within the battle");
        check.That(KnockoutLead > 0 && Points is [> 0, ..], "points", "they must be above zero");
        foreach (var rewards in (Prize[][])[BattleRewards, SeasonRewards])
        {
            check.That(rewards.Length == Enum.GetValues<ClashDivision>().Length, "the rewards", "each division needs one");
            check.That(
                rewards.All(prize => prize is { Spins: 0, Dice: 0, Item: null, ScratchCards.Count: 0, LuckyBoxes.Count: 0 }),
                "the rewards", "the dialogs show only coins, charges, giftboxes and wild cards");
        }
    }
}
