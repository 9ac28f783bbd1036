/*
 * Makes templates for flights of a single picture that ends in a burst of petals. Of wires the
 * picture, its alpha, the petals and the sounds into an ImageBasedEarning and puts them on a
 * flight screen from EarningAnimations.Sky.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The flights of single pictures.</summary>
public static class PictureFlightLook
{
    private const float Size = 84;

    public static Template<ImageBasedEarning> Of(Thing thing, bool fast = false) => new(() =>
    {
        var (group, image) = (new GroupAlpha(), new Image { Picture = thing.ToPicture(), PreservesAspect = true });
        // All 16 petals start at once and live 0.55 seconds at most, so they are gone within the
        // duration of 0.6.
        var petals = new ParticleEmitter
        {
            Duration = 0.6f, Bursts = [new(0, 16)], Lifetime = (0.35f, 0.55f), Speed = (140, 320), Drag = 3, Size = (12, 22),
            Angle = (0, 360), Spin = (-240, 240), Color = Theme.Lemon, Draw = Burst.PaintPetal,
        };
        var flight = new ImageBasedEarning
        {
            CanvasGroup = group, Image = image, HitParticleSystem = petals, Fast = fast, FadeInClip = GameSounds.Named("RewardRises"),
            FadeInGlitterClip = GameSounds.Named("RewardGlitters"), FadeOutClip = GameSounds.Named("RewardLands"),
        };
        // The alpha sits on the picture alone, so fading it leaves the petals visible. The burst
        // is a sibling that starts inactive.
        return EarningAnimations.Sky("PictureFlight", flight,
            new ScreenObject("Picture") { Place = (At.Center, 0, 0, Size, Size), Components = [group, image] },
            new ScreenObject("Burst") { Active = false, Place = (At.Center, 0, 0, 1, 1), Components = [petals] });
    });
}
