using System.Numerics;
using Engine;

namespace Game;

/// <summary>
/// Fits the pause menu to its window. A large one has room for the quests and the friends; in a small one they fold away, and what
/// stays keeps its size.
/// </summary>
public sealed class PauseSheet(
    ScreenCanvas canvas, RectTransform sheet, RectTransform column, SceneObject view, SceneObject columns, SceneObject quests, SceneObject shop,
    SceneObject alone)
{
    public const float Narrow = 400, Wide = 752;

    /// <summary>Pixels for a unit: with fewer, buttons would be hard to hit.</summary>
    private const float Smallest = 0.66f;

    /// <summary>In units: a folded sheet of this height has the quests below the switches.</summary>
    private const float Tall = 700;

    private static readonly Vector2 Usual = new(1280, 720), Folded = new(Narrow + 48, 460), FoldedWithQuests = Folded with { Y = Tall };

    public bool IsShown { set => column.SceneObject.Active = value; }

    /// <param name="isOnline">Only then there are quests.</param>
    /// <param name="hasPanel">The player could have friends here.</param>
    /// <param name="isAlone">He has none yet.</param>
    /// <param name="isTalking">Conversations need a large window, and get it.</param>
    /// <returns>There is room for the friends.</returns>
    public bool Arrange(bool isOnline, bool hasPanel, bool isAlone, bool isTalking)
    {
        canvas.Reference = Usual;
        var window = World.Current.Display.Size;
        bool isFolded = !isTalking && (canvas.PixelsPerUnit < Smallest || window.Height > window.Width);
        // In half a screen a unit then still has a pixel.
        bool hasRoomBelow = isFolded && isOnline && window.Height > window.Width && window.Height >= Tall;
        if (isFolded) canvas.Reference = hasRoomBelow ? FoldedWithQuests : Folded;
        bool isWide = isOnline && !isFolded, isTall = hasRoomBelow || (isFolded && window.Height / canvas.PixelsPerUnit >= Tall), hasList = hasPanel && !isFolded && !isAlone;
        (view.Active, quests.Active, shop.Active) = (!isFolded, isWide || (isOnline && isTall), isWide);
        quests.Transform.SetParent(isTall ? sheet : columns.Transform, keepWorldPlace: false);
        if (isTall) quests.Transform.SiblingIndex = columns.Transform.SiblingIndex + 1;
        alone.Active = hasPanel && !isFolded && isAlone;
        sheet.SizeDelta = sheet.SizeDelta with { X = isWide ? Wide : Narrow };
        // Side by side, as wide as the friends' panel alone.
        float beside = (sheet.SizeDelta.X - PauseMenuConversations.Width) / 2;
        column.AnchoredPosition = new(hasList ? beside : 0, alone.Active ? 28 : 0);
        return hasList;
    }
}
