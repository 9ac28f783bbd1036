using DataMainServer.Matchmaking;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>One of the three games of a run, as a slab on the theatre's floor.</summary>
public sealed class ArenaStep : Component
{
    private const float Width = 154, Step = Width + 16;

    [Inject] private readonly AvatarPictureRenderManager avatars = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    private readonly Panel ground = new();
    private readonly PlayerPicture avatarImage = new();
    private readonly Price betCoins = new();
    private ScreenObject playContent = null!, wonContent = null!, lockOverlay = null!;

    public enum State { LOCKED = 0, PLAYABLE = 1, WON = 2 }

    public GlazedButton PlayButton { get; } = new() { Text = LocText.PLAY_BUTTON, Kind = ButtonKind.Lemon };

    public void Set(State state, RoomInfoArena roomInfoArena)
    {
        if (userRepStorage.UserRepData is { } player) avatars.SetAvatarImage(avatarImage, player);
        (playContent.Active, wonContent.Active, lockOverlay.Active) = (state != State.WON, state == State.WON, state == State.LOCKED);
        avatarImage.SceneObject.Active = state != State.LOCKED;
        ground.IsHighlighted = PlayButton.Interactable = state == State.PLAYABLE;
        betCoins.Amount = CoinFormats.Short(roomInfoArena.BetCoins);
    }

    internal ScreenObject Build(int stage)
    {
        playContent = new ScreenObject("Play")
        {
            Fill = new(0),
            Children =
            [
                new ScreenObject("Stake")
                {
                    Place = (At.Bottom, 0, 62, Width - 20, 28), Components = [new RowLayout { Spacing = 6, Alignment = At.Center }, new ReadingOrder()],
                    Children =
                    [
                        new ScreenObject("Word") { Components = [Writing.Line(LocText.BET_LABEL, Theme.Note)] },
                        new ScreenObject("Amount") { Components = [betCoins] },
                    ],
                },
                new ScreenObject("PlayStage") { Place = (At.Bottom, 0, 14, Width - 28, 44), Components = [PlayButton] }
                    .InNarrowMenu(static button => button.Place(At.Bottom, 0, 5, Width - 16, 56)),
            ],
        };
        wonContent = new ScreenObject("Won") { Place = (At.Bottom, 0, 14, 72, 72), Components = [new ThingGraphic { Thing = StageMark.Tick }] };
        lockOverlay = new ScreenObject("Lock")
        {
            Place = (At.Top, 0, -12, 60, 68), Components = [new Niche { Tone = Theme.Aegean }],
            Children = [new ScreenObject { Place = (At.Center, 0, -4, 30, 30), Components = [new SignGraphic { Sign = Signs.Lock, Ink = Theme.Plaster }] }],
        };
        return new ScreenObject($"Stage{stage + 1}")
        {
            Place = (At.Bottom, (stage - 1) * Step, 0, Width, 176), Components = [this, ground],
            Children =
            [
                new ScreenObject("Number") { Box = (14, 10, 24, 30), Components = [Writing.Line($"{stage + 1}", Theme.Round(22, Theme.InkSoft), At.Center)] },
                new ScreenObject("Face") { Place = (At.Top, 0, -12, 68, 68), Components = [avatarImage] },
                playContent, wonContent, lockOverlay,
            ],
        };
    }
}
