/*
 * Numbers the menu's pictures from 0 to 11; GetSprite answers a value it has no case for with
 * Store.
 */
namespace Zuvo.Localization;

/// <summary>Which picture of a <see cref="MainMenuButtonLocalizationImageSet"/>.</summary>
public enum MainMenuButtonLocalizationImageType
{
    LEADERBOARDS = 0,
    LOGINWITHFACEBOOK = 1,
    OPPONENTS = 2,
    STORE = 3,
    TROPHIES = 4,
    TUTORIAL = 5,
    WATCHAD = 6,
    WRITEUS = 7,
    BESTVALUE = 8,
    MOSTPOPULAR = 9,
    STARTERPACK = 10,
    TIMELIMIT = 11,
}
