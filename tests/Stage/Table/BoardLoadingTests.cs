/*
 * Runs the board loader inside the whole program, at a table, with a catalog that holds back its
 * answer until the test lets it go. The tests ask for boards, gather the outcomes in one list,
 * call Answer to let the waiting fetches finish, and then look at the outcomes, the board's
 * material and the screen. The last test is about the picture cache alone and needs no fetch.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;

namespace Tests.Stage.Table;

/// <summary>Boards that have to be fetched, in the real program.</summary>
public sealed class BoardLoadingTests : IDisposable
{
    private const string Waiting = "Bringing your board …";

    /// <summary>
    /// xUnit makes a new instance for each test case, so stage, catalog and results always start
    /// fresh.
    /// </summary>
    private readonly Stage stage = new(GameProgram.StartAtTable);
    private readonly Catalog catalog = new();
    private readonly List<AssetLoadingResult> results = [];
    private readonly GameTable table;
    private readonly BoardLoader loader;

    /// <summary>
    /// Its cloth comes from a bundle, so loading it has to go through the catalog.
    /// </summary>
    private readonly BoardViewPresetSimpleRemote regatta = new()
    {
        Name = "Regatta", View = new(BoardViewLook.Build), MaterialTemplate = BoardSkins.Terrace, BoardTextureAsset = new BundleAssetReference("boards/regatta"),
    };

    public BoardLoadingTests()
    {
        table = new GameTable(stage);
        // Bound before the loader is resolved, so that the loader's fetches end at this catalog.
        table.Resolve<Container>().BindInstance<IAssetBundleCatalog>(catalog);
        loader = table.Resolve<BoardLoader>();
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_missing_board_is_a_failure_and_the_usual_one_is_shown()
    {
        loader.LoadBoard(new MatchData { RoomId = "blitz", OverrideBoardId = "None" }, results.Add, useLoadingDialog: true, target: null);
        loader.LoadBoard(new MatchData { RoomId = "blitz", OverrideBoardId = "" }, results.Add, useLoadingDialog: true, target: null);
        // No frame has run since the calls, so both answers came at once and in the order of
        // asking.
        Assert.Equal([AssetLoadingResult.FAIL, AssetLoadingResult.SUCCESS], results);
        stage.Frames(2);
        // A dialog was allowed in both calls, but an answer that comes at once must not create
        // one.
        Assert.Equal(0, table.Resolve<DialogManager>().CreatedDialogCount);

        var setup = table.Resolve<GameSceneSetup>();
        Assert.Null(setup.SetBoardByResourcePath("Views/Boards/None", resetOriginalBoardResourcePath: false));
        Assert.Equal("BoardA", setup.Board.Name);
    }

    [Fact]
    public void A_board_is_fetched_once_for_all_who_ask_and_kept_when_a_later_fetch_fails()
    {
        loader.LoadBoard(regatta, results.Add, useLoadingDialog: false, target: null);
        // Asked while the first fetch still waits: the two share one request, yet each gets its
        // own result.
        loader.LoadBoard(regatta, results.Add, useLoadingDialog: false, target: null);
        Answer();
        Assert.Equal([AssetLoadingResult.SUCCESS, AssetLoadingResult.SUCCESS], results);
        Assert.Equal(1, catalog.Requests);
        var fetched = catalog.Answer;
        Assert.Same(fetched, regatta.GetMaterial()!.Cloth);

        // From here on the catalog has nothing to give. The next load fails, but the board must
        // keep the cloth it already has.
        catalog.Answer = null;
        loader.LoadBoard(regatta, results.Add, useLoadingDialog: false, target: null);
        Answer();
        Assert.Equal(AssetLoadingResult.FAIL, results[^1]);
        Assert.Same(fetched, regatta.GetMaterial()!.Cloth);
    }

    [Theory]
    [InlineData(AssetLoadingResult.SUCCESS), InlineData(AssetLoadingResult.FAIL)]
    public void The_player_sees_what_he_waits_for_until_there_is_an_answer(AssetLoadingResult result)
    {
        if (result == AssetLoadingResult.FAIL) catalog.Answer = null;
        loader.LoadBoard(regatta, results.Add, useLoadingDialog: true, target: null);
        stage.Settle();
        // The drag ends where it began. The waiting text must survive this touch, and no result
        // may come of it.
        stage.Drag(new System.Numerics.Vector2(20, 20), new(20, 20));
        stage.Settle();
        stage.Save("table/loading");
        Assert.NotNull(stage.See(Waiting));
        Assert.Empty(results);

        Answer();
        stage.Settle();
        Assert.Equal([result], results);
        Assert.Null(stage.See(Waiting));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_board_may_come_when_the_table_that_wanted_it_is_gone()
    {
        // The result is tied to the game given as target. Once that is gone, the picture still
        // reaches the board, but the callback is not called.
        loader.LoadBoard(regatta, results.Add, useLoadingDialog: true, target: table.Game);
        table.Resolve<GameLauncher>().LaunchPlayerVsAI();
        // The old game must be gone before the answer comes, or the result would still have
        // someone to go to.
        stage.RunUntil(() => !table.Game.Exists(), "next table");
        Answer();
        Assert.True(regatta.Loaded);
        Assert.Empty(results);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_sixth_picture_of_a_board_takes_the_place_of_the_first()
    {
        var cache = table.Resolve<TextureCache>();
        var first = Picture();
        // Fills the cache with the five keys "0" to "4".
        for (int i = 0; i < 5; i++) cache.CacheTexture($"{i}", i == 0 ? first : Picture());
        // A key that is already there keeps its first picture, and putting it again doesn't make
        // it any newer.
        cache.CacheTexture("0", Picture());
        Assert.True(cache.TryGetTexture("0", out var kept));
        Assert.Same(first, kept);
        // The sixth key pushes out "0", although that was the last one looked up: what counts is
        // the order of arrival, not of use.
        cache.CacheTexture("5", Picture());
        Assert.False(cache.TryGetTexture("0", out _));
        Assert.True(cache.TryGetTexture("1", out _));
    }

    /// <summary>
    /// Each call gives a new object, which the checks for sameness rely on. The snapshot outlives
    /// the surface it was taken from.
    /// </summary>
    private static Picture Picture()
    {
        using var surface = SKSurface.Create(new SKImageInfo(4, 4));
        return new Picture(surface.Snapshot());
    }

    /// <summary>
    /// Opens the catalog for three frames, in which waiting fetches go on, and closes it again so
    /// that a later load waits for its own call.
    /// </summary>
    private void Answer()
    {
        catalog.IsReady = true;
        stage.Frames(3);
        catalog.IsReady = false;
    }

    private sealed class Catalog : IAssetBundleCatalog
    {
        public Picture? Answer { get; set; } = Picture();

        public bool IsReady { get; set; }

        public int Requests { get; private set; }

        public IEnumerator<Wait> LoadAsset(string assetName, Action<object> onAssetLoaded, Action onAssetLoadFailed)
        {
            // The body of an iterator starts with its first step, so a request counts when the
            // fetch is run, not when LoadAsset is called.
            Requests++;
            yield return Wait.Until(() => IsReady);
            // Read only after the wait, so a test may change the answer while a fetch is pending.
            if (Answer is { } picture) onAssetLoaded(picture);
            else onAssetLoadFailed();
        }
    }
}
