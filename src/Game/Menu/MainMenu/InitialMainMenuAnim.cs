/*
 * Moves the parts of the menu from shifted or shrunken starts to the places they already have, so
 * the layout must be finished before Play. The delays overlap the steps: content runs from 0.125
 * to 0.325 seconds, the bars from 0.3 to 0.5, the name from 0.325 to 0.525.
 */
using System.Numerics;
using Engine;

namespace Game;

/// <summary>The menu comes together when it is first seen: the middle grows, the bars slide in, and last the name of the place.</summary>
public sealed class InitialMainMenuAnim : Component
{
    private const float Seconds = 0.2f, ContentDelay = 0.125f, BarsDelay = 0.3f, TitleDelay = 0.325f, ContentFrom = 0.7f;

    public required RectTransform TopBarRect { get; init; }

    public required RectTransform BottomBarRect { get; init; }

    public required RectTransform ContentRect { get; init; }

    public required RectTransform RoomNameRect { get; init; }

    public required GroupAlpha ContentCanvasGroup { get; init; }

    /// <summary>
    /// The name ends last, so its completion calls onDone.
    /// </summary>
    public void Play(Action? onDone = null)
    {
        SlideIn(TopBarRect, new Vector2(0, TopBarRect.Height), BarsDelay);
        SlideIn(BottomBarRect, new Vector2(0, -BottomBarRect.Height), BarsDelay);

        (ContentCanvasGroup.Alpha, ContentRect.LocalScale) = (0, new Vector3(ContentFrom));
        ContentRect.ScaleTo(1, Seconds).Ease(Ease.OutSine).Delay(ContentDelay);
        ContentCanvasGroup.FadeTo(1, Seconds).Ease(Ease.OutCirc).Delay(ContentDelay);

        SlideIn(RoomNameRect, new Vector2(-RoomNameRect.Width, 0), TitleDelay).For(this)
            .OnStart(() => RoomNameRect.SceneObject.Active = true)
            .OnComplete(() => onDone?.Invoke());
        // Hidden until its tween starts; otherwise it would be seen waiting at its shifted place.
        RoomNameRect.SceneObject.Active = false;
    }

    /// <summary>
    /// The end is read before the shift: a part at 0 shifted by 60 starts at 60 and returns to 0.
    /// Calling this in mid-slide would take a passing place for the end.
    /// </summary>
    private static Tween<Vector2> SlideIn(RectTransform part, Vector2 from, float delay)
    {
        var end = part.AnchoredPosition;
        part.AnchoredPosition += from;
        return part.AnchorTo(end, Seconds).Ease(Ease.OutCubic).Delay(delay);
    }
}
