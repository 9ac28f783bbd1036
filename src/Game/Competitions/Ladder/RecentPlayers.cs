using DataMainServer;
using DataMainServer.Arena;
using DataMainServer.RankedTournament;
using Engine;
using Externals;
using WireRecords;

namespace Game;

/// <summary>The faces of those who have just entered, sliding by.</summary>
public abstract class RecentPlayers<TItem>(string channel, Func<TItem, UserRep?> playerOf) : ZuvoBehaviour where TItem : class, TBase, new()
{
    private const int PreloadedItemCount = 12;

    [Inject] private readonly EventBroadcastSubscriber subscriber = null!;
    [Inject] private readonly Container container = null!;
    private EventBroadcastSubscriber.Subscription? subscription;

    public required AutoScrollableContent AutoScrollableContent { get; init; }

    protected override void OnEnabled()
    {
        AutoScrollableContent.RemoveAll();
        subscription = subscriber.Subscribe<TItem>(channel, PreloadedItemCount, Fill, item => AddItem(item, instant: false), CancellationTarget.Create(this));
    }

    protected override void OnDisabled()
    {
        subscription?.Unsubscribe();
        subscription = null;
    }

    /// <summary>The recent ones come again after every reconnect.</summary>
    private void Fill(List<TItem> items)
    {
        AutoScrollableContent.RemoveAll();
        foreach (var item in items) AddItem(item, instant: true);
    }

    private void AddItem(TItem item, bool instant)
    {
        if (!IsActive || playerOf(item) is not { } player) return;
        var face = container.Create(RecentPlayerItem.Template, AutoScrollableContent.Content);
        face.Show(player);
        AutoScrollableContent.AddItem(face.Rect, instant);
    }
}

public sealed class ArenaRecentPlayers() : RecentPlayers<BroadcastPlayerEnteredEvt>("arenaEnter", static item => item.UserRep);

public sealed class TournamentRecentPlayers() : RecentPlayers<BroadcastRankEnteredEvt>("tournamentRankEntered", static item => item.UserRep);

/// <summary>One face of a ticker.</summary>
public sealed class RecentPlayerItem : Component
{
    public static readonly Template<RecentPlayerItem> Template = new(static () =>
    {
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

    public void Show(UserRep userRep)
    {
        avatars.SetAvatarImage(AvatarImage, userRep);
        GetComponent<Button>()!.Clicked += () => PlayerProfileUI.Open(dialogManager).SetUserProfile(userRep);
        FadeCanvasGroup.Alpha = 0;
        FadeCanvasGroup.FadeTo(1, 0.2f).Ease(Ease.InSine);
    }
}
