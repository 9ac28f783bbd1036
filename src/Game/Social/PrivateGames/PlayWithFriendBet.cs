using DataMainServer.Matchmaking;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>One of the stakes for which a friend can be challenged.</summary>
public sealed class PlayWithFriendBet : Component
{
    public static readonly Template<PlayWithFriendBet> Template = new(static () => new PlayWithFriendBet().Build());

    [Inject] private readonly TableEntrance entrance = null!;
    private readonly Label amount = Writing.Line("", Theme.Round(19), At.Center);
    private readonly Painted chosenGround = new() { Draw = PaintChosen, Reach = 12, TakesPointer = false };
    private readonly SignGraphic lockedOverlay = new() { Sign = Signs.Lock, Ink = Theme.InkSoft, TakesPointer = false };
    private readonly Button button = new();

    public event Action? Picked;

    public RoomInfoBet Room
    {
        get;
        set => (field, amount.Text, SceneObject.Name) = (value, GameUtil.FormatChips(value.BetCoins), $"Stake {value.BetCoins}");
    } = new();

    public long BetAmount => Room.BetCoins;

    /// <summary>One of the two lacks it.</summary>
    public bool Locked { get; private set; }

    public void Show(bool isLocked, bool isChosen)
    {
        lockedOverlay.SceneObject.Active = Locked = isLocked;
        chosenGround.SceneObject.Active = isChosen;
        amount.Style = Theme.Round(19, isChosen ? SKColors.White : isLocked ? Theme.InkSoft.Alpha(0.6f) : Theme.Ink);
    }

    protected override void OnCreated() => button.Clicked += () =>
    {
        if (entrance.CanAfford(Room, "PlayWithFriendBet_NotEnoughCoinsToCreate")) Picked?.Invoke();
    };

    private static void PaintChosen(SKCanvas canvas, SKSize size)
    {
        using var slab = Shape.Round(SKRect.Create(size), 16);
        canvas.Drop(slab, 3, 4, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(slab, Theme.SeaDeep.Mix(Theme.Sea, 0.55f), Theme.SeaDeep);
        canvas.Rim(slab, 1.5f, SKColors.White.Alpha(0.6f), SKColors.White.Alpha(0));
    }

    private ScreenObject Build() => new("Stake")
    {
        Components = [new Well { Radius = 16, Tone = Theme.InkSoft.Tint(0.4f) }, button, this],
        Children =
        [
            new ScreenObject("Chosen") { Active = false, Fill = new(0), Components = [chosenGround] },
            new ScreenObject("Amount") { Fill = new(8, 0), Components = [amount] },
            new ScreenObject("Lock") { Active = false, Place = (At.Top, 0, 7, 18, 18), Components = [lockedOverlay] },
        ],
    };
}
