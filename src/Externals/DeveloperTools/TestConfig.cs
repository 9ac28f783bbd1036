/*
 * Registers a small set of test assets by name and shows them on key presses. TestConfig's
 * properties are deferred references to such names, and Register supplies the factories behind
 * those in its folder. TestConfigUseCase loads the config when it starts, so Register must have
 * run by then; the assets themselves are loaded at a key press.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Deferred assets of each kind, for <see cref="TestConfigUseCase"/> to show.</summary>
public sealed class TestConfig
{
    /// <summary>
    /// Joins the properties to Register: a name has to be spelled the same in both, or the deferred
    /// asset finds nothing.
    /// </summary>
    private const string Folder = nameof(TestConfig) + "/";

    public int TestInt { get; init; } = 1;

    public DeferredAssetAlwaysProxy<Picture> TestSprite { get; init; } = new(Folder + "Coin");

    public DeferredAssetAlwaysProxy<Picture> TestSprite2 { get; init; } = new(Folder + "Lemon");

    public DeferredAssetAlwaysProxy<Picture> TestSprite3 { get; init; } = new(Folder + "Star");

    /// <summary>
    /// This name lies outside Folder, and Register does not supply it.
    /// </summary>
    public DeferredAssetAlwaysProxy<Template> TestTemplate1 { get; init; } = new("UI/BrieflyShownText");

    public DeferredAssetAlwaysProxy<Template<BezierCurveComponent>> TestTemplate2 { get; init; } = new(Folder + "Curve");

    internal static void Register()
    {
        Resources.Register(nameof(TestConfig), static () => new TestConfig());
        Resources.Register(Folder + "Coin", static () => PictureOf(Things.Coin));
        Resources.Register(Folder + "Lemon", static () => PictureOf(Things.Lemon));
        Resources.Register(Folder + "Star", static () => PictureOf(Things.Star));
        Resources.Register(Folder + "Curve", static () => new Template<BezierCurveComponent>(Arch));
    }

    /// <summary>
    /// The thing is painted around 32, 32, the middle of the 64 by 64 canvas.
    /// </summary>
    private static Picture PictureOf(Thing thing) =>
        PictureComposer.Compose(new Vector2(64), 1, canvas => thing.Paint(canvas, 32, 32, 56));

    private static ScreenObject Arch()
    {
        // Built as an array first, because the same objects serve as the curve's points and as its
        // children. A lazy query would create them twice, and the curve would follow points that
        // are not in the tree.
        ScreenObject[] points = [.. new[] { (-100f, 0f), (0f, 100f), (100f, 0f) }.Select(static place =>
            new ScreenObject("Point") { Rect = { AnchoredPosition = new Vector2(place.Item1, place.Item2) } })];
        return new ScreenObject("Curve")
        {
            Components = [new BezierCurveComponent { Points = [.. points.Select(static point => point.Transform)] }],
            Children = points,
        };
    }
}

/// <summary>
/// Stands in a developer's scene and loads deferred assets when they are asked for: P and R show a picture, A and B put a
/// template on it.
/// </summary>
public sealed class TestConfigUseCase : Component
{
    private TestConfig testConfig = null!;

    public required Image Img { get; init; }

    protected override void OnStarted() => testConfig = Resources.Load<TestConfig>(nameof(TestConfig))!;

    protected override void OnUpdated()
    {
        var keys = World.Input;
        if (keys.WasPressed(Key.P)) Img.SetSpriteDeferredAsset(testConfig.TestSprite);
        if (keys.WasPressed(Key.R)) Img.SetSpriteDeferredAsset(testConfig.TestSprite3);
        // If nothing loads, the key does nothing. Each further press puts another copy on the
        // picture, since none is taken away.
        if (keys.WasPressed(Key.A)) testConfig.TestTemplate1.Load()?.Build().Transform.SetParent(Img.Transform, keepWorldPlace: false);
        if (keys.WasPressed(Key.B) && testConfig.TestTemplate2.Load()?.Create(Img.Transform) is { } curve)
            LogUtil.Log("{0} bezier pts", args: [curve.GetScreenPositionPts().Count]);
    }
}
