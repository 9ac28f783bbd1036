/*
 * Notifies the player, once per UTC day, that an event has opened rooms above their level. The
 * start and each change of events lead to TellWhenQuiet, which gives up when there is nothing to
 * tell and calls itself again later while dialogs or sequences are about.
 */
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>While an event opens the shutters of rooms that are still to come, it says so once a day, as soon as nothing else asks for attention.</summary>
public sealed class OpenTablesNews : ZuvoBehaviour
{
    private const string ToldKey = "ALL_TABLES_OPEN_TOLD_ON";
    private const float AskAgainAfter = 1;

    [Inject] private readonly RoomInfosRepresentation rooms = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly GameEventsManager events = null!;
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly SequenceRunner? sequenceRunner = null;
    private Routine? waiting;

    private static string Today => $"{TimeGetter.UtcNow:yyyy-MM-dd}";

    protected override void OnStarted()
    {
        events.OnGameEventInfoChanged += OnEventsChanged;
        TellWhenQuiet();
    }

    protected override void OnDestroyed() => events.OnGameEventInfoChanged -= OnEventsChanged;

    private void OnEventsChanged(GameEventsInfo? info) => TellWhenQuiet();

    private void TellWhenQuiet()
    {
        // Ends a pending retry, so that a change of events during the wait doesn't leave two
        // chains running.
        waiting?.Stop();
        if (!rooms.AreAllRoomsUnlocked || ZuvoPlayerPrefs.GetString(ToldKey) == Today) return;
        // Missing rooms or an unknown level also end here; a later change of events asks again.
        if (rooms.RoomInfos?.BetRooms?.Exists(room => room.MinLevel > userRepStorage.UserRepData?.Level) != true) return;
        if (dialogs.CreatedDialogCount > 0 || sequenceRunner?.GetCount() > 0)
        {
            waiting = RunAfter(AskAgainAfter, TellWhenQuiet);
            return;
        }
        // The day is stored only once the notice is due, so waiting doesn't use it up.
        ZuvoPlayerPrefs.SetString(ToldKey, Today);
        InGameNotificationManagerSingleton.DisplayNotification(LocText.ALL_ROOMS_UNLOCKED_TITLE, notificationType: InGameNotificationType.POSITIVE);
    }
}
