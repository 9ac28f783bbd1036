/*
 * Leads a player through the two ranked events: wins against strangers are counted on the device,
 * two of them get a room from the server during the qualification, and points earned in the room
 * are sent there and counted on locally. Won games, sign-ins, calendar changes and changes of the
 * shared info drive it, from Initialize until Dispose. Stages and times are reckoned from the
 * event described in that info, which has to match the one running in the calendar. Stored wins
 * lapse once a later event is described, the running points as soon as the info changes.
 */
using DataMainServer.GameEvents;
using DataMainServer.LeaderboardGameEvent;
using DataMainServer.PersistentNotifications;
using Engine;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

public sealed record QualificationData(int Wins);

/// <summary>
/// The time of saving tells wins of this event from those of an earlier one. The inner record may
/// be null, since stored text can lack it; the reader takes that for no wins.
/// </summary>
[StoredAs("Qualification")]
public sealed record QualificationDataWithTime(long SaveTimeUtcTicks, QualificationData? QualificationData);

/// <summary>Board brawl, and peace and roll: two wins qualify for a room, in which games bring points and the places rewards.</summary>
public sealed class LeaderboardGameEventManager(
    PersistentNotificationsManager notifications, LeaderboardEventInfoRepresentation info, UserWinCountTracker winCountTracker,
    UserRepStorage userRepStorage, MainServerConnection mainServer, GameEventsManager gameEventsManager) : IInitializable, IDisposable
{
    /// <summary>
    /// Both the threshold for a room and the cap of the stored count.
    /// </summary>
    public const int QUALIFICATION_REQUIRED_WINS = 2;
    public const string QUALIFICATION_DATA_PREFS_KEY = "QUALIFICATION_DATA_PREFS_KEY";

    /// <summary>The room's list isn't changed by points, so they are counted on from it.</summary>
    private int? lastKnownPlayerPoints;

    /// <summary>Tells the points before, and those that the server has just accepted.</summary>
    public event Action<int, int>? OnPointsEarned;

    /// <summary>A room was joined, and the menu hasn't shown it yet.</summary>
    public bool DidQualifyRecently { get; set; }

    public bool IsBoardBrawlActiveNow => IsActive(GameEventId.BOARD_BRAWL);

    public bool IsPeaceAndRollActiveNow => IsActive(GameEventId.PEACE_AND_ROLL);

    public bool IsAnyEventActiveNow => IsBoardBrawlActiveNow || IsPeaceAndRollActiveNow;

    /// <summary>
    /// At the very tick the qualification ends, the time left is zero: this turns false and the
    /// active stage begins, without a gap between them.
    /// </summary>
    public bool IsQualificationStageNow => IsAnyEventActiveNow && TimeUntilQualificationEnd > TimeSpan.Zero;

    public bool IsActiveStageNow => IsAnyEventActiveNow && !IsQualificationStageNow && TimeUntilActiveEnd >= TimeSpan.Zero;

    /// <summary>Who has missed the qualification sees nothing more of it.</summary>
    public bool ShouldPlayerSeeEventAsActive => IsQualificationStageNow || (IsActiveStageNow && info.IsInAnyRoom);

    /// <summary>
    /// With no event described, Until counts from tick 0 and the result is far below zero.
    /// </summary>
    public TimeSpan TimeUntilQualificationEnd => Until(Held?.QualificationEndTimeTicks);

    public TimeSpan TimeUntilActiveEnd => Until(Held?.EventEndTimeTicks);

    /// <summary>Counted on the device. What was stored before the event began, or can't be read, is no win.</summary>
    public QualificationData QualificData
    {
        // With no event described, the comparison with null is false, so stored wins count as zero
        // then too.
        get => StoredJson.Read<QualificationDataWithTime>(QUALIFICATION_DATA_PREFS_KEY) is { QualificationData: { } wins } stored && stored.SaveTimeUtcTicks >= Held?.EventStartTimeTicks
            ? wins
            : new(Wins: 0);
        set => StoredJson.Write(QUALIFICATION_DATA_PREFS_KEY, new QualificationDataWithTime(TimeGetter.UtcNow.Ticks, value));
    }

    public bool HasEnoughWinsToJoin => QualificData.Wins >= QUALIFICATION_REQUIRED_WINS;

    public bool HasUnclaimedRewards => GetUnclaimedRewardsPersistentNotifcation() is not null;

    private LeaderboardEventInfo? Held => info.LeaderboardEventInfo;

    public static bool IsReward(PersistentNotification notification) =>
        notification.Type is PersistentNotificationType.BoardBrawlReward or PersistentNotificationType.PeaceAndRollReward;

    public void Initialize()
    {
        winCountTracker.OnGameWonByPlayer += HandleNetworkGameWon;
        info.OnInfoChanged += ForgetPoints;
        gameEventsManager.OnGameEventInfoChanged += FollowCalendar;
        mainServer.OnAuthenticated += OnSignIn;
    }

    public void Dispose()
    {
        winCountTracker.OnGameWonByPlayer -= HandleNetworkGameWon;
        info.OnInfoChanged -= ForgetPoints;
        gameEventsManager.OnGameEventInfoChanged -= FollowCalendar;
        mainServer.OnAuthenticated -= OnSignIn;
    }

    /// <summary>This kind runs, and it is the one that is described.</summary>
    public bool IsActive(GameEventId kind) => gameEventsManager.GetActiveEvent(kind) is { } running && IsDescribed(running);

    public PersistentNotification? GetUnclaimedRewardsPersistentNotifcation() => notifications.GetAll().FirstOrDefault(IsReward);

    /// <summary>
    /// Listeners hear of points after the server has answered. With an own score of 40, adding 5
    /// tells (40, 5) and keeps 45; adding 3 then tells (45, 3), unless the info has changed in
    /// between and the count starts from its score again.
    /// </summary>
    public void AddPoints(int pointsToAdd)
    {
        if (!IsAnyEventActiveNow) return;
        if (pointsToAdd < 1) LogUtil.LogError("Points should be a positive integer.");
        if (pointsToAdd < 1 || !info.IsInAnyRoom) return;
        mainServer.LeaderboardGameEventService.AddLeaderboardEventPoints(new() { PointsCount = pointsToAdd })
            .Patiently()
            .OnComplete(_ =>
            {
                // Read when the answer comes, not when the request leaves, so that two requests
                // under way add up instead of both starting from the same number.
                int before = lastKnownPlayerPoints ?? (int)info.OwnScore;
                lastKnownPlayerPoints = before + pointsToAdd;
                OnPointsEarned?.Invoke(before, pointsToAdd);
            });
    }

    /// <summary>
    /// The count stops at two, yet a further win still leads to TryJoinRoom, which gives a join
    /// that failed another chance.
    /// </summary>
    public void TryIncrementQualificationWinCount()
    {
        if (!IsAnyEventActiveNow) return;
        QualificData = new(Math.Min(QualificData.Wins + 1, QUALIFICATION_REQUIRED_WINS));
        TryJoinRoom();
    }

    public void TryJoinRoom()
    {
        if (!IsQualificationStageNow || info.IsInAnyRoom || !HasEnoughWinsToJoin) return;
        // The stage check above has proved that an event is described. Its kind is taken now
        // because another may be described by the time the answer arrives.
        var kind = Held!.GameEventId;
        mainServer.LeaderboardGameEventService.JoinLeaderboardEvent(new()).NotSettingTargetOnPurpose().OnComplete(answer =>
        {
            // Set before the room, so that whatever reacts to the new room already finds it true.
            DidQualifyRecently = true;
            info.SetRoomInfo(answer.SelfRoomInfo);
            InGameNotificationManagerSingleton.DisplayNotification(
                kind == GameEventId.BOARD_BRAWL ? LocText.BOARD_BRAWL_QUALIFICATION_SUCCESS : LocText.PEACE_AND_ROLL_QUALIFICATION_SUCCESS);
            Analytics.Event("LeaderboardEventPlayerJoined", new() { ["EventId"] = kind.ToString() });
        });
    }

    private static TimeSpan Until(long? ticks) => TimeSpan.FromTicks((ticks ?? 0) - TimeGetter.UtcNow.Ticks);

    /// <summary>
    /// The start has to match as well as the kind, or a later run of the same kind would pass for
    /// the one described. Nothing described matches nothing.
    /// </summary>
    private bool IsDescribed(GameEvent running) =>
        Held?.GameEventId == running.EventId && Held.EventStartTimeTicks == running.StartTimestampUTC;

    private void ForgetPoints() => lastKnownPlayerPoints = null;

    /// <summary>A join that got lost is made up for.</summary>
    private void OnSignIn(bool succeeded)
    {
        if (succeeded) TryJoinRoom();
    }

    /// <summary>Only a sign-in describes a ranked event, and only one. The one after it goes by the same rules.</summary>
    private void FollowCalendar(GameEventsInfo? events)
    {
        var running = gameEventsManager.GetActiveEvent(GameEventId.BOARD_BRAWL)
            ?? gameEventsManager.GetActiveEvent(GameEventId.PEACE_AND_ROLL);
        if (running is null || IsDescribed(running) || Held is not { } former) return;
        // The old room goes first, so that it isn't seen together with the new event. The
        // qualification keeps its length: if the former ran from 100 to 400, one that starts at
        // 1000 qualifies until 1300.
        info.SetRoomInfo(null);
        info.SetEventInfo(new LeaderboardEventInfo
        {
            GameEventId = running.EventId, EventStartTimeTicks = running.StartTimestampUTC, EventEndTimeTicks = running.EndTimestampUTC,
            QualificationEndTimeTicks = running.StartTimestampUTC + former.QualificationEndTimeTicks - former.EventStartTimeTicks,
            MaxRoomSize = former.MaxRoomSize, SortedRewardSteps = former.SortedRewardSteps,
        });
    }

    private void HandleNetworkGameWon(string winnerUserId, NetworkGameData game)
    {
        // While no user data is there, the winner's id is compared with null and the game doesn't
        // count.
        if (game.IsAgainstStranger() && winnerUserId == userRepStorage.UserRepData?.UserId && !info.IsInAnyRoom)
            TryIncrementQualificationWinCount();
    }
}
