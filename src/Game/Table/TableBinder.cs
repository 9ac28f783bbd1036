/*
 * Fills the project container with the services that outlast a single game. TableWing.Bind holds
 * the same list, so a change to one has to be weighed against the other.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>What the table needs beyond a single game.</summary>
public static class TableBinder
{
    public static void Bind(Container project)
    {
        project.Bind<GameTileAnimationSet>();
        project.Bind<SingleplayerGameData>();
        project.Bind<BoardResourceMap>();
        project.Bind<GameSceneSetup>().Eager();
        project.Bind<GameLauncher>();
        project.Bind<UserWinCountTracker>().Eager();
        project.Bind<TextureCache>();
        project.Bind<DiceViewProvider>().Eager();
        project.Bind<PipColorChangeForwarder>();
        // Three types lead to one player, whose path must be registered before it is resolved.
        project.Bind(typeof(InGameAudioPlayer), typeof(IInGameAudioPlayer), typeof(IDialog.IAudioPlayer))
            .ToResource("InGameAudioPlayer").Eager();
        project.BindInterfacesAndSelf<ActiveDiceResetter>();
    }
}
