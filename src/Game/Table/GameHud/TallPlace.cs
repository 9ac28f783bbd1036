using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Where something that stands beside the table has its place in a tall window: in the strips above and below the board, measured
/// from a point of all three together (0 to 1 from the lower left).
/// </summary>
public sealed class TallPlace(Vector2 at, float x, float y) : Component
{
    private readonly Vector2 at = at;
    private readonly float x = x, y = y;

    // The same thing may also stand on a screen without a table.
    [Inject("MainCamera")] private readonly Camera? mainCamera = null;
    private GameAspectRatioHandler? table;
    private (Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size) usual;
    private TallPlace? taken;

    /// <summary>As beside the table, unless set.</summary>
    public Vector2? Size { get; init; }

    /// <summary>Of its usual size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Its place beside a table that is too low for all that usually stands there.</summary>
    public TallPlace? Low { get; init; }

    /// <summary>It has gone there, or back.</summary>
    public event Action<bool>? Changed;

    /// <summary>As a screen has it that runs from the left; in other languages the other way round.</summary>
    public static TallPlace InReadingOrder(Vector2 at, float x, float y, Vector2? size = null) =>
        Reading.IsFromRight ? new(at with { X = 1 - at.X }, -x, y) { Size = size } : new(at, x, y) { Size = size };

    /// <summary>For what a tall window has no room for, and nobody misses.</summary>
    public static TallPlace FoldedAway() => new(At.Center, 0, 0) { Scale = 0 };

    /// <summary>The same, for a part that keeps its place in what has gone elsewhere.</summary>
    public static TallPlace InBoth(Vector2 at, float x, float y, Vector2? size = null, float scale = 1) =>
        new(at, x, y) { Size = size, Scale = scale, Low = new(at, x, y) { Size = size, Scale = scale } };

    protected override void OnCreated() => table = mainCamera?.GetComponent<GameAspectRatioHandler>();

    protected override void OnEnabled()
    {
        if (table is null) return;
        table.OnRefreshed += Fit;
        Fit();
    }

    protected override void OnDisabled() => table?.OnRefreshed -= Fit;

    private void Fit()
    {
        var arrangement = table!.Arrangement;
        var next = arrangement.IsTall ? this : arrangement.IsLow ? Low : null;
        if (taken == next) return;
        if (taken is not null) Put(usual);
        usual = (Rect.AnchorMin, Rect.AnchorMax, Rect.AnchoredPosition, Rect.SizeDelta);
        if (next is not null) Put((next.at, next.at, new(next.x, next.y), next.Size ?? Rect.Size));
        // What keeps its size may be growing or shrinking just now.
        if ((taken?.Scale ?? 1, next?.Scale ?? 1) is var (before, after) && before != after) Rect.LocalScale = new(after);
        taken = next;
        Changed?.Invoke(arrangement.IsTall);
    }

    private void Put((Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size) place) =>
        (Rect.AnchorMin, Rect.AnchorMax, Rect.AnchoredPosition, Rect.SizeDelta) = place;
}
