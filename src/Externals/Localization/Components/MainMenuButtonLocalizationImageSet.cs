/*
 * Holds the menu pictures of one language and hands out the one that goes with a type.
 * MainMenuButtonLocalization loads a set by its language's name and asks GetSprite for the picture
 * to show. A new kind of picture needs a property here, a value in the enum and a case that joins
 * the two.
 */
using Engine;

namespace Zuvo.Localization;

/// <summary>The menu's pictures with words in one language.</summary>
public sealed class MainMenuButtonLocalizationImageSet
{
    public Picture? Leaderboards { get; init; }
    public Picture? LoginWithFacebook { get; init; }
    public Picture? Opponents { get; init; }
    public Picture? Store { get; init; }
    public Picture? Trophies { get; init; }
    public Picture? Tutorial { get; init; }
    public Picture? WatchAd { get; init; }
    public Picture? WriteUs { get; init; }
    public Picture? BestValue { get; init; }
    public Picture? MostPopular { get; init; }
    public Picture? StarterPack { get; init; }
    public Picture? TimeLimit { get; init; }

    /// <summary>
    /// The answer is null when the set lacks that picture. The caller writes this null into the
    /// image as it is, since it turns to the English set only when a whole set won't load.
    /// </summary>
    public Picture? GetSprite(MainMenuButtonLocalizationImageType type)
    {
        switch (type)
        {
            case MainMenuButtonLocalizationImageType.LEADERBOARDS: return Leaderboards;
            case MainMenuButtonLocalizationImageType.LOGINWITHFACEBOOK: return LoginWithFacebook;
            case MainMenuButtonLocalizationImageType.OPPONENTS: return Opponents;
            case MainMenuButtonLocalizationImageType.STORE: return Store;
            case MainMenuButtonLocalizationImageType.TROPHIES: return Trophies;
            case MainMenuButtonLocalizationImageType.TUTORIAL: return Tutorial;
            case MainMenuButtonLocalizationImageType.WATCHAD: return WatchAd;
            case MainMenuButtonLocalizationImageType.WRITEUS: return WriteUs;
            case MainMenuButtonLocalizationImageType.BESTVALUE: return BestValue;
            case MainMenuButtonLocalizationImageType.MOSTPOPULAR: return MostPopular;
            case MainMenuButtonLocalizationImageType.STARTERPACK: return StarterPack;
            case MainMenuButtonLocalizationImageType.TIMELIMIT: return TimeLimit;
            default:
                // A value without a case, such as 12, ends here: it is logged and gets the store's
                // picture, which may be null too.
                EngineLog.Error($"Unknown image type: {type}");
                return Store;
        }
    }
}
