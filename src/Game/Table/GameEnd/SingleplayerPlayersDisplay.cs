using DataMainServer;
using Engine;
using Externals;

namespace Game;

/// <summary>Both players of a game on the device side by side; a wreath falls on the winner.</summary>
public sealed class SingleplayerPlayersDisplay : ZuvoBehaviour
{
    private const float SecondsBefore = 0.2f, FallHeight = 400;

    [Inject] private readonly GameController gameController = null!;
    [Inject] private readonly SingleplayerGameData singleplayerGameData = null!;
    [Inject] private readonly AvatarPictureRenderManager avatarPictures = null!;

    public required Seat Forward { get; init; }

    public required Seat Back { get; init; }

    protected override void OnCreated()
    {
        Show(Forward, singleplayerGameData.ForwardPlayer);
        Show(Back, singleplayerGameData.BackPlayer);
        var winner = gameController.WinnerControllerId == singleplayerGameData.ForwardControllerId ? Forward : Back;
        RunAfter(SecondsBefore, () => DropCrown(winner.Crown));
    }

    private void Show(Seat seat, UserRep? player)
    {
        seat.NameText.Text = player?.Name ?? "";
        if (player is not null) avatarPictures.SetAvatarImage(seat.AvatarImage, player);
        seat.Crown.SceneObject.Active = false;
    }

    private static void DropCrown(Graphic crown)
    {
        crown.Alpha = 0;
        crown.SceneObject.Active = true;
        crown.FadeTo(1, 0.1f).Ease(Ease.OutSine);
        float place = crown.Rect.AnchoredPosition.Y;
        crown.Rect.AnchoredPosition += new System.Numerics.Vector2(0, FallHeight);
        crown.Rect.AnchorYTo(place, 0.25f).Ease(Ease.InSine);
    }

    public sealed record Seat(Label NameText, PlayerPicture AvatarImage, Graphic Crown);
}
