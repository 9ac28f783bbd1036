/*
 * Draws a clickable face with a calm and a moved picture and gives it a voice. Feel swaps the
 * picture at once but delays the voice, and Speak then checks the state again, so a face that has
 * calmed down meanwhile keeps silent. Happy and Sad make the two kinds, each with its own drawings
 * and sound.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>A face at one end of the stars. It shows its feelings, aloud, when the star beside it is chosen.</summary>
public sealed class RateUsFace : ZuvoBehaviour
{
    private const float SoundMinDelay = 2;

    private readonly Thing calm, moved;
    private readonly string voice;
    private readonly ThingGraphic picture;
    private readonly Button button = new();
    /// <summary>
    /// So far back that the first sound is not held off.
    /// </summary>
    private double lastSoundTime = double.MinValue;

    private RateUsFace(Thing calm, Thing moved, string voice) =>
        (this.calm, this.moved, this.voice, picture) = (calm, moved, voice, new ThingGraphic { Thing = calm });

    public event Action Clicked { add => button.Clicked += value; remove => button.Clicked -= value; }

    /// <summary>
    /// Read from the picture, so no separate flag can disagree with what is shown.
    /// </summary>
    public bool IsMoved => picture.Thing == moved;

    public static RateUsFace Happy() => new(
        Head(Theme.Lemon, static pen => pen.Dots(3, Theme.Ink, 22, 27, 42, 27).Line("M21 39 Q32 49 43 39", 3, Theme.Ink)),
        Head(Theme.Lemon, static pen => pen
            .Line("M17 27 Q22 19 27 27 M37 27 Q42 19 47 27", 3, Theme.Ink).Dots(4, Theme.Terracotta.Tint(0.4f), 12, 34, 52, 34)
            .Flat("M18 35 H46 C45 56 19 56 18 35 Z", Theme.Ink).Oval(32, 46.5f, 6.5f, 3.5f, Theme.Bloom)),
        RateUsSounds.Happy);

    public static RateUsFace Sad() => new(
        Head(Theme.Sea.Tint(0.5f), static pen => pen.Dots(3, Theme.Ink, 22, 27, 42, 27).Line("M23 45 Q32 39 41 45", 3, Theme.Ink)),
        Head(Theme.Sea.Tint(0.5f), static pen => pen
            .Dots(3, Theme.Ink, 22, 29, 42, 29).Line("M16 23 L26 19 M48 23 L38 19 M22 48 Q32 36 42 48", 3, Theme.Ink)
            .Flat("M47 32 C55 43 49 45 47 45 C45 45 39 43 47 32 Z", SKColors.White)),
        RateUsSounds.Sad);

    public ScreenObject Build(string name, float x) =>
        new(name) { Place = (At.Center, x, 0, 64, 64), Components = [picture, button, this] };

    public void Feel(bool isMoved, float soundDelay)
    {
        picture.Thing = isMoved ? moved : calm;
        // Ends a scaling still under way, which would otherwise pull against the new one.
        Tweens.Kill(Transform);
        Transform.ScaleTo(isMoved ? 1.25f : 1, 0.25f).Ease(Ease.OutBack);
        if (isMoved) RunAfter(soundDelay, Speak);
    }

    /// <summary>
    /// The disc is drawn first, so that the features lie on top of it.
    /// </summary>
    private static Thing Head(SKColor color, Action<ThingPen> features) => Thing.Sunlit(pen => features(pen.Disc(32, 32, 28, color)));

    private void Speak()
    {
        // Quick changes of mind can leave two calls waiting. Both may find the face moved, and the
        // second is dropped if it comes within 2 seconds of the first.
        if (!IsMoved || World.Time.Realtime - lastSoundTime < SoundMinDelay) return;
        lastSoundTime = World.Time.Realtime;
        RateUsSounds.Play(voice);
    }
}
