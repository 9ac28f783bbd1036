using Engine;

namespace Game;

/// <summary>Presses the button on its object when the time for it has run out.</summary>
public sealed class ButtonCountdownClick : Component
{
    private float countdownTime, countdownTimeLeft;
    private bool countdown;
    private Button button = null!;

    /// <summary>Shows the share of the time that is left.</summary>
    public Graphic? CountdownFill { get; init; }

    public void StartCountdown(float seconds)
    {
        countdown = true;
        countdownTime = countdownTimeLeft = seconds;
        Show();
    }

    public void StopCountdown()
    {
        countdown = false;
        countdownTimeLeft = countdownTime;
        Show();
    }

    protected override void OnCreated() => button = GetComponent<Button>()!;

    protected override void OnDisabled() => StopCountdown();

    protected override void OnUpdated()
    {
        if (!countdown) return;
        countdownTimeLeft = MathF.Max(countdownTimeLeft - World.Time.Delta, 0);
        Show();
        if (countdownTimeLeft > 0) return;
        countdown = false;
        button.Click();
    }

    /// <summary>In steps of about a pixel: a screen on which only time passes shall cost next to nothing.</summary>
    private void Show() => CountdownFill?.Fill = countdownTime > 0 ? MathF.Ceiling(countdownTimeLeft / countdownTime * 100) / 100 : 1;
}
