/*
 * Follows the background music from the first screen through the menu, a page and a game back to
 * the menu. Clips are compared by reference, so the same clip must play on until the game, and a
 * different one after it.
 */
using Engine;
using Externals;
using Game;

namespace Tests.Stage.Menu;

public sealed class MusicJourneyTests
{
    [Fact]
    public void Music_goes_with_the_player_from_the_first_screen_on_and_is_another_after_a_game()
    {
        using var stage = new OnlineStage(level: 20);
        stage.RestartGame();
        stage.RunUntil(() => Current is not null, "music on the first screen");
        var first = Current;
        stage.RunUntilMenu();
        stage.Run(3);
        Assert.Same(first, Current);

        // Opening a page changes only the mixer's snapshot, not the clip; closing it brings back
        // the default one.
        var mixer = stage.Get<GameAudioMixerGroupsData>().MusicMixer;
        stage.Tap("Quests");
        Assert.Equal(1, stage.Get<DialogManager>().CreatedDialogCount);
        Assert.Equal(GameAudioMixerGroupsData.PageMusic, mixer.Current!.Name);
        stage.Press(Key.Escape);
        stage.Settle();
        Assert.Equal((GameAudioMixerGroupsData.Default, first), (mixer.Current!.Name, Current));

        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        stage.RunUntil(() => stage.Scene == "Game", "table");
        // Waiting for silence proves that the first clip really ended at the table.
        stage.RunUntil(() => Current is null, "silence");
        stage.Press(Key.Escape);
        stage.Settle();
        stage.Tap("Resign");
        stage.RunUntilMenu();
        Assert.NotNull(Current);
        Assert.NotSame(first, Current);
        Assert.Empty(stage.Errors);
    }

    private static AudioClip? Current => MusicManager.Instance!.GetCurrentClip();
}
