using System.Numerics;
using DataMainServer.Spectation;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>A running game: its board between its two players. A tap takes the player there.</summary>
public sealed class SpectateGameButton : Component
{
    public static readonly Template<SpectateGameButton> Template = new(static () => new SpectateGameButton().Build());

    /// <summary>A tall window's narrower row has stake and time below the board.</summary>
    private const float Height = 104, TallHeight = 126, TallName = 116;

    [Inject] private readonly BoardMiniatureLoader miniatures = null!;
    [Inject] private readonly BoardResourceMap boardResourceMap = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly TableEntrance entrance = null!;
    private readonly UserView playerOne = Player(At.Left), playerTwo = Player(At.Right);
    private readonly TableGraphic boardImage = new() { TakesPointer = false };
    private readonly Label gameTimeText = Writing.Line("", Theme.Caption);
    private readonly Price stake = new() { Thing = Things.Coin, Style = Theme.Round(19) };
    private readonly Button button = new();
    private GameToSpectate game = new();

    public void SetSpectateButton(GameToSpectate running)
    {
        game = running;
        boardImage.Miniature = miniatures.Get(boardResourceMap.GetBoardIdByRoomId(game.SpectateData?.RoomId ?? ""));
        var age = TimeSpan.FromSeconds(game.StartedSecsAgo);
        gameTimeText.Text = Translator.T(LocKey.SPECTATEGAMES_GAME_DURATION, age.Minutes, age.Seconds);
        stake.Amount = GameUtil.FormatChips(game.SpectateData?.BetCoins ?? 0);
        playerOne.Show(game.Seat0?.UserRep ?? new());
        playerTwo.Show(game.Seat1?.UserRep ?? new());
    }

    protected override void OnCreated() => button.Clicked += SpectateGame;

    private static UserView Player(Vector2 side) => new()
    {
        AvatarImage = new PlayerPicture { Ring = SKColors.White }, FlagImage = SocialLook.Flag(24),
        UsernameText = Writing.Line("", Theme.Name, side), LevelText = Writing.Line("", Theme.Note, side),
    };

    private static ScreenObject Seat(UserView user, Vector2 side, int inwards) => new ScreenObject("Player")
    {
        Place = (side, 16 * inwards, 0, 260, 80),
        Components = [user],
        Children =
        [
            SocialLook.Face(user, side, 0, 0, 72),
            new ScreenObject("Name") { Place = (side, 86 * inwards, 13, 174, 28), Components = [user.UsernameText!] }
                .InTallDialog(place => place.Place(side, 80 * inwards, 13, TallName, 28)),
            new ScreenObject("Level") { Place = (side, 86 * inwards, -14, 174, 24), Components = [user.LevelText!] }
                .InTallDialog(place => place.Place(side, 80 * inwards, -14, TallName, 24)),
        ],
    }.InTallDialog(place => place.Place(side, 12 * inwards, 12, 80 + TallName, 80));

    private void SpectateGame()
    {
        button.Interactable = false;
        var loading = dialogManager.CreateDialog(LoadingDialog.Path);
        entrance.Watch(game.SpectateData ?? new(), game.Seat0?.UserRep, game.Seat1?.UserRep, this, reason =>
        {
            button.OrNull()?.Interactable = true;
            loading.OrNull()?.CloseDialog();
            LogUtil.LogError($"Failed to spectate game: {reason}");
            SocialToasts.Failed();
        });
    }

    private ScreenObject Build()
    {
        var layout = new LayoutElement { PreferredHeight = Height };
        return Row(layout, new TallDialog(isTall => layout.PreferredHeight = isTall ? TallHeight : Height));
    }

    private ScreenObject Row(params Component[] measures) => new("RunningGame")
    {
        Components = [new Well { Tone = Theme.Sea.Tint(0.35f) }, button, this, .. measures, new ReadingOrder()],
        Children =
        [
            Seat(playerOne, At.Left, 1), Seat(playerTwo, At.Right, -1),
            new ScreenObject("Board") { Place = (At.Center, -62, 0, 128, 84), Components = [boardImage] }
                .InTallDialog(static place => place.Place(At.Center, 0, 16, 112, 74)),
            new ScreenObject("Stake") { Place = (At.Center, 84, 15, 136, 28), Components = [stake] }
                .InTallDialog(static place => place.Place(At.Center, -30, -42, 92, 28)),
            new ScreenObject("Clock")
            {
                Place = (At.Center, 29, -17, 20, 20), Components = [new SignGraphic { Sign = Signs.Clock, Ink = Theme.InkSoft }],
            }.InTallDialog(static place => place.Place(At.Center, 34, -42, 20, 20)),
            new ScreenObject("Time") { Place = (At.Center, 98, -17, 100, 24), Components = [gameTimeText] }
                .InTallDialog(static place => place.Place(At.Center, 100, -42, 100, 24)),
        ],
    };
}
