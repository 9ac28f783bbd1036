using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One of five stars. Each lights with a higher note than the one before.</summary>
public sealed class RateUsStar(int index) : ZuvoBehaviour
{
    private const float Seconds = 0.15f;

    private readonly GroupAlpha light = new() { Alpha = 0 };

    public event Action<RateUsStar>? OnCLick;

    public int Index => index;

    public bool IsShown { get; private set; }

    public ScreenObject Build() => new($"Star{index + 1}")
    {
        Place = (At.Center, (index - 2) * 92, 0, 84, 84),
        Components = [new Button(), this],
        Children =
        [
            new ScreenObject("Dim")
            {
                Fill = new(0), Components = [new GroupAlpha { Alpha = 0.25f }, new ThingGraphic { Thing = Things.Star, HasShadow = false }],
            },
            new ScreenObject("Lit") { Fill = new(0), Components = [light, new ThingGraphic { Thing = Things.Star }] },
        ],
    };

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
            if (!isLit) return;
            light.Transform.PunchScale(new Vector3(0.7f), Seconds);
            Resources.Load<AudioUnit>("Sounds/Coin")!.Play(pitch: 0.9f + (0.05f * index));
        });
    }
}
