using Engine;
using Externals;

namespace Game;

/// <summary>What all buttons of the menu's zones do alike: they give way, click, show the focus and can wear a badge.</summary>
public abstract class MenuButton : Button
{
    [Inject] private readonly Container? container = null;
    private readonly Badge badge = new() { TakesPointer = false };
    private readonly ScreenObject content = new("Content") { Fill = new(0), Rect = { Hub = At.Center } };

    /// <param name="radius">Of its corners.</param>
    protected MenuButton(float radius)
    {
        FocusMark = FocusRing.Around(radius);
        BadgePlace = new ScreenObject("Badge") { Active = false, Place = (At.TopRight, 5, 5, 26, 26), Components = [badge] };
    }

    /// <summary>Something new waits behind it; empty for nothing.</summary>
    public string Badge
    {
        get => badge.Text;
        set => (badge.Text, BadgePlace.Active) = (value, value.Length > 0);
    }

    protected ScreenObject BadgePlace { get; }

    /// <summary>How much it grows under the pointer.</summary>
    protected virtual float Lifted => 1.02f;

    /// <summary>A line from side to side.</summary>
    protected static ScreenObject Across(string name, Component part, float fromBottom, float height, float margin) => new(name)
    {
        Rect =
        {
            AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom,
            AnchoredPosition = new(0, fromBottom), SizeDelta = new(-2 * margin, height),
        },
        Components = [part],
    };

    /// <summary>Its parts, from below.</summary>
    protected abstract SceneObject[] Build();

    protected override void OnCreated()
    {
        SceneObject.AddComponent(new ButtonClickScaler { TargetScale = 0.96f });
        this.AddClickSound();
        foreach (var part in (SceneObject[])[.. Build(), FocusMark!, BadgePlace])
            part.Transform.SetParent(content.Transform, keepWorldPlace: false);
        container?.InjectTree(content);
        Reading.Arrange(content);
        this.Hang(content, below: true);
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        Tweens.Kill(content.Rect);
        content.Rect.ScaleTo(State == ControlState.Hover ? Lifted : 1, Theme.Release);
    }
}
