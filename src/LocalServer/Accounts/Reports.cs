/*
 * Stores one player's report about another in player_reports, once target, reason and quota have
 * been checked, and tells the reporter whether a new row was added.
 */
using DataMainServer.User;

namespace LocalServer;

/// <summary>What players hold against one another, kept for whoever runs the server. One counts for a reporter, target and day.</summary>
[StoredAs("Reports")]
public sealed class Reports(Database db, Accounts accounts, Quotas quotas, ServerClock clock) : Feature, IUserServiceHandler<Session>
{
    public override string[] Schema =>
    [
        """
        CREATE TABLE player_reports (
            reporter TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, target TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
            day INTEGER NOT NULL, reason TEXT NOT NULL, PRIMARY KEY (reporter, target, day));
        """,
    ];

    public ReportUserRes ReportUser(Session caller, ReportUserReq request)
    {
        // An unknown target, the caller himself or an undefined reason is refused before the quota
        // is touched.
        if (accounts.Find(request.TargetUserId) is not { } target || target.Id == caller.UserId || !Enum.IsDefined(request.Reason))
            throw new Refusal("There is nobody or nothing to report");
        if (!quotas.TryUse(Limits.Reports, caller.UserId)) return new() { Result = ReportResult.FAILED_TOO_FREQUENT };
        // A second report of the same target that day meets the primary key and adds no row: the
        // first reason stays, and the answer is FAILED_TOO_FREQUENT.
        int added = db.Run(
            $"INSERT OR IGNORE INTO player_reports VALUES ({caller.UserId}, {target.Id}, {clock.Now.Date}, {request.Reason.ToString()})");
        return new() { Result = added > 0 ? ReportResult.SUCCESS : ReportResult.FAILED_TOO_FREQUENT };
    }
}
