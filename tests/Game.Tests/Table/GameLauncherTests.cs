/*
 * Checks what the launcher hands to a game. A launch fills the shared SingleplayerGameData with
 * the two players and opens the "Game" scene, whose container holds the GameLaunchSettings. The
 * tests start a launch, let frames pass so that the scene can change, and then read both.
 */
using Board;
using DataMainServer;

namespace Game.Tests;

public sealed class GameLauncherTests : LibraryTest
{
    private readonly Container project;
    private readonly SceneLoader scenes;
    private readonly GameLauncher launcher;

    public GameLauncherTests()
    {
        WidgetResources.Register();
        project = new Container(home: World.KeptRoot);
        scenes = new SceneLoader(World, project);
        // The scene has no objects, so only the launch itself is at work.
        scenes.Register("Game", static () => []);
        project.BindInstance(scenes);
        project.Bind<SceneTransition>();
        project.Bind<SettingsService>();
        project.Bind<SingleplayerGameData>();
        project.Bind<UserRepStorage>();
        project.Bind<AvatarData>();
        project.Bind<AvatarDataParser>();
        project.Bind<AvatarImageProvider>();
        launcher = project.Create<GameLauncher>();
    }

    private SingleplayerGameData Players => project.Resolve<SingleplayerGameData>();

    /// <summary>
    /// Runs a frame before it reads Current, because the scene isn't there yet when the launch
    /// method returns. The settings come from the scene's container, not from the project's.
    /// </summary>
    private GameLaunchSettings Opened()
    {
        Frames(1);
        return scenes.Current!.Container.Resolve<GameLaunchSettings>();
    }

    /// <summary>
    /// The player stays FORWARD with id 10 and the computer REVERSED with id 20; the chosen colour
    /// only changes which direction is white.
    /// </summary>
    [Theory]
    [InlineData(true, ControllerDirection.FORWARD)]
    [InlineData(false, ControllerDirection.REVERSED)]
    public void Against_the_computer_the_player_has_the_chosen_colour(bool hasWhite, ControllerDirection white)
    {
        project.Resolve<SettingsService>().CheckerColor = hasWhite;
        launcher.LaunchPlayerVsAI();
        Assert.Equal(
            new GameLaunchSettings(
                GameType.SINGLE_PLAYER, white, new(10, ControllerDirection.FORWARD, PlayerType.LOCAL), new(20, ControllerDirection.REVERSED, PlayerType.AI)),
            Opened());
        Assert.Equal(("You", "Computer", 10, 20), (Players.ForwardPlayer!.Name, Players.BackPlayer!.Name, Players.ForwardControllerId, Players.BackControllerId));
        // The computer has no account, so its avatar data is made up at launch and must still be
        // readable by the parser.
        Assert.NotNull(project.Resolve<AvatarDataParser>().ParseAvatar(Players.BackPlayer.AvatarData));
    }

    [Fact]
    public void Who_has_an_account_plays_as_himself()
    {
        var ada = new UserRep { UserId = "1", Name = "Ada" };
        project.Resolve<UserRepStorage>().SetUserRepData(ada);
        launcher.LaunchPlayerVsAI();
        Assert.Same(ada, Players.ForwardPlayer);
    }

    [Fact]
    public void Two_can_share_the_device()
    {
        launcher.LaunchPlayerVsPlayer();
        Assert.True(Opened().HasOnlyLocalPlayers());
        Assert.Equal(("Player 1", "Player 2"), (Players.ForwardPlayer!.Name, Players.BackPlayer!.Name));
    }

    [Fact]
    public void The_two_at_a_table_have_different_faces()
    {
        var parser = project.Resolve<AvatarDataParser>();
        // Faces are drawn anew at each launch, so one try could pass by luck; a hundred make a
        // clash likely to show.
        for (int i = 0; i < 100; i++)
        {
            launcher.LaunchPlayerVsPlayer();
            // Lets the change of scene finish, since a launch during a change is ignored.
            Frames(20);
            Assert.NotEqual(parser.ParseAvatar(Players.ForwardPlayer!.AvatarData)!.FaceSprite.Hair, parser.ParseAvatar(Players.BackPlayer!.AvatarData)!.FaceSprite.Hair);
        }
    }

    /// <summary>
    /// One flag sets the type of both sides: random players or thinking ones, never a mixture.
    /// </summary>
    [Theory]
    [InlineData(true, PlayerType.RANDOM_AI)]
    [InlineData(false, PlayerType.AI)]
    public void The_computer_can_play_against_itself(bool randomAI, PlayerType type)
    {
        launcher.LaunchAIVsAI(randomAI);
        var settings = Opened();
        Assert.Equal((type, type), (settings.Player1.PlayerType, settings.Player2.PlayerType));
    }

    [Fact]
    public void The_next_game_replaces_the_present_one_once_the_screen_is_covered()
    {
        launcher.LaunchAIVsAI(randomAI: true);
        Opened();
        var first = scenes.Current;
        launcher.LaunchPlayerVsAI();
        // Whoever taps twice gets one game.
        launcher.LaunchPlayerVsPlayer();
        // After one short step the screen isn't covered yet, so the old scene must still be the
        // current one.
        Frames(1, 0.01);
        Assert.Same(first, scenes.Current);
        Frames(20);
        Assert.NotSame(first, scenes.Current);
        // The name "You" and an AI opponent belong to the first tap. Had the second one got
        // through, even only into the shared player data, the name would be "Player 1".
        Assert.Equal(("You", PlayerType.AI), (Players.ForwardPlayer!.Name, Opened().Player2.PlayerType));
    }
}
