/*
 * Registers the services behind the player's club, its chat and its clash in the project's
 * container, and the in-game notifications in the container of a scene.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The player's club, for the whole program.</summary>
public static class ClubsBinder
{
    public static void Bind(Container project)
    {
        project.BindInterfacesAndSelf<ClubInfoRepresentation>().Eager();
        project.Bind<ClubConversationMessagesCache>().Eager();
        project.Bind<ClubChatInvalidator>();
        project.Bind<LastReadClubMessage>();
        project.BindInterfacesAndSelf<FirstClubJoinRewardDisplayer>().Eager();
        project.Bind<ClubClashGeneralFeatureInfoRepStorage>();
        project.BindInterfacesAndSelf<ClubClashMediumInfoRepStorage>().Eager();
        project.BindInterfaces<ClubClashAnalyticReporter>().Eager();
        project.Bind<ClubClashOnStartSeqOpener>();
        // The music comes from a template that builds an object around the clip. The clip is
        // loaded by path, so ClashPageMusic.Path has to be registered before the template is
        // built.
        project.Bind<ClubClashMusic>().ToTemplate(new Template<ClubClashMusic>(static () => new SceneObject(nameof(ClubClashMusic))
        {
            Components = [new ClubClashMusic { Music = Resources.Load<AudioClip>(ClashPageMusic.Path) }],
        }));
    }

    /// <summary>For the menu and the table.</summary>
    public static void BindScene(Container scene) => scene.BindInterfaces<ClubInGameNotifications>().Eager();
}
