using System.Numerics;
using Engine;

namespace Game;

/// <summary>
/// Fits the pause menu to its window. A large one has room for the quests and the friends; in a small one they fold away, and what
/// stays keeps its size.
/// </summary>
public sealed class PauseSheet(
    ScreenCanvas canvas, RectTransform sheet, RectTransform column, SceneObject view, SceneObject quests, SceneObject shop, SceneObject alone)
{
    public const float Narrow = 400, Wide = 752;

    /// <summary>Pixels for a unit: with fewer, buttons would be hard to hit.</summary>
    private const float Smallest = 0.66f;

    private static readonly Vector2 Usual = new(1280, 720), Folded = new(Narrow + 48, 460);

    public bool IsShown { set => column.SceneObject.Active = value; }

    /// <param name="isOnline">Only then there are quests.</param>
    /// <param name="hasPanel">The player could have friends here.</param>
    /// <param name="isAlone">He has none yet.</param>
    /// <param name="isTalking">Conversations need a large window, and get it.</param>
    /// <returns>There is room for the friends.</returns>
    public bool Arrange(bool isOnline, bool hasPanel, bool isAlone, bool isTalking)
    {
        canvas.Reference = Usual;
        var window = canvas.Rect.SizeDelta;
        bool isFolded = !isTalking && (canvas.PixelsPerUnit < Smallest || window.Y > window.X);
        if (isFolded) canvas.Reference = Folded;
        bool isWide = isOnline && !isFolded, hasList = hasPanel && !isFolded && !isAlone;
        (view.Active, quests.Active, shop.Active) = (!isFolded, isWide, isWide);
        alone.Active = hasPanel && !isFolded && isAlone;
        sheet.SizeDelta = sheet.SizeDelta with { X = isWide ? Wide : Narrow };
        // Side by side, as wide as the friends' panel alone.
        float beside = (sheet.SizeDelta.X - PauseMenuConversations.Width) / 2;
        column.AnchoredPosition = new(hasList ? beside : 0, alone.Active ? 28 : 0);
        return hasList;
    }
}
