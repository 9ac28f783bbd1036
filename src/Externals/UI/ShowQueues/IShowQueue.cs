using Engine;
using SkiaSharp;

namespace Externals;

/// <summary>Decides when the popouts at the side of the screen are shown, so that they never overlap.</summary>
public interface IShowQueue
{
    /// <param name="showable">Gets the data back when its turn comes.</param>
    /// <param name="hideable">Is told when its time is over.</param>
    /// <param name="preferredShowTimeSecs">A wish, which a queue may pass over.</param>
    /// <param name="showData">What is to be shown.</param>
    void RequestShowAsap<TData>(IShowable<TData> showable, IHideable? hideable, float preferredShowTimeSecs, TData showData);
}

public interface IShowable<in TData>
{
    /// <summary>False for a popout that has gone since it asked.</summary>
    bool IsAbleToShow { get; }

    float GetHeightForDisplay(TData showData);

    void Show(TData showData);
}

public static class ShowableExtensions
{
    /// <summary>None for a popout that has gone, which nobody should ask.</summary>
    public static float HeightWhileAble<TData>(this IShowable<TData> showable, Func<float> height)
    {
        if (showable.IsAbleToShow) return height();
        LogUtil.LogError("You should not call GetHeightForDisplay if IsAbleToShow == false");
        return 0;
    }
}

public interface IHideable
{
    void Hide();
}

/// <summary>The room that a scene has for popouts.</summary>
public interface IShowQueueContainerSize
{
    SKRect ContainerSize { get; }
}

public sealed class ShowQueueContainerSizeRectTransform : Component, IShowQueueContainerSize
{
    public SKRect ContainerSize => SKRect.Create(Rect.Width, Rect.Height);
}

/// <summary>A popout together with its data, whatever type that has.</summary>
internal sealed record ShowRequest(Func<bool> IsAbleToShow, Func<float> Height, Action Show, IHideable? Hideable, float Seconds)
{
    public static ShowRequest Of<TData>(IShowable<TData> showable, IHideable? hideable, float seconds, TData data) => new(
        () => showable is not EngineObject { IsDestroyed: true } && showable.IsAbleToShow,
        () => showable.GetHeightForDisplay(data), () => showable.Show(data), hideable, seconds);

    public void Hide()
    {
        if (Hideable is not EngineObject { IsDestroyed: true }) Hideable?.Hide();
    }
}
