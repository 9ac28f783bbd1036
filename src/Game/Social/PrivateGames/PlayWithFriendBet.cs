using DataMainServer.Matchmaking;
using Engine;
using Externals;

namespace Game;

/// <summary>One of the stakes for which a private game can be played, in the grid of all.</summary>
public sealed class PlayWithFriendBet : Component
{
    public static readonly Template<PlayWithFriendBet> Template = new(static () => new PlayWithFriendBet().Build());

    private readonly GlazedButton button = new();
    private readonly ScreenObject lockedOverlay = new("Lock")
    {
        Active = false, Place = (At.TopRight, 5, 7, 26, 26), Components = [new Panel { Radius = 13 }],
        Children = [new ScreenObject("Sign") { Fill = new(5), Components = [new SignGraphic { Sign = Signs.Lock, Ink = Theme.InkSoft }] }],
    };

    public event Action Picked { add => button.Clicked += value; remove => button.Clicked -= value; }

    public RoomInfoBet Room
    {
        get;
        set => (field, button.Text, SceneObject.Name) = (value, GameUtil.FormatChips(value.BetCoins), $"Stake {value.BetCoins}");
    } = new();

    public long BetAmount => Room.BetCoins;

    /// <summary>Somebody lacks it.</summary>
    public bool Locked { get; private set; }

    public void Show(bool isLocked, bool isChosen = false)
    {
        lockedOverlay.Active = button.IsWaiting = Locked = isLocked;
        button.Kind = isChosen ? ButtonKind.Sea : ButtonKind.Plaster;
    }

    private ScreenObject Build() => new("Stake") { Components = [button, this], Children = [lockedOverlay] };
}
