using DataMainServer.PersistentNotifications;
using Externals;
using Zuvo.Localization;
using Zuvo.NetworkRpc;

namespace Game;

/// <summary>
/// One dialog for all the levels gained since the last entry, then the rooms they opened, then whatever else they brought.
/// </summary>
public static class LevelUpSteps
{
    private const float LookAtNewPlace = 1;

    public static void ShowLevelUpElements(MenuEntry entry)
    {
        var levelUps = ReadLevelUps(entry).OrderBy(levelUp => levelUp.Level).ToList();
        if (levelUps is not [.., var highest]) return;
        entry.Queue.AddDialog(entry.Dialog<LevelUpDialog>(
            LevelUpDialog.Path, dialog => dialog.Set(new(levelUps.Select(levelUp => levelUp.Notification)), highest.Level)));

        var rooms = entry.Get<RoomInfosRepresentation>();
        foreach (var room in levelUps.Select(levelUp => rooms.FindBetRoomInfoByLevel(levelUp.Level)))
        {
            if (room is null) continue;
            entry.Queue.Add(new BehaviourShowBetRoomAsNew(room));
            entry.FindClosestBet = false;
        }

        // Who bought his way to the tournament wants to play, not to be shown round.
        bool isBigJump = levelUps.Count >= 3 && highest.Level == MainMenuUI.TournamentsLevel;
        entry.HasTimeForLevelUpExtras = !entry.OnlyShowEssentialDialogs && !isBigJump;
        foreach (var (_, level) in levelUps) AnnounceWhatOpens(entry, level);
    }

    private static void AnnounceWhatOpens(MenuEntry entry, int level)
    {
        if (entry.Get<RoomInfosRepresentation>().FindBetRoomInfoByLevel(level) is { BetId: 0 } first) AnnounceGroup(entry, first.GroupId);
        if (level == MainMenuUI.LeaderboardsLevel)
            AnnounceMode(entry, LocText.LEADERBOARDS_UNLOCKED_TITLE, LocText.LEADERBOARDS_UNLOCKED_TEXT, BandTile.Podium);
        if (level == MainMenuUI.QuestsLevel)
            AnnounceMode(entry, LocText.CHALLENGES_UNLOCKED_TITLE, LocText.CHALLENGES_UNLOCKED_TEXT, Things.Compass);
        if (level == MainMenuUI.TournamentsLevel) LadderSteps.AnnounceTournament(entry);
        if (entry.HasTimeForLevelUpExtras && SaveYourProgressPromoDialog.ShouldShowPromoV2(entry.Services, level))
            entry.Queue.AddDialog(SaveYourProgressPromoDialog.LevelUpPath);
    }

    private static void AnnounceGroup(MenuEntry entry, int groupId)
    {
        entry.Queue.AddDialog(
            entry.Dialog<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Path, dialog => dialog.Announce(groupId)));
        entry.Queue.AddDelay(LookAtNewPlace);
    }

    private static void AnnounceMode(MenuEntry entry, string title, string text, Thing thing) =>
        entry.Queue.AddDialog(entry.Dialog<ModeUnlockedDialog>(ModeUnlockedDialog.Path, dialog => dialog.SetDialog(title, text, thing)));

    private static IEnumerable<(PersistentNotification Notification, int Level)> ReadLevelUps(MenuEntry entry)
    {
        foreach (var notification in entry.Notifications(PersistentNotificationType.LeveledUp))
        {
            if (NetworkUtil.TryDeserializeThrift<NotificationLeveledUp>(notification.Data ?? []) is { } levelUp)
                yield return (notification, levelUp.LevelAfter);
        }
    }
}
