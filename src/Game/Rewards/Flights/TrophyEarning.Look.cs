using Engine;

namespace Game;

public sealed partial class TrophyEarning
{
    public static readonly Template<TrophyEarning> Template = new(Build);

    private static ScreenObject Build()
    {
        var (group, trophy) = (new GroupAlpha(), new TrophyRenderUI());
        var flight = new TrophyEarning
        {
            TrophyImageGroup = group, TrophyRenderUI = trophy,
            FadeInClip = GameSounds.Named("RewardRises"), FadeOutClip = GameSounds.Named("RewardLands"),
        };
        return EarningAnimations.Sky("TrophyFlight", flight, new ScreenObject("Flying")
        {
            Place = (At.Center, 0, 0, 148, 148), Components = [group, new SunGraphic()],
            Children = [new ScreenObject("Trophy") { Place = (At.Center, 0, 0, 108, 108), Components = [trophy] }],
        });
    }
}
