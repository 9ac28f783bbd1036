/*
 * A click runs the button's listener, which calls Select: that stores the choice, repaints the
 * buttons and then raises Selected. Clicks are heard only while the component is enabled, but the
 * choice outlasts a pause. The default taken in OnCreated raises no event.
 */
using Engine;

namespace Externals;

/// <summary>A few buttons of which one is the chosen one, as its picture shows.</summary>
public sealed class ButtonGroup : Component
{
    private readonly Dictionary<Button, Action> buttonListeners = [];
    private Button? activeButton;

    public event Action<Button>? Selected;

    public IReadOnlyList<Button> Buttons { get; init; } = [];

    /// <summary>Chosen until the player chooses.</summary>
    public Button? DefaultActiveButton { get; init; }

    public Picture? ActiveButtonSprite { get; init; }

    public Picture? DeselectedButtonSprite { get; init; }

    protected override void OnCreated()
    {
        activeButton = DefaultActiveButton;
        RefreshGraphics();
    }

    protected override void OnEnabled()
    {
        foreach (var button in Buttons)
        {
            void Listener() => Select(button);
            // Kept so that OnDisabled can remove the same delegate: each one holds its own button.
            buttonListeners[button] = Listener;
            button.Clicked += Listener;
        }
    }

    protected override void OnDisabled()
    {
        foreach (var (button, listener) in buttonListeners) button.Clicked -= listener;
        buttonListeners.Clear();
    }

    private void Select(Button button)
    {
        activeButton = button;
        RefreshGraphics();
        // Raised also when the active button is clicked again.
        Selected?.Invoke(button);
    }

    private void RefreshGraphics()
    {
        foreach (var button in Buttons)
            button.GetComponent<Image>()?.Picture = button == activeButton ? ActiveButtonSprite : DeselectedButtonSprite;
    }
}
