using System.Numerics;

namespace Engine;

/// <summary>Does something when it is clicked, or Enter or Space is pressed on it.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>A press by keyboard is seen for this long.</summary>
    private const float KeyPressSeconds = 0.1f;

    private bool isPushed;

    public event Action? Clicked;

    /// <summary>What stands on the button and sinks with its face.</summary>
    public RectTransform? Content { get; set; }

    /// <summary>How far the content moves while the button is pressed.</summary>
    public Vector2 PushOffset { get; set; } = new(0, -3);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) Click();
    }

    public void OnSubmit()
    {
        if (!IsUsable) return;
        StartRoutine(ShowKeyPress());
        Click();
    }

    /// <summary>Does what a click does; nothing while the button is off.</summary>
    public void Click()
    {
        if (IsUsable) OnClicked();
    }

    protected virtual void OnClicked() => Clicked?.Invoke();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        IsKeyPressed = false;
        Push(false);
    }

    protected override void OnStateChanged() => Push(State == ControlState.Pressed);

    private void Push(bool push)
    {
        if (isPushed == push || !Content.Exists()) return;
        isPushed = push;
        Content.AnchoredPosition += push ? PushOffset : -PushOffset;
    }

    private IEnumerator<Wait> ShowKeyPress()
    {
        IsKeyPressed = true;
        yield return Wait.RealSeconds(KeyPressSeconds);
        IsKeyPressed = false;
    }
}
