using System.Numerics;
using Engine;

namespace Game;

/// <summary>
/// Where something that stands beside the table has its place in a tall window: in the strips above and below the board, measured
/// from a point of all three together (0 to 1 from the lower left).
/// </summary>
public sealed class TallPlace(Vector2 at, float x, float y) : Component
{
    // The same thing may also stand on a screen without a table.
    [Inject("MainCamera")] private readonly Camera? mainCamera = null;
    private GameAspectRatioHandler? table;
    private (Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size) usual;
    private bool isTall;

    /// <summary>As beside the table, unless set.</summary>
    public Vector2? Size { get; init; }

    /// <summary>Of its usual size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>It has gone there, or back.</summary>
    public event Action<bool>? Changed;

    /// <summary>For what a tall window has no room for, and nobody misses.</summary>
    public static TallPlace FoldedAway() => new(At.Center, 0, 0) { Scale = 0 };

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
        if (isTall == table!.Arrangement.IsTall) return;
        isTall = !isTall;
        if (isTall)
        {
            usual = (Rect.AnchorMin, Rect.AnchorMax, Rect.AnchoredPosition, Rect.SizeDelta);
            Put((at, at, new(x, y), Size ?? Rect.Size));
        }
        else
        {
            Put(usual);
        }
        // What keeps its size may be growing or shrinking just now.
        if (Scale != 1) Rect.LocalScale = new(isTall ? Scale : 1);
        Changed?.Invoke(isTall);
    }

    private void Put((Vector2 Min, Vector2 Max, Vector2 Place, Vector2 Size) place) =>
        (Rect.AnchorMin, Rect.AnchorMax, Rect.AnchoredPosition, Rect.SizeDelta) = place;
}
