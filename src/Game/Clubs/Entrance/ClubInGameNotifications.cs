using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>In the menu and at the table: says so when the player has come into a club.</summary>
public sealed class ClubInGameNotifications(ClubInfoRepresentation model) : IInitializable, IDisposable
{
    public void Initialize() => model.OnClubChanged += Welcome;

    public void Dispose() => model.OnClubChanged -= Welcome;

    private void Welcome()
    {
        if (model.SelfClubInfo?.BasicClubInfo?.ClubName is { } name)
            InGameNotificationManagerSingleton.DisplayNotification(Translator.T(LocKey.YOU_JOINED_CLUB_X, name));
    }
}
