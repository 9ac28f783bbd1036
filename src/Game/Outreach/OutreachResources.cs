/*
 * Ties resource paths to the code that makes the dialogs and films, so they can be loaded by path
 * like stored assets. Each path gets a function, so registering by itself builds nothing.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What links, reminders and adverts load by path.</summary>
public static class OutreachResources
{
    private static bool isRegistered;

    public static void Register()
    {
        // Later calls return here, so each path is registered once however often this runs. The
        // flag is static and is not reset in this class.
        if (isRegistered) return;
        isRegistered = true;

        // The template's type matches the frame that Build puts at the root, here a DialogFadeTo.
        Resources.Register(SharingInviteDialog.Path, static () => new Template<DialogFadeTo>(SharingInviteDialog.Build));
        Resources.Register(WaitForAdDialog.Path, static () => new Template<DialogSimple>(WaitForAdDialog.Build));
        Resources.Register(ZuvoVideoAdDialog.DIALOG_RESOURCE_PATH, static () => new Template<DialogSimple>(ZuvoVideoAdDialog.Build));

        Resources.Register(Film.Folder + "cube", static () => new Film(LessonFilms.Cube));
        Resources.Register(Film.Folder + "gammon", static () => new Film(LessonFilms.Gammon));
        Resources.Register(Film.Folder + "bearingoff", static () => new Film(LessonFilms.BearingOff));
        Resources.Register(Film.Folder + "collections", static () => new Film(FeatureFilms.Collections));
        Resources.Register(Film.Folder + "giftboxes", static () => new Film(FeatureFilms.Giftboxes));
        Resources.Register(Film.Folder + "voyage", static () => new Film(FeatureFilms.Voyage));
        Resources.Register(Film.Folder + "friends", static () => new Film(FeatureFilms.Friends));
    }
}
