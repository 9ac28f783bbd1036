/*
 * Fills a ranking panel with the players of one server leaderboard, either the whole world's or
 * that of the player's country. The base class supplies the panel and its states; this class
 * supplies the request in Ask and the rows in AddRows. An answer goes to Show together with a
 * callback that creates the rows, and a failure goes to ShowFailure. The player's own item is
 * written three times: to its row in the list and to the two pinned copies.
 */
using DataMainServer;
using DataMainServer.Leaderboards;
using Engine;
using Externals;

namespace Game;

/// <summary>A board of players: its best, the player's neighbours and his friends.</summary>
/// <param name="isCompact">For a narrow place.</param>
public sealed class LeaderboardDisplay(bool isCompact = false) : RankingDisplay
{
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly Container container = null!;

    public required LeaderboardId LeaderboardId { get; init; }

    /// <summary>The own row again, at the list's two edges.</summary>
    public (LeaderboardUser Top, LeaderboardUser Bottom) Pinned { get; } = (OwnRow(isCompact), OwnRow(isCompact));

    /// <summary>Hidden, and so without a request, until its tab is chosen.</summary>
    public static ScreenObject Build(LeaderboardId board, bool countrySpecific, LeaderboardsRewardsDisplay rewards)
    {
        var display = new LeaderboardDisplay { LeaderboardId = board, CountrySpecific = countrySpecific, RewardsDisplay = rewards };
        // The pinned rows are handed over here so that they become part of the panel. Without
        // that, AddRows would fill rows that are nowhere in the scene.
        return display.Build($"{board}", display.Pinned.Top.SceneObject, display.Pinned.Bottom.SceneObject);
    }

    /// <summary>The whole world's, without prizes; it asks at once.</summary>
    public static ScreenObject BuildCompact(LeaderboardId board)
    {
        var display = new LeaderboardDisplay(isCompact: true) { LeaderboardId = board, CountrySpecific = false };
        var panel = display.Build($"{board}", display.Pinned.Top.SceneObject, display.Pinned.Bottom.SceneObject);
        // Activating the panel is what sets off the request, so no tab has to choose it.
        panel.Active = true;
        return panel;
    }

    /// <summary>
    /// The scope is sent as a target, SELF_COUNTRY or GLOBAL, so the country itself is not named in
    /// the request. A missing score list is treated as an empty one.
    /// </summary>
    protected override void Ask()
    {
        var request = new GetLeaderboardsReq
        {
            Id = LeaderboardId, TopCount = LeaderboardItemCount, AroundCountHalf = LeaderboardAroundCountHalf, IncludeFriends = true,
            Target = CountrySpecific ? GetLeaderboardsCountry.SELF_COUNTRY : GetLeaderboardsCountry.GLOBAL,
        };
        mainServer.LeaderboardsService.GetLeaderboards(request).SetTarget(this)
            .OnComplete(answer => Show(answer.ResetTicksUTC, answer.Rewards, () => AddRows(answer.Scores ?? [])))
            .OnFailed(() => ShowFailure($"leaderboard {LeaderboardId}"));
    }

    /// <summary>
    /// Unlike the own row from TemplateFor, this one leaves IsInList unset, as it stands outside
    /// the list.
    /// </summary>
    private static LeaderboardUser OwnRow(bool isCompact) =>
        LeaderboardUser.Build(new RankingRow(isCompact) { IsOwn = true, CountsCoins = true }).GetComponent<LeaderboardUser>()!;

    /// <summary>
    /// Creates a row per item in the order received and returns the player's own, or null if he is
    /// not among them. If he were listed twice, the last row would be returned.
    /// </summary>
    private SceneObject? AddRows(List<LeaderboardItem> items)
    {
        SceneObject? ownRow = null;
        foreach (var item in items)
        {
            // An item without a user gets one named "?", because the comparison below reads its
            // UserId and would throw on null. It is stored in the item, so SetPlayerInfo sees it
            // too.
            item.User ??= new UserRep { Name = "?", UserId = Guid.Empty.ToString() };
            bool isOwn = item.User.UserId == userRepStorage.UserRepData?.UserId;
            var row = container.Create(LeaderboardUser.TemplateFor(isOwn, isCompact), List.Content);
            row.SetPlayerInfo(item);
            if (!isOwn) continue;
            ownRow = row.SceneObject;
            // The copies take the same item as the row, so rank and score agree in the three
            // places.
            Pinned.Top.SetPlayerInfo(item);
            Pinned.Bottom.SetPlayerInfo(item);
        }
        return ownRow;
    }
}
