using Engine;

namespace Externals;

/// <summary>
/// A button whose look is that of its style: the template "Stylizable/Buttons/Button_…" is built beneath whatever stands on
/// the button. To change all buttons of a style, change its template.
/// </summary>
public sealed class StylizableButton : Button
{
    private StylizableButtonView? view;

    public enum Style { Normal = 1, Warning = 2, Positive = 3, Negative = 4, Close = 5, Invisible = 6 }

    public Style Look { get; set; } = Style.Normal;

    /// <summary>Shrinks while it is held.</summary>
    public bool ScaleOnClick { get; init; } = true;

    public bool PlaySoundOnClick { get; init; } = true;

    [Inject] private Container? Instantiator { get; set; }

    /// <summary>Builds the look, anew when there is one already.</summary>
    public void EnsureProperStyle()
    {
        view.OrNull()?.SceneObject.Destroy();
        if (FindTemplate(Look) is not { } template) return;
        view = Instantiator is { } container ? container.Create(template, Transform) : template.Create(Transform);
        view.AssociatedStyle = Look;
        view.Rect.Stretch();
        view.Transform.SetAsFirstSibling();
        view.Button.Clicked += Click;
        view.Button.Interactable = Interactable;
        var scaler = view.SceneObject.GetOrAddComponent<ButtonClickScaler>()!;
        scaler.OverrideTarget(Transform);
        scaler.Enabled = ScaleOnClick;
        view.SceneObject.GetOrAddComponent<PlayButtonSoundOnClick>()!.Enabled = PlaySoundOnClick;
        view.SceneObject.GetOrAddComponent<HierarchyComment>()!.OverrideComment(
            $"Made by {nameof(StylizableButton)} on {Name}. Changes here are lost: change the template of the style, or make a new style.");
    }

    protected override void OnCreated()
    {
        // The view's own button takes the keys and the pointer.
        TakesFocus = false;
        EnsureProperStyle();
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        view?.Button.Interactable = Interactable;
    }

    private static Template<StylizableButtonView>? FindTemplate(Style style) =>
        Resources.Load<Template<StylizableButtonView>>($"Stylizable/Buttons/Button_{style}");
}

/// <summary>On the root of a button's style template.</summary>
public sealed class StylizableButtonView : Component
{
    public StylizableButton.Style AssociatedStyle { get; set; }

    /// <summary>What takes the taps.</summary>
    public required Button Button { get; init; }
}
