/*
 * Registers the menu's unlock sound, two dialogs and every bet room under their paths, once per
 * run of the program.
 */
using Engine;

namespace Game;

/// <summary>What is loaded of the menu by path: its rooms, its dialogs, its sounds.</summary>
public static class MenuResources
{
    private static bool isRegistered;

    public static void Register()
    {
        // Further calls end here. The flag is set before the work, so a call made during it would
        // return as well.
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register(MenuSounds.RoomUnlocked, MenuSounds.MakeRoomUnlocked);
        Resources.Register(RoomGroupUnlockedDialog.Path, static () => new Template<RoomGroupUnlockedDialog>(RoomGroupUnlockedDialog.Build));
        Resources.Register(ModeUnlockedDialog.Path, static () => new Template<ModeUnlockedDialog>(ModeUnlockedDialog.Build));
        // Five groups of three rooms make 15 paths, counted from zero.
        for (int group = 0; group < BetRoomButton.Groups; group++)
        {
            for (int bet = 0; bet < BetRoomButton.RoomsOfGroup; bet++) AddRoom(group, bet);
        }
    }

    /// <summary>
    /// A method of its own gives each template its own pair of numbers. A lambda in the loop would
    /// share the loop variables and later build with their final values.
    /// </summary>
    private static void AddRoom(int groupId, int betId) =>
        Resources.Register(
            BetRoomButton.PathOf(groupId, betId), () => new Template<BetRoomButton>(() => BetRoomButton.Build(groupId, betId)));
}
