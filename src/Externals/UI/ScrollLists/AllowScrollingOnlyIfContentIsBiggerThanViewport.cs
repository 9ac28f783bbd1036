using Engine;

namespace Externals;

/// <summary>Beside a <see cref="ScrollView"/>: while all its content is seen, the pointer goes through its ground.</summary>
public sealed class AllowScrollingOnlyIfContentIsBiggerThanViewport : ZuvoBehaviour
{
    protected override void OnEnabled() => RunNextFrame(() =>
    {
        var scroll = GetComponent<ScrollView>()!;
        if (scroll.Viewport.GetComponent<Graphic>() is not { } ground)
        {
            LogUtil.LogError("_allowScrollingManually was true. Expected Image component on viewport, didnt find it.");
            return;
        }
        ground.TakesPointer = (scroll.Vertical && scroll.Content.Height > scroll.Viewport.Height)
            || (scroll.Horizontal && scroll.Content.Width > scroll.Viewport.Width);
    });
}
