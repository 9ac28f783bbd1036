using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>A face at one end of the stars. It comes to life when its end is chosen.</summary>
public sealed class RateUsFace(bool isHappy) : ZuvoBehaviour
{
    /// <summary>Who slides to and fro doesn't hear it over and over.</summary>
    private const float SoundPauseSeconds = 2;

    private static readonly Thing
        Content = Face("M23 41 C28 45 36 45 41 41"), Glad = Face("M19 37 C23 52 41 52 45 37 Z"),
        Doubtful = Face("M23 44 C28 41 36 41 41 44"), Sorry = Face("M21 47 C26 37 38 37 43 47");

    private readonly ThingGraphic picture = new() { Thing = isHappy ? Content : Doubtful };
    private double lastSoundTime = double.MinValue;

    public Button Button { get; } = new();

    public bool IsMoved { get; private set; }

    public ScreenObject Build() => new(isHappy ? "HappyFace" : "SadFace")
    {
        Place = (isHappy ? At.Right : At.Left, 0, 0, 56, 56), Components = [picture, Button, this],
    };

    /// <param name="isChosen">Its end of the stars.</param>
    /// <param name="delay">Until the stars have come to rest.</param>
    public void Follow(bool isChosen, float delay)
    {
        IsMoved = isChosen;
        picture.Thing = isHappy ? (isChosen ? Glad : Content) : (isChosen ? Sorry : Doubtful);
        if (isChosen) RunAfter(delay, Speak);
    }

    private static Thing Face(string mouth) => Thing.Sunlit(pen => pen
        .Disc(32, 32, 28, Theme.Lemon).Dots(3.2f, Theme.Ink, 23, 26, 41, 26).Line(mouth, 3.4f, Theme.Ink));

    private void Speak()
    {
        if (!IsMoved || World.Time.Now - lastSoundTime < SoundPauseSeconds) return;
        lastSoundTime = World.Time.Now;
        Transform.PunchScale(new Vector3(0.3f), 0.3f);
        RateUsSounds.Play(isHappy ? RateUsSounds.Happy : RateUsSounds.Sad);
    }
}
