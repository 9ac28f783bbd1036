/*
 * Asks the main server for a club ranking and turns the answer into rows. Build makes the display
 * together with two pinned copies of the player's own row; Set then stores the club and the
 * callback, which Ask and AddRows read later, so it has to run before Ask. When an answer comes,
 * Ask hands Show a function that runs AddRows, which fills the list and the pinned copies and
 * gives back the player's own row.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>A board of clubs: its best, and the neighbours of one club.</summary>
public sealed class ClubLeaderboardDisplay : RankingDisplay
{
    /// <summary>
    /// Made without IsInList, unlike OwnTemplate, since these two stand outside the list. AddRows
    /// fills both with the same item as the own row.
    /// </summary>
    private readonly ClubLeaderboardItem[] pinned = [OwnRow(), OwnRow()];
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly Container container = null!;
    private string? clubId;
    private Action? onDialogCloseRequested;

    public required ClubLeaderboardId LeaderboardId { get; init; }

    public static ScreenObject Build(ClubLeaderboardId board, bool countrySpecific, LeaderboardsRewardsDisplay rewards)
    {
        var display = new ClubLeaderboardDisplay { LeaderboardId = board, CountrySpecific = countrySpecific, RewardsDisplay = rewards };
        return display.Build($"{board}", display.pinned[0].SceneObject, display.pinned[1].SceneObject);
    }

    /// <summary>Before it is first shown.</summary>
    /// <param name="aroundClubId">Whose neighbours are listed.</param>
    /// <param name="beforeClubOpens">Runs when a row is tapped.</param>
    public void Set(string? aroundClubId, Action beforeClubOpens) => (clubId, onDialogCloseRequested) = (aroundClubId, beforeClubOpens);

    protected override void Ask()
    {
        // Null when the player has no club or the club has no country. A country board then asks
        // for SELF_COUNTRY instead of SPECIFIC_COUNTRY; a global board asks for GLOBAL either way.
        string? country = model.SelfClubInfo?.BasicClubInfo?.CountryCode;
        var request = new GetClubLeaderboardsReq
        {
            Id = LeaderboardId, ClubId = clubId, TopCount = LeaderboardItemCount, AroundCountHalf = LeaderboardAroundCountHalf,
            TargetCountryCode = country,
            Target = !CountrySpecific ? GetLeaderboardsCountry.GLOBAL
                : country is null ? GetLeaderboardsCountry.SELF_COUNTRY : GetLeaderboardsCountry.SPECIFIC_COUNTRY,
        };
        mainServer.ClubService.GetClubLeaderboards(request).SetTarget(this)
            .OnComplete(answer => Show(answer.ResetTicksUTC, answer.Rewards, () => AddRows(answer.Scores ?? [])))
            .OnFailed(() => ShowFailure($"club leaderboard {LeaderboardId}"));
    }

    private static ClubLeaderboardItem OwnRow() =>
        ClubLeaderboardItem.Build(new RankingRow { IsOwn = true }).GetComponent<ClubLeaderboardItem>()!;

    private SceneObject? AddRows(List<LeaderboardItem> items)
    {
        SceneObject? ownRow = null;
        foreach (var item in items)
        {
            // Compares with the player's club, not with clubId, whose neighbours were asked for.
            // An item without an id is not taken for the player's own.
            bool isOwn = item.BasicClubInfo?.Id is { } id && id == model.SelfClubId;
            var row = container.Create(isOwn ? ClubLeaderboardItem.OwnTemplate : ClubLeaderboardItem.Template, List.Content);
            row.SetPlayerInfo(item, onDialogCloseRequested);
            if (!isOwn) continue;
            ownRow = row.SceneObject;
            foreach (var copy in pinned) copy.SetPlayerInfo(item, onDialogCloseRequested);
        }
        // Null when the player's club is not among the items; the pinned copies are then left as
        // they were.
        return ownRow;
    }
}
