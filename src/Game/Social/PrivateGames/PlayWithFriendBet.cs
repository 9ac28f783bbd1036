/*
 * Shows one stake of a private game as two buttons over the same area, one for a stake within
 * reach and one for a locked stake. The dialog assigns Room after creating the stake, which writes
 * the amount on both, and subscribes to Picked. Show then switches between the two and has the
 * enclosing StakeTray lay out its stakes again.
 */
using DataMainServer.Matchmaking;
using Engine;
using Externals;

namespace Game;

/// <summary>One of the stakes for which a private game can be played, in the <see cref="StakeTray"/> with all.</summary>
public sealed class PlayWithFriendBet : Component
{
    public static readonly Template<PlayWithFriendBet> Template = new(static () => new PlayWithFriendBet().Build());

    private readonly GlazedButton openButton = new();
    private readonly Button lockedButton = new();
    private readonly Label lockedText = Writing.Line("", Theme.Strong(16, Theme.InkSoft), At.Center);

    /// <summary>
    /// Forwards to both buttons, so a locked stake still reports a press and the dialog can tell
    /// the player why it is refused.
    /// </summary>
    public event Action Picked
    {
        add
        {
            openButton.Clicked += value;
            lockedButton.Clicked += value;
        }
        remove
        {
            openButton.Clicked -= value;
            lockedButton.Clicked -= value;
        }
    }

    public RoomInfoBet Room
    {
        get;
        set
        {
            (field, SceneObject.Name) = (value, $"Stake {value.BetCoins}");
            openButton.Text = lockedText.Text = CoinFormats.Short(value.BetCoins);
        }
    } = new();

    public long BetAmount => Room.BetCoins;

    /// <summary>Somebody lacks it.</summary>
    public bool Locked { get; private set; }

    public bool IsChosen { set => openButton.Kind = value ? ButtonKind.Sea : ButtonKind.Plaster; }

    /// <summary>
    /// Locked is set before Arrange runs, because the tray divides its stakes by it. Outside a tray
    /// nothing is laid out.
    /// </summary>
    public void Show(bool isLocked)
    {
        (Locked, openButton.SceneObject.Active, lockedButton.SceneObject.Active) = (isLocked, !isLocked, isLocked);
        SceneObject.GetComponentInParent<StakeTray>()?.Arrange();
    }

    private ScreenObject Build() => new("Stake")
    {
        Components = [this],
        Children =
        [
            new ScreenObject("Open") { Fill = new(0), Components = [openButton] },
            new ScreenObject("Locked") { Active = false, Fill = new(0), Components = [lockedText, lockedButton] },
        ],
    };
}
