/*
 * Turns the server's news of players entering a competition into small round-the-clock faces in a
 * ticker. The two sealed classes bind a channel to a message type and say where its player is
 * found; ViewOf then makes a face from the template, and Show fills it.
 */
using DataMainServer;
using DataMainServer.Arena;
using DataMainServer.RankedTournament;
using Engine;
using Externals;
using WireRecords;

namespace Game;

/// <summary>The faces of those who have just entered, sliding by.</summary>
public abstract class RecentPlayers<TItem>(string channel, Func<TItem, UserRep?> playerOf) : Ticker<TItem>(channel, recentCount: 12)
    where TItem : class, TBase, new()
{
    /// <summary>
    /// A message without a player gives null, so no face is made for it.
    /// </summary>
    protected override Component? ViewOf(TItem item)
    {
        if (playerOf(item) is not { } player) return null;
        var face = Create(RecentPlayerItem.Template);
        face.Show(player);
        return face;
    }
}

public sealed class ArenaRecentPlayers() : RecentPlayers<BroadcastPlayerEnteredEvt>("arenaEnter", static item => item.UserRep);

public sealed class TournamentRecentPlayers() : RecentPlayers<BroadcastRankEnteredEvt>("tournamentRankEntered", static item => item.UserRep);

/// <summary>One face of a ticker.</summary>
public sealed class RecentPlayerItem : Component
{
    public static readonly Template<RecentPlayerItem> Template = new(static () =>
    {
        // Made ahead of the tree because each is used twice: as a component in it, and as a
        // property through which the item reaches it.
        var (picture, group) = (new PlayerPicture { Ring = SkiaSharp.SKColors.White }, new GroupAlpha());
        return new ScreenObject("RecentPlayer")
        {
            Components =
            [
                group, new Button { TakesFocus = false }, new LayoutElement { PreferredWidth = 44, PreferredHeight = 44 },
                new RecentPlayerItem { AvatarImage = picture, FadeCanvasGroup = group },
            ],
            Children = [new ScreenObject("Face") { Fill = new(4), Components = [picture] }],
        };
    });

    [Inject] private readonly AvatarPictureRenderManager avatars = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public required PlayerPicture AvatarImage { get; init; }

    public required GroupAlpha FadeCanvasGroup { get; init; }

    /// <summary>
    /// Meant to be called once for a face: it adds a click handler without removing an earlier one,
    /// so a second call would leave the first player's profile attached too.
    /// </summary>
    public void Show(UserRep userRep)
    {
        avatars.SetAvatarImage(AvatarImage, userRep);
        GetComponent<Button>()!.Clicked += () => PlayerProfileUI.Open(dialogManager).SetUserProfile(userRep);
        FadeCanvasGroup.Alpha = 0;
        FadeCanvasGroup.FadeTo(1, 0.2f).Ease(Ease.InSine);
    }
}
