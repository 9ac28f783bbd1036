using Engine;
using Externals;

namespace Game;

/// <summary>An offer as it is seen and heard: the cube in a ring of time, and a sentence.</summary>
public sealed class DoublingOfferView : Component
{
    public required Label DoubleValueText { get; init; }

    public required RectTransform Cube { get; init; }

    public required ClockRing TimeoutSlider { get; init; }

    /// <summary>What is left of the ring, as a number.</summary>
    public required Label Seconds { get; init; }

    /// <summary>The question, which the answer takes the place of.</summary>
    public required Label Title { get; init; }

    public required Label Sentence { get; init; }

    /// <summary>Round the cube of an offer that was taken; switched off until then.</summary>
    public required SceneObject ParticleObject { get; init; }

    public void ShowOffer(int doubleValue, string sentence)
    {
        (DoubleValueText.Text, Sentence.Text) = ($"X{doubleValue}", sentence);
        GameSounds.Named("DoublingOffered").Play();
        Cube.PunchTurn(new(0, 0, 14), 0.7f, swings: 5, elasticity: 0.6f).Delay(0.15f);
    }

    public void CountDown(float from, float seconds)
    {
        Tweens.Kill(TimeoutSlider);
        Tweens.Value(1f, 0f, seconds, left =>
        {
            TimeoutSlider.FillAmount = left * from;
            string whole = ((int)MathF.Ceiling(left * seconds)).ToString();
            if (Seconds.Text != whole) Seconds.Text = whole;
            Seconds.SceneObject.Active = true;
        }).Ease(Ease.Linear).For(TimeoutSlider);
    }

    /// <summary>Shows a full clock without seconds.</summary>
    public void HoldClock()
    {
        Tweens.Kill(TimeoutSlider);
        (TimeoutSlider.FillAmount, Seconds.SceneObject.Active) = (1, false);
    }

    public void ShowAnswer(string sentence, bool accepted)
    {
        Tweens.Kill(TimeoutSlider);
        TimeoutSlider.FadeTo(0, Theme.Release);
        Title.SceneObject.Active = Seconds.SceneObject.Active = false;
        (Sentence.Text, Sentence.Style) = (sentence, Theme.Round(24));
        ParticleObject.Active = accepted;
        GameSounds.Named(accepted ? "DoubleAccepted" : "DoubleRejected").Play();
        Cube.ScaleTo(accepted ? 1.2f : 0.8f, 0.3f).Ease(Ease.OutBack);
    }
}
