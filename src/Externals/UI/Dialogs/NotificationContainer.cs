using Engine;

namespace Externals;

/// <summary>
/// A whole dialog but for its contents: a <see cref="DialogFrame"/>, a tip at its foot, and between them an area that may cut what
/// reaches beyond it. <see cref="NotificationContents"/> says how it is set up.
/// </summary>
public sealed class NotificationContainer : Component
{
    private const float Side = 32, Head = 92, Foot = 56;

    private readonly DialogSimple dialogBase = new();
    private readonly DialogFrame frame = new();
    private readonly Label tip = Writing.Line("", Theme.Note, At.Center);
    private readonly Mask mask = new();
    private readonly ScreenObject area, tipPlace;

    private NotificationContainer(SceneObject contents)
    {
        area = new ScreenObject("Contents") { Fill = new(Side, Head, Side, Foot), Components = [mask], Children = [contents] };
        tipPlace = new ScreenObject("Tip")
        {
            Rect = { AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, SizeDelta = new(-2 * Side, Foot) },
            Components = [tip],
        };
    }

    public string Title { get => frame.Title; set => frame.Title = value; }

    /// <summary>Empty for none.</summary>
    public string TipText { get => tip.Text; set => (tip.Text, tipPlace.Active) = (value, value.Length > 0); }

    public bool ClickOutsideToClose { get => dialogBase.ClickOutsideToClose; set => dialogBase.ClickOutsideToClose = value; }

    public bool CloseButtonEnabled { get => frame.HasClose; set => frame.HasClose = value; }

    public bool MaskEnabled { get => mask.Enabled; set => mask.Enabled = value; }

    /// <summary>Once it has woken: the frame puts up its title only then.</summary>
    public bool DrawContentsOverTitleBar
    {
        set
        {
            if (value) area.Transform.SetAsLastSibling();
            else area.Transform.SetAsFirstSibling();
        }
    }

    public RectTransform ContentsArea => area.Rect;

    /// <summary>A dialog of this size, named after its contents.</summary>
    public static ScreenObject Around(ScreenObject contents, float width, float height)
    {
        var container = new NotificationContainer(contents);
        return DialogScreen.Around(container.dialogBase, new ScreenObject(contents.Name)
        {
            Place = (At.Center, 0, 0, width, height), Components = [container.frame, container],
            Children = [container.area, container.tipPlace],
        });
    }
}
