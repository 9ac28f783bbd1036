using Engine;
using Externals;
using Zuvo.Localization;
using static Game.MainMenuLayoutElementSize;

namespace Game;

public sealed partial class ExtraModesPage
{
    private const int Columns = 4, Rows = 2;

    public static ScreenObject Build()
    {
        var page = new ExtraModesPage();
        return new ScreenObject("ExtraModes")
        {
            Components = [page, new RoomPage { DifficultyName = LocText.EXTRA_MODES_NAME }],
            Children =
            [
                new ScreenObject("ModeTiles")
                {
                    Fill = new(10, 0, 10, 16),
                    Components = [new MainMenuLayoutGroup { ColumnCount = Columns, FitsRows = Rows, Spacing = Theme.BetweenPanels }],
                    Children = page.Tiles(),
                },
            ],
        };
    }

    /// <summary>They share eight cells: the second gives up one of its two when there are more games.</summary>
    private SceneObject[] Tiles() =>
    [
        Tile("PlayerVsAI", LocText.PLAY_WITH_AI_BUTTON_HEADER, LocText.PLAY_WITH_AI_BUTTON_FOOTER, ModePictures.Computer, OnPlayerVsAIClick,
            ITEM_1x2),
        Tile("PlayerVsPlayer", LocText.PLAYER_VS_PLAYER_BUTTON_HEADER, LocText.PLAYER_VS_PLAYER_BUTTON_FOOTER, ModePictures.TwoPlayers,
            OnPlayerVsPlayerClick, MoreGamesAddress is "" ? ITEM_1x2 : ITEM_1x1),

        Tile("Tutorial", LocText.TUTORIAL_BUTTON_HEADER, LocText.TUTORIAL_BUTTON_FOOTER, ModePictures.Tutorial, OnTutorialClick),
        .. MoreGames(),
    ];

    private static SceneObject[] MoreGames() => MoreGamesAddress is ""
        ? []
        : [Tile("MoreGames", LocText.TARVOLO_BUTTON_HEADER, LocText.TARVOLO_BUTTON_FOOTER, ModePictures.MoreGames, OnTarvoloClick)];

    public static ScreenObject Tile(
        string name, string header, string footer, ModePicture picture, Action onClick, MainMenuLayoutElementSize size = ITEM_1x1)
    {
        var tile = new ModeTile(picture) { Header = header, Footer = footer };
        tile.Clicked += onClick;
        return new ScreenObject(name) { Components = [tile, new MainMenuLayoutElement { ItemSize = size }] };
    }
}
