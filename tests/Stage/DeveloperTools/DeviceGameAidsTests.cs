/*
 * Plays a prepared board and tries the debug keys on a signed-in OnlineStage, a whole game driven
 * by simulated time. Both tests launch through GameLauncher and read the running table through
 * GameTable. The first also needs a TablePlayer to act for the user until the game is over.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class DeviceGameAidsTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_preset_favours_the_player_in_either_colour_and_is_played_to_its_end(bool playsWhite)
    {
        using var stage = new OnlineStage();
        stage.Get<SettingsService>().CheckerColor = playsWhite;
        stage.Get<DebugConsoleProjectOptions>().DeviceGameBoard = DebugConsoleProjectOptions.BoardPresets.BearOffPlayer;
        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        var table = new GameTable(stage);
        // Counted before anyone acts, so the ten come from the preset and not from play.
        Assert.Equal(10, table.Resolve<BoardHomesAndBars>().ForwardHome.Count);

        var player = new TablePlayer(stage);
        stage.RunUntil(() => player.Act() == GameController.State.DONE, "end of the game", 120);
        Assert.Equal(table.Player.ControllerId, table.Game.WinnerControllerId);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Only_in_a_debug_build_keys_dim_the_table_and_set_it_anew()
    {
        using var stage = new OnlineStage();
        stage.Get<GameLauncher>().LaunchPlayerVsPlayer();
        var table = new GameTable(stage);
        var dimming = table.Resolve<GameLoseAnimController>().FadeOutImage.SceneObject;
        // The same two chords are pressed with the debug flag off first, and must leave the game
        // and its dimming as they were.
        stage.Chord(Key.Control, Key.Q);
        stage.Chord(Key.R);
        stage.Settle();
        Assert.Equal((true, false), (table.Game.Exists(), dimming.Active));

        BuildFlags.IsDebugBuild = true;
        try
        {
            stage.Chord(Key.Control, Key.Q);
            Assert.True(dimming.Active);
            stage.Chord(Key.R);
        }
        finally
        {
            // The flag is static and outlives the stage, so it has to be reset even when an
            // assertion above throws.
            BuildFlags.IsDebugBuild = false;
        }
        stage.RunUntil(() => !table.Game.Exists(), "another table");
        Assert.True(new GameTable(stage).Resolve<GameLaunchSettings>().HasOnlyLocalPlayers());
    }
}
