/*
 * Turns the pending level-up notifications into entries of the menu's queue. ShowLevelUpElements
 * reads and sorts them, queues one level dialog and the new rooms, then asks WhatOpens for each
 * level's openings and announces these singly or together. Steps are queued in the order they are
 * to be shown, so the calls must keep their sequence. The dialogs with contents of their own are
 * filled only when their turn comes.
 */
using DataMainServer.PersistentNotifications;
using Engine;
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

    /// <summary>So many levels at once come from a purchase.</summary>
    private const int LevelsOfJump = 3;

    public static void ShowLevelUpElements(MenuEntry entry)
    {
        var levelUps = ReadLevelUps(entry).OrderBy(levelUp => levelUp.Level).ToList();
        // Ends the step when no level-up could be read; otherwise the last of the ascending list
        // is the highest: 7 for levels 4, 5 and 7.
        if (levelUps is not [.., var highest]) return;
        entry.Queue.AddDialog(entry.Dialog<LevelUpDialog>(
            LevelUpDialog.Path, dialog => dialog.Set(new(levelUps.Select(levelUp => levelUp.Notification)), highest.Level)));

        var rooms = entry.Get<RoomInfosRepresentation>();
        foreach (var room in levelUps.Select(levelUp => rooms.FindBetRoomInfoByLevel(levelUp.Level)))
        {
            if (room is null) continue;
            entry.Queue.Add(new BehaviourShowBetRoomAsNew(room));
            // The queued step shows a room of its own, so the menu must not turn to the closest
            // bet as well.
            entry.FindClosestBet = false;
        }

        // Who bought his way to the tournament wants to play, not to be shown round.
        bool isJump = levelUps.Count >= LevelsOfJump;
        // Three levels ending exactly at the tournament level leave no time; two do, unless only
        // essentials are shown. This holds back only the explanation and the promo below: the
        // openings are announced either way.
        bool hasTime = !entry.OnlyShowEssentialDialogs && !(isJump && highest.Level == MainMenuUI.TournamentsLevel);
        List<Opening> openings = [.. levelUps.SelectMany(levelUp => WhatOpens(entry, levelUp.Level))];
        // A jump with a single opening still gets that opening's own dialog.
        if (isJump && openings.Count > 1) AnnounceTogether(entry, openings);
        else openings.ForEach(static opening => opening.Announce());
        if (!hasTime) return;
        foreach (var (_, level) in levelUps)
        {
            if (level == MainMenuUI.TournamentsLevel) LadderSteps.ExplainTournament(entry);
            if (SaveYourProgressPromoDialog.ShouldShowPromoV2(entry.Services, level))
                entry.Queue.AddDialog(SaveYourProgressPromoDialog.LevelUpPath);
        }
    }

    private static IEnumerable<Opening> WhatOpens(MenuEntry entry, int level)
    {
        // Bet id 0 is the group's first room, so only that one opens a place; a level that brings
        // another room yields no place here.
        if (entry.Get<RoomInfosRepresentation>().FindBetRoomInfoByLevel(level) is { BetId: 0, GroupId: var group })
        {
            // Both lambdas wait: enumerating queues nothing, and this picture is built only if the
            // shared dialog is set up.
            yield return new(
                RoomGroupName.Get(group), () => new PanoramaCard { Panorama = Panorama.Of(group) }, () => AnnounceGroup(entry, group));
        }
        if (level == MainMenuUI.LeaderboardsLevel)
        {
            yield return Mode(
                LocText.LEADERBOARDS_BUTTON, BandTile.Podium, LocText.LEADERBOARDS_UNLOCKED_TITLE, LocText.LEADERBOARDS_UNLOCKED_TEXT);
        }
        if (level == MainMenuUI.QuestsLevel)
        {
            yield return Mode(
                LocText.CHALLENGES_BUTTON, Things.Compass, LocText.CHALLENGES_UNLOCKED_TITLE, LocText.CHALLENGES_UNLOCKED_TEXT);
        }
        if (level == MainMenuUI.TournamentsLevel)
        {
            yield return new(
                LocText.TOURNAMENT_BUTTON, static () => new ThingGraphic { Thing = Things.Amphora },
                () => entry.Queue.AddDialog(TournamentUnlockedDialog.Path));
        }

        Opening Mode(string name, Thing thing, string title, string text) => new(
            name, () => new ThingGraphic { Thing = thing }, () => entry.Queue.AddDialog(entry.Dialog<ModeUnlockedDialog>(
                ModeUnlockedDialog.Path, dialog => dialog.SetDialog(title, text, thing))));
    }

    private static void AnnounceGroup(MenuEntry entry, int groupId)
    {
        entry.Queue.AddDialog(
            entry.Dialog<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Path, dialog => dialog.Announce(groupId)));
        // Queued after the dialog, so the pause starts once that has gone.
        entry.Queue.AddDelay(LookAtNewPlace);
    }

    private static void AnnounceTogether(MenuEntry entry, List<Opening> openings) =>
        entry.Queue.AddDialog(entry.Dialog<SeveralUnlockedDialog>(
            SeveralUnlockedDialog.Path, dialog => dialog.Set(openings.Select(static one => (one.Name, one.BuildPicture())))));

    private static IEnumerable<(PersistentNotification Notification, int Level)> ReadLevelUps(MenuEntry entry)
    {
        foreach (var notification in entry.Notifications(PersistentNotificationType.LeveledUp))
        {
            // Null data is read as empty bytes, and a notification that yields no level-up is
            // skipped, so it adds no level.
            if (NetworkUtil.TryDeserializeThrift<NotificationLeveledUp>(notification.Data ?? []) is { } levelUp)
                yield return (notification, levelUp.LevelAfter);
        }
    }

    /// <param name="Announce">By a dialog of its own.</param>
    private sealed record Opening(string Name, Func<Graphic> BuildPicture, Action Announce);
}
