using DataMainServer.Matchmaking;
using Engine;
using Externals;

namespace Game;

/// <summary>The pages in the middle of the menu: the other ways to play on page 0, then a group of rooms on each.</summary>
public sealed partial class RoomPanel : ZuvoBehaviour
{
    private const float LightChangeTime = 0.5f;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly FeatureAuthStateRepStorage<RoomInfos> roomInfosStorage = null!;

    /// <summary>A page is shown, or on its way; page 1 is that of group 0.</summary>
    public event Action<int>? OnPageChange;

    public required IReadOnlyList<RoomPage> RoomPages { get; init; }

    public required ZuvoHorizontalScrollSnap HorizontalScrollSnap { get; init; }

    public required Graphic BackgroundImage { get; init; }

    public required Label RoomNameText { get; init; }

    public int CurrentPage() => HorizontalScrollSnap.CurrentPage;

    public BetRoomButton? FindRoom(int groupId, int betId) =>
        RoomPages.SelectMany(static page => page.Rooms).FirstOrDefault(room => room.GroupId == groupId && room.BetId == betId);

    public ArenaButton? FindArena(int groupId) =>
        SceneObject.GetComponentsInChildren<ArenaButton>(includeInactive: true).FirstOrDefault(arena => arena.GroupId == groupId);

    public void SetPage(int index, bool instant) => HorizontalScrollSnap.GoToScreen(index, instant);

    /// <summary>However far it is, the player sees only the last page pass.</summary>
    public void SetPageAndAnimateFromPrevious(int index)
    {
        if (index > 1) SetPage(index - 1, instant: true);
        SetPage(index, instant: false);
    }

    /// <summary>To the dearest room of the player's level that leaves him a coin; to the first rooms when there is none.</summary>
    public void GoToPageWithClosestBet(bool instant)
    {
        long coins = userRepStorage.UserRepData?.Coins ?? 0;
        var rooms = RoomPages.Index().SelectMany(page => page.Item.Rooms, (page, button) => (page.Index, Button: button)).ToList();
        int closest = rooms
            .Where(room => room.Button.IsEnabledByLevel() && room.Button.RoomInfo!.BetCoins < coins)
            .DefaultIfEmpty(rooms[0])
            .MaxBy(room => room.Button.RoomInfo?.BetCoins).Index;
        RunAtFrameEnd(() =>
        {
            if (instant) SetPage(closest, instant: true);
            else SetPageAndAnimateFromPrevious(closest);
        });
    }

    public void ShowPage(RoomPage page, int index, bool instant)
    {
        Tweens.Kill(BackgroundImage);
        if (instant) BackgroundImage.Color = page.BackgroundColor;
        else if (BackgroundImage.Color != page.BackgroundColor) BackgroundImage.ColorTo(page.BackgroundColor, LightChangeTime);
        RoomNameText.Text = page.DifficultyName;
        RoomNameText.Style = RoomNameText.Style with { Color = index == 0 ? ExtraModesColor : GroupColor };
        LightTheWay();
        OnPageChange?.Invoke(index);
    }

    protected override void OnStarted()
    {
        // The title names where a glide leads, as the dots do: following it, it would flicker.
        HorizontalScrollSnap.OnPageChanged += _ => Show(HorizontalScrollSnap.Destination, instant: false);
        Show(HorizontalScrollSnap.StartingScreen, instant: true);
        userRepStorage.OnUserStatsChanged += LightTheWay;
        roomInfosStorage.OnChanged += LightTheWay;
    }

    protected override void OnDestroyed()
    {
        userRepStorage.OnUserStatsChanged -= LightTheWay;
        roomInfosStorage.OnChanged -= LightTheWay;
    }

    /// <summary>The proposed room has the yellow button. From other pages, the arrow that leads there has it.</summary>
    private void LightTheWay()
    {
        int shown = HorizontalScrollSnap.Destination, proposed = roomInfos.FindProposedBetRoomInfo()?.GroupId + 1 ?? shown;
        Light(HorizontalScrollSnap.PrevButton, proposed < shown);
        Light(HorizontalScrollSnap.NextButton, proposed > shown);

        static void Light(Button? arrow, bool isNext) => (arrow as GlazedButton)?.Kind = isNext ? ButtonKind.Lemon : ButtonKind.Plaster;
    }

    private void Show(int index, bool instant) => ShowPage(RoomPages[index], index, instant);
}
