/*
 * Decides which popups may join the sequence of one entry into the menu, and records when they
 * come up. Every overload of Add ends in TryAdd, which asks CanAdd and, if nothing speaks against
 * the popup, queues a note of its showing followed by the popup itself. CanAdd weighs the cap, the
 * popup's own condition and its stored history, in that order. The histories lie in
 * ZuvoPlayerPrefs under the popup's key, while Accepted lives only as long as this object, so a
 * new count needs a new limiter.
 */
using System.Text.Json;
using Externals;
using WireRecords;

namespace Game;

/// <summary>The door through which popups that compete for attention reach the queue. Who is refused is not told.</summary>
public interface IStartSequenceRateLimiter
{
    void AddDialog(BehaviourDialog task, ShowRequestInfo showInfo);

    void AddDialog(string dialogResourceName, ShowRequestInfo showInfo);

    void AddDialog(BehaviourDialog.CreateDialogDelegate createDialog, ShowRequestInfo showInfo);

    void Add(BehaviourTask task, ShowRequestInfo showInfo);

    void AddAction(Action action, ShowRequestInfo showInfo);

    BehaviourInfo GetBehaviourInfo(string key);
}

/// <summary>Keeps one entry into the menu from nagging. A popup is judged when it asks, and remembered when its turn has come.</summary>
public sealed class StartSequenceRateLimiter(SequenceRunner sequenceRunner, bool isFreshLaunch, DateTime thisSessionStartTimeUtc)
    : IStartSequenceRateLimiter
{
    /// <summary>
    /// Part of the stored name: with another prefix no history would be found, and popups meant to
    /// come once would come again.
    /// </summary>
    private const string KeyPrefix = "ssrl_";

    /// <summary>
    /// Reading and writing must share these options, or the stored names would no longer match the
    /// record.
    /// </summary>
    private static readonly JsonSerializerOptions Format =
        new JsonSerializerOptions { PropertyNamingPolicy = JsonNamingPolicy.CamelCase }.WithStoredNames();

    public bool IsFreshLaunch => isFreshLaunch;

    /// <summary>When the menu was first entered since the program's start.</summary>
    public DateTime ThisSessionStartTimeUtc => thisSessionStartTimeUtc;

    /// <summary>
    /// Read once, when the limiter is made; a value that changes later has no effect on this one.
    /// </summary>
    public int AllowedInOneMenuSession { get; } = FirebaseRemote.Int(FirebaseRemoteKeys.AllowedPopupsInMenuStartSeq, 3);

    /// <summary>Of those that count against the cap.</summary>
    public int Accepted { get; private set; }

    public void AddDialog(BehaviourDialog task, ShowRequestInfo showInfo) => TryAdd(showInfo, () => sequenceRunner.AddDialog(task));

    public void AddDialog(string dialogResourceName, ShowRequestInfo showInfo) =>
        TryAdd(showInfo, () => sequenceRunner.AddDialog(dialogResourceName));

    public void AddDialog(BehaviourDialog.CreateDialogDelegate createDialog, ShowRequestInfo showInfo) =>
        AddDialog(new BehaviourDialog(createDialog), showInfo);

    public void Add(BehaviourTask task, ShowRequestInfo showInfo) => TryAdd(showInfo, () => sequenceRunner.Add(task));

    public void AddAction(Action action, ShowRequestInfo showInfo) => Add(new BehaviourAction(action), showInfo);

    /// <summary>
    /// Never null: a missing, null or unreadable history counts as never shown, so callers need no
    /// case of their own for it.
    /// </summary>
    public BehaviourInfo GetBehaviourInfo(string key)
    {
        if (!ZuvoPlayerPrefs.HasKey(KeyPrefix + key)) return BehaviourInfo.NeverShown;
        try
        {
            string stored = ZuvoPlayerPrefs.GetString(KeyPrefix + key) ?? "";
            return JsonSerializer.Deserialize<BehaviourInfo>(stored, Format) ?? BehaviourInfo.NeverShown;
        }
        catch (JsonException exception)
        {
            // Rewards come through here too: a damaged history must not keep them away for good.
            LogUtil.LogWarning($"The history of {key} can't be read, and begins anew: {exception.Message}");
            return BehaviourInfo.NeverShown;
        }
    }

    private void TryAdd(ShowRequestInfo showInfo, Action add)
    {
        if (!CanAdd(showInfo, out var reason))
        {
            LogUtil.Log($"Failed to add {showInfo.Key} to SS queue (reason: {reason})");
            return;
        }
        // Queued ahead of the popup, so the showing is written down when the sequence gets there
        // and not when the popup is accepted. One that is queued but never reached keeps its old
        // history and may ask again.
        sequenceRunner.AddAction(() => SuccessAdd(showInfo));
        add();
        LogUtil.Log($"Successfully added {showInfo.Key} to SS queue");
        // Popups without RateLimit neither use up the cap nor are held back by it.
        if (showInfo.RateLimit) Accepted++;
    }

    private bool CanAdd(ShowRequestInfo showInfo, out FailReason? reason)
    {
        // The first objection wins. A missing precondition yields null, which isn't false, and so
        // lets the popup pass. The precondition is asked before the history, so one that counts
        // down does so even when the popup then turns out not to be due.
        reason = showInfo.RateLimit && Accepted >= AllowedInOneMenuSession ? FailReason.RateLimited
            : showInfo.Precondition?.Invoke() == false ? FailReason.PreconditionFailed
            : !IsDue(showInfo, GetBehaviourInfo(showInfo.Key)) ? FailReason.WrongMoment
            : null;
        return reason is null;
    }

    /// <summary>
    /// NeverShown holds the smallest possible tick, so both comparisons let a new popup through.
    /// For a session that began at 10:00, a showing yesterday leaves the popup due, and one at
    /// 10:05 bars it until the next session. With an interval of one day, a showing on Monday at
    /// 10:00 makes it due again on Tuesday at 10:00. OnEveryMenuEntry takes the last case, as would
    /// any value added later.
    /// </summary>
    private bool IsDue(ShowRequestInfo showInfo, BehaviourInfo history) => showInfo.WhenToShow switch
    {
        WhenToShow.OncePerPhone => history.SuccessfulShows < 1,
        WhenToShow.OnFreshLaunch => IsFreshLaunch,
        WhenToShow.OnFreshLaunch_OrUntilFirstShowInAppSession => ThisSessionStartTimeUtc.Ticks >= history.LastShowTimeTicks,
        WhenToShow.EveryXTimePassed => (TimeGetter.UtcNow - IntervalOf(showInfo)).Ticks >= history.LastShowTimeTicks,
        WhenToShow.Never => false,
        _ => true,
    };

    /// <summary>
    /// A rule without its interval is reported and then treated as daily, rather than failing the
    /// whole request.
    /// </summary>
    private static TimeSpan IntervalOf(ShowRequestInfo showInfo)
    {
        if (showInfo.EveryXTimePassed is { } interval) return interval;
        LogUtil.LogError($"wrong everyXTimePassed param for {showInfo.Key}");
        return TimeSpan.FromDays(1);
    }

    private void SuccessAdd(ShowRequestInfo showInfo)
    {
        // The count is read again here, not carried over from the moment of asking, so that a key
        // queued twice is counted twice.
        var history = new BehaviourInfo(TimeGetter.UtcNow.Ticks, GetBehaviourInfo(showInfo.Key).SuccessfulShows + 1);
        LogUtil.Log($"Stored info about successfulshow of {showInfo.Key}. modifiedBehaviourInfo.successfulShows={history.SuccessfulShows}");
        ZuvoPlayerPrefs.SetString(KeyPrefix + showInfo.Key, JsonSerializer.Serialize(history, Format));
        ZuvoPlayerPrefs.Save();
    }
}
