using System.Numerics;
using Engine;

namespace Game;

/// <summary>How the friends panel and the pause menu come and go: the whole fades, and each column slides in from its side.</summary>
/// <param name="whole">Its object is switched off while nothing is seen.</param>
/// <param name="columns">Each at rest, with -1 for the left side and 1 for the right.</param>
public sealed class SlidingColumns(GroupAlpha whole, params (RectTransform Column, int Side)[] columns)
{
    public const float Seconds = 0.25f;

    private Vector2[]? places;

    public void Move(bool isIn)
    {
        if (isIn)
        {
            whole.SceneObject.Active = true;
            whole.World.Input.InterruptDoubleClick(whole.SceneObject);
        }
        bool isFirst = places is null;
        places ??= [.. columns.Select(static one => one.Column.AnchoredPosition)];
        var ease = isIn ? Ease.InSine : Ease.OutSine;
        foreach (var ((column, side), place) in columns.Zip(places))
        {
            var hidden = place + new Vector2(side * column.Width, 0);
            if (isFirst) column.AnchoredPosition = hidden;
            Tweens.Kill(column);
            column.AnchorTo(isIn ? place : hidden, Seconds).Ease(ease);
        }
        if (isFirst) whole.Alpha = 0;
        whole.BlocksPointer = isIn;
        Tweens.Kill(whole);
        whole.FadeTo(isIn ? 1 : 0, Seconds).Ease(ease).OnComplete(() => whole.SceneObject.Active = isIn);
    }
}
