using System.Numerics;
using Engine;
using Externals;
using static Game.ICollectionView;

namespace Game;

/// <summary>What a tab of the collections shows.</summary>
public interface ICollectionView
{
    enum Direction { None, ToRight, ToLeft }

    /// <param name="sidePanel">None outside the collections' dialog.</param>
    void Set(string collectionId, CollectionsDialogSidePanel? sidePanel);

    /// <param name="direction">The side from which it comes.</param>
    void Show(Direction direction, float duration);

    /// <param name="direction">The side to which it goes.</param>
    void Hide(Direction direction, float duration);
}

/// <summary>A view whose blocks slide in and out one after the other.</summary>
public abstract class SlidingView : ZuvoBehaviour, ICollectionView
{
    private const float DelayBetweenMoveRts = 0.15f, Way = 160;

    private Vector2[]? middles;

    /// <summary>Of all of it.</summary>
    public required FadeInOut Fade { get; init; }

    public IReadOnlyList<RectTransform> Blocks { get; init; } = [];

    public abstract void Set(string collectionId, CollectionsDialogSidePanel? sidePanel);

    public virtual void Show(Direction direction, float duration)
    {
        Fade.FadeIn(duration);
        GetComponent<GroupAlpha>()!.BlocksPointer = true;
        Slide(direction, duration, comes: true);
    }

    public virtual void Hide(Direction direction, float duration)
    {
        GetComponent<GroupAlpha>()!.BlocksPointer = false;
        Slide(direction, duration, comes: false);
        Fade.FadeOut(duration);
    }

    private void Slide(Direction direction, float duration, bool comes)
    {
        middles ??= [.. Blocks.Select(static block => block.AnchoredPosition)];
        var aside = new Vector2(direction switch { Direction.ToRight => Way, Direction.ToLeft => -Way, _ => 0 }, 0);
        if (Reading.IsFromRight) aside = -aside;
        foreach (var (i, block) in Blocks.Index())
        {
            Tweens.Kill(block);
            block.AnchoredPosition = middles[i] + (comes ? aside : default);
            if (direction == Direction.None) continue;
            block.AnchorTo(middles[i] + (comes ? default : aside), duration).Ease(Ease.OutSine).Delay(i * DelayBetweenMoveRts);
        }
    }
}
