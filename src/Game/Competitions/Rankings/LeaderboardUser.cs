/*
 * Joins a ranking row's look with the player it stands for. Build puts the row, this component and
 * a button on one scene object, and SetPlayerInfo then fills in the player, which can be repeated
 * for another one. The last player set is kept, because a click opens his profile.
 */
using DataMainServer;
using DataMainServer.Leaderboards;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A player's row in a ranking. It leads to his profile.</summary>
public sealed class LeaderboardUser : Component
{
    [Inject] private readonly AvatarPictureRenderManager avatars = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly FriendsManager friendsManager = null!;
    private UserRep? userRep;

    public required RankingRow Row { get; init; }

    /// <summary>
    /// An own row made here is marked as being in the list, which tells it from the pinned copies
    /// that are built directly.
    /// </summary>
    public static Template<LeaderboardUser> TemplateFor(bool isOwn, bool isCompact = false) =>
        new(() => Build(new RankingRow(isCompact) { IsOwn = isOwn, IsInList = isOwn, CountsCoins = true }));

    public static ScreenObject Build(RankingRow row)
    {
        var (user, button) = (new LeaderboardUser { Row = row }, new Button { TakesFocus = false });
        // OpenProfile reads userRep at the click, so a row that was given another player leads to
        // the newer one.
        button.Clicked += user.OpenProfile;
        return new ScreenObject("LeaderboardUser") { Components = [user.Row, user, button, new LayoutElement { PreferredHeight = Theme.RowHeight }] };
    }

    public void SetPlayerInfo(LeaderboardItem item)
    {
        (userRep, Row.Place, Row.Score) = (item.User, item.Rank, GameUtil.FormatChips((long)item.Score));
        // Place and score are already written by now. Without a user, name, flag, level and
        // picture keep their former values and a click does nothing.
        if (userRep is null) return;
        (Row.PlayerName, Row.Flag) = (userRep.GetLocalizationFixedName(), flagLoader.GetFlag(userRep.CountryCode) ?? "");
        Row.Note = Translator.T(LocKey.LEVEL_LABEL, userRep.Level);
        Row.IsFriend = friendsManager.IsYourFriend(userRep.UserId);
        avatars.SetAvatarImage(Row.Picture, userRep);
    }

    private void OpenProfile()
    {
        // Fake profiles have no page to open, so a click on one is ignored.
        if (userRep is not null && !userRep.IsFakeProfile()) PlayerProfileUI.Open(dialogManager).SetUserProfile(userRep);
    }
}
