using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One of five stars. Each lights with a higher note than the one before.</summary>
public sealed class RateUsStar(int index) : ZuvoBehaviour, IPointerEnter
{
    private const float Seconds = 0.15f;

    private readonly GroupAlpha glow = new() { Alpha = 0.08f }, light = new() { Alpha = 0 };

    public event Action<RateUsStar>? OnCLick;

    public int Index => index;

    public bool IsShown { get; private set; }

    public ScreenObject Build() => new($"Star{index + 1}")
    {
        Place = (At.Center, (index - 2) * 84, 0, 78, 78),
        Components = [new Button(), this],
        Children =
        [
            new ScreenObject("Dim")
            {
                Fill = new(0), Components = [glow, new ThingGraphic { Thing = Things.Star, HasShadow = false }],
            },
            new ScreenObject("Lit") { Fill = new(0), Components = [light, new ThingGraphic { Thing = Things.Star }] },
        ],
    };

    public void Glow(float delay) => RunAfter(delay, () => glow.FadeTo(0.25f, Seconds));

    /// <summary>A held pointer that slides across the stars chooses each one that it enters.</summary>
    public void OnPointerEnter(PointerEvent e)
    {
        if (World.Input.IsHeld(PointerButton.Left) && GetComponent<Button>()!.IsUsable) OnCLick?.Invoke(this);
    }

    public void Select(float delay) => Become(true, delay);

    public void Deselect(float delay) => Become(false, delay);

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => OnCLick?.Invoke(this);

    private void Become(bool isLit, float delay)
    {
        IsShown = isLit;
        RunAfter(delay, () =>
        {
            // The player has changed his mind meanwhile.
            if (IsShown != isLit) return;
            light.FadeTo(isLit ? 1 : 0, Seconds);
            if (isLit) light.Transform.PunchScale(new Vector3(0.7f), Seconds);
            RateUsSounds.Play(isLit ? RateUsSounds.Lit : RateUsSounds.PutOut, pitch: 0.9f + (0.05f * index));
        });
    }
}
