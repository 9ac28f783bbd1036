/*
 * Builds the object tree of page 0 and ties each tile's tap to what it starts. Build creates the
 * page component, lets it make the tiles, and puts both into one ScreenObject. The taps use the
 * injected launchers and the dialog manager only when they happen, so the tiles can be made before
 * injection.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.MainMenuLayoutElementSize;

namespace Game;

public sealed partial class ExtraModesPage
{
    public static ScreenObject Build()
    {
        var page = new ExtraModesPage();
        // Tiles binds its handlers to this instance, so the same one must go into Components
        // below; another would get the injected services while the taps went on using this one.
        var tiles = page.Tiles();
        return new ScreenObject("ExtraModes")
        {
            Components = [page, new RoomPage { DifficultyName = LocText.EXTRA_MODES_NAME }],
            Children =
            [
                new ScreenObject("ModeTiles")
                {
                    Fill = new(10, 0, 10, 16),
                    Components = [new MainMenuLayoutGroup { Spacing = Theme.BetweenPanels }, new ModeGrid()],
                    Children = tiles,
                },
            ],
        };
    }

    /// <summary>Eight at most.</summary>
    private SceneObject[] Tiles() =>
    [
        Tile("PlayerVsAI", LocText.PLAY_WITH_AI_BUTTON_HEADER, LocText.PLAY_WITH_AI_BUTTON_FOOTER, ModePictures.Computer,
            OnPlayerVsAIClick),
        Tile("PlayerVsPlayer", LocText.PLAYER_VS_PLAYER_BUTTON_HEADER, LocText.PLAYER_VS_PLAYER_BUTTON_FOOTER, ModePictures.TwoPlayers,
            OnPlayerVsPlayerClick),
        Tile("PlayWithFriendsTile", LocText.PLAY_WITH_FRIENDS_BUTTON_HEADER, LocText.PLAY_WITH_FRIENDS_BUTTON_FOOTER, ModePictures.Friends,
            () => dialogManager.CreateDialog(PlayWithFriendsDialog.Path)),
        Tile("PrivateGameTile", LocText.CUSTOM_GAME_BUTTON_HEADER, LocText.CUSTOM_GAME_BUTTON_FOOTER, ModePictures.PrivateGame,
            () => dialogManager.CreateDialog(CodeBasedJoiningDialog.Path)),
        Tile("WatchTile", LocText.SPECTATE_BUTTON_HEADER, LocText.SPECTATE_BUTTON_FOOTER, ModePictures.Watch,
            () => dialogManager.CreateDialog(SpectateGameDialog.Path)),
        Tile("Tutorial", LocText.TUTORIAL_BUTTON_HEADER, LocText.TUTORIAL_BUTTON_FOOTER, ModePictures.Tutorial, OnTutorialClick),
        .. MoreGames(),
    ];

    /// <summary>
    /// The address is tested only while the page is built, so a later change adds or removes no
    /// tile until the next Build; the tap reads it anew.
    /// </summary>
    private static SceneObject[] MoreGames() => MoreGamesAddress is ""
        ? []
        : [Tile("MoreGames", LocText.TARVOLO_BUTTON_HEADER, LocText.TARVOLO_BUTTON_FOOTER, ModePictures.MoreGames, OnTarvoloClick)];

    public static ScreenObject Tile(string name, string header, string footer, ModePicture picture, Action onClick)
    {
        var tile = new ModeTile(picture) { Header = header, Footer = footer };
        tile.Clicked += onClick;
        // ModeGrid takes this layout element from each active child without a null check, so a
        // tile can't do without it. One cell is only the start: the grid sets the size again when
        // it fits its tiles.
        return new ScreenObject(name) { Components = [tile, new MainMenuLayoutElement { ItemSize = ITEM_1x1 }] };
    }
}
