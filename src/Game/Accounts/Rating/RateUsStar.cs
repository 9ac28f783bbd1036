/*
 * Draws a star as a faint glow under a bright layer and turns taps into OnCLick. A tap does not
 * light the star by itself: the listener decides and calls Select or Deselect, which both go
 * through Become. There IsShown changes at once, while light, sound and petals follow after the
 * delay. The waiting routine is kept in change, so that a later call can stop it.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>One of five stars. Each lights with a higher note than the one before; a held pointer taps every star it slides onto.</summary>
public sealed class RateUsStar(int index) : ZuvoBehaviour, IPointerDown, IPointerEnter
{
    private const float Seconds = 0.15f, DimAlpha = 0.1f, GlowAlpha = 0.3f;
    private const string Outline = "M32 7 L40 23 L57.5 25.6 L45 38 L48 55.8 L32 47.5 L16 55.8 L19 38 L6.5 25.6 L24 23 Z";

    public static readonly Thing Picture = Thing.Sunlit(static pen => pen
        .Line(Outline, 6, Theme.LemonDeep).Line(Outline, 2, Theme.Lemon).Flat(Outline, Theme.Lemon));

    private readonly GroupAlpha glow = new() { Alpha = DimAlpha }, light = new() { Alpha = 0 };
    private Routine? change;

    private readonly ParticleEmitter petals = new()
    {
        PlaysWhenEnabled = false, Lifetime = (0.35f, 0.55f), Speed = (220, 380), Drag = 3, Size = (10, 18), Angle = (0, 360),
        Spin = (-240, 240), Color = Theme.Bloom, Draw = Burst.PaintPetal,
    };

    public event Action<RateUsStar>? OnCLick;

    public int Index => index;

    public bool IsShown { get; private set; }

    /// <summary>
    /// Index 2 stands in the middle, 0 and 4 at -168 and 168.
    /// </summary>
    public ScreenObject Build() => new($"Star{index + 1}")
    {
        Place = (At.Center, (index - 2) * 84, 0, 80, 80),
        Components = [new Button(), this],
        Children =
        [
            new ScreenObject("Glow") { Fill = new(0), Components = [glow, new ThingGraphic { Thing = Picture, HasShadow = false }] },
            new ScreenObject("Lit") { Fill = new(0), Components = [light, new ThingGraphic { Thing = Picture }] },
            new ScreenObject("Petals") { Place = (At.Center, 0, 0, 80, 80), Components = [petals] },
        ],
    };

    public void Glow(float delay) => RunAfter(delay, () => glow.FadeTo(GlowAlpha, Seconds));

    public void Select(float delay) => Become(true, delay);

    public void Deselect(float delay) => Become(false, delay);

    public void OnPointerDown(PointerEvent e) => TapIfHeld();

    /// <summary>
    /// Also comes when the pointer merely passes over, hence the test for a held button.
    /// </summary>
    public void OnPointerEnter(PointerEvent e) => TapIfHeld();

    // The button is there for the keyboard.
    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => OnCLick?.Invoke(this);

    private void TapIfHeld()
    {
        if (ZuvoInput.GetMouseButton(0)) OnCLick?.Invoke(this);
    }

    private void Become(bool isLit, float delay)
    {
        // A repeated call neither replays the sound nor restarts the delay.
        if (IsShown == isLit) return;
        IsShown = isLit;
        // If the choice is reversed before the delay is over, the old change never starts.
        change?.Stop();
        change = RunAfter(delay, () =>
        {
            Tweens.Kill(light.SceneObject);
            // A punch cut short may leave the light at an odd size.
            light.Transform.LocalScale = Vector3.One;
            light.FadeTo(isLit ? 1 : 0, Seconds).Ease(isLit ? Ease.OutCubic : Ease.OutSine);
            // The pitch runs from 0.9 at index 0 to 0.9 + 0.05 * 4 = 1.1 at index 4.
            RateUsSounds.Play(isLit ? RateUsSounds.Lit : RateUsSounds.PutOut, pitch: 0.9f + (0.05f * index));
            // Going out has no bounce and no petals.
            if (!isLit) return;
            light.Transform.PunchScale(new Vector3(0.7f), Seconds);
            petals.Emit(10);
        });
    }
}
