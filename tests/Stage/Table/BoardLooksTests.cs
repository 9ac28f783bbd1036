/*
 * Tests the board loader in a container put together by hand, on a bare stage whose frames drive
 * the fetches. The catalog answers by itself one frame after it is asked, so a test loads, runs a
 * few frames and looks at the results. Other tests check that the paths given for groups and rooms
 * lead to boards that exist, and how the picture cache makes room.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Table;

public sealed class BoardLooksTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly Container container = new();
    private readonly Catalog catalog = new();
    private readonly BoardLoader loader;

    public BoardLooksTests()
    {
        // The boards must be registered before a test looks one up by its path.
        GameBoardResources.Register();
        container.BindInstance(stage.World);
        container.Bind<GameSceneSetup>();
        container.Bind<PipColorChangeForwarder>();
        container.Bind<TextureCache>();
        container.BindInstance<IAssetBundleCatalog>(catalog);
        // Created last, when all that the container is to offer has been bound.
        loader = container.Create<BoardLoader>();
    }

    public void Dispose()
    {
        // The container goes first, since it holds the stage's world.
        container.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void Every_board_that_a_room_may_name_exists()
    {
        var map = new BoardResourceMap();
        int[] groups = [0, 1, 2, 3, 4, 100, 77];
        // Seven groups and three rooms give ten paths. Only 8 of them differ, so some share a
        // board.
        string[] paths = [.. groups.Select(map.GetByGroupId), map.GetByRoomId("Room_BLITZ_hypergammon"), map.GetByRoomId("hyperGammon 3"), map.GetByRoomId("Harbour")];
        // A room id that contains both words counts as blitz.
        Assert.Equal(BoardResourceMap.BOARD_BLITZ, paths[^3]);
        Assert.Equal(BoardResourceMap.BOARD_HYPERGAMMON, paths[^2]);
        Assert.All(paths, path => Assert.True(Resources.TryLoad<BoardViewPreset>(path, out _), path));
        Assert.Equal(8, paths.Distinct().Count());
        // The way back from board to group: "BoardF" belongs to group 3, while the blitz board
        // belongs to none and gives -1.
        Assert.Equal([3, -1], new[] { map.GetGroupId("BoardF"), map.GetGroupId("BoardBlitz") });
    }

    [Fact]
    public void A_missing_board_is_a_failure_and_the_usual_one_is_shown()
    {
        AssetLoadingResult? result = null;
        loader.LoadBoard("Views/Boards/None", given => result = given, target: null);
        // No frame runs before this, so the callback must have been called within LoadBoard.
        Assert.Equal(AssetLoadingResult.FAIL, result);
        var setup = container.Resolve<GameSceneSetup>();
        Assert.Null(setup.SetBoardByResourcePath("Views/Boards/None", resetOriginalBoardResourcePath: false));
        Assert.Equal("BoardA", setup.Board.Name);
    }

    [Fact]
    public void A_board_is_fetched_once_for_all_who_ask_and_kept_when_a_later_fetch_fails()
    {
        var usual = Resources.Load<BoardViewPreset>(BoardResourceMap.DEFAULT_BOARD_RESOURCE)!;
        // Borrows the view of the usual board, so that only the cloth has to be fetched.
        var board = new BoardViewPresetSimpleRemote
        {
            Name = "Regatta", View = usual.View, MaterialTemplate = BoardSkins.Terrace, BoardTextureAsset = new BundleAssetReference("boards/regatta"),
        };
        var results = new List<AssetLoadingResult>();
        loader.LoadBoard(board, results.Add, target: null);
        // The first fetch can't have ended, as no frame has passed. This call joins it, and the
        // catalog sees one request for two results.
        loader.LoadBoard(board, results.Add, target: null);
        stage.Frames(3);
        Assert.Equal([AssetLoadingResult.SUCCESS, AssetLoadingResult.SUCCESS], results);
        Assert.Equal(1, catalog.Requests);
        Assert.Same(catalog.Answer, board.GetMaterial()!.Cloth);

        // Kept aside because the catalog's answer is cleared next. The failed load must leave this
        // very picture on the board.
        var fetched = catalog.Answer;
        catalog.Answer = null;
        loader.LoadBoard(board, results.Add, target: null);
        stage.Frames(3);
        Assert.Equal(AssetLoadingResult.FAIL, results[^1]);
        Assert.Same(fetched, board.GetMaterial()!.Cloth);
    }

    [Fact]
    public void The_sixth_picture_of_a_board_takes_the_place_of_the_first()
    {
        var cache = new TextureCache();
        var first = Picture();
        for (int i = 0; i < 5; i++) cache.CacheTexture($"{i}", i == 0 ? first : Picture());
        // Putting "0" again neither replaces its picture nor renews its place, so it is still the
        // first to go when "5" arrives.
        cache.CacheTexture("0", Picture());
        Assert.True(cache.TryGetTexture("0", out var kept));
        Assert.Same(first, kept);
        cache.CacheTexture("5", Picture());
        Assert.False(cache.TryGetTexture("0", out _));
        Assert.True(cache.TryGetTexture("1", out _));
    }

    /// <summary>
    /// A new object each time, so that Assert.Same can tell one picture from another.
    /// </summary>
    private static Picture Picture()
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        return new Picture(surface.Snapshot());
    }

    private sealed class Catalog : IAssetBundleCatalog
    {
        public Picture? Answer { get; set; } = Picture();

        public int Requests { get; private set; }

        public IEnumerator<Wait> LoadAsset(string assetName, Action<object> onAssetLoaded, Action onAssetLoadFailed)
        {
            Requests++;
            // The pause lets a second caller ask while the first fetch is still under way.
            yield return Wait.Frame;
            if (Answer is { } picture) onAssetLoaded(picture);
            else onAssetLoadFailed();
        }
    }
}
