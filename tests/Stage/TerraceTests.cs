using Engine;
using Game;

namespace Tests.Stage;

public sealed class TerraceTests
{
    [Fact]
    public async Task The_game_opens_on_the_terrace_and_ends_when_the_player_leaves()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.Start);
        stage.RunUntil(() => stage.See("Leave") is not null, "button to leave");
        stage.Save("terrace");
        Assert.False(stage.World.QuitRequested);
        stage.Tap("Leave");
        Assert.True(stage.World.QuitRequested);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void The_game_can_be_started_again_in_the_same_process()
    {
        for (int i = 0; i < 2; i++)
        {
            using var stage = new Stage(GameProgram.Start);
            stage.RunUntil(() => stage.See("Leave") is not null, "button to leave");
            Assert.Empty(stage.Errors);
        }
    }

    [Fact]
    public async Task What_is_rehearsed_after_the_start_is_never_seen()
    {
        await Materials.Prepare();
        using var stage = new Stage(GameProgram.Start);
        var seen = new List<byte[]>();
        for (int i = 0; i < 60; i++)
        {
            using var picture = stage.Capture();
            seen.Add(picture.Bytes);
            stage.Frames(1);
        }
        Assert.All(seen, picture => Assert.True(picture.AsSpan().SequenceEqual(seen[^1])));
        Assert.Null(stage.World.Find<Rehearsal>(includeInactive: true));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Frames_keep_coming_while_the_player_holds_on_and_rest_soon_after()
    {
        using var stage = new Stage(GameProgram.Start);
        Assert.False(stage.World.Display.KeepsAwake);
        stage.World.Input.Post(InputEvent.Pressed(new(20, 20)));
        stage.Run(2);
        Assert.True(stage.World.Display.KeepsAwake);
        stage.World.Input.Post(InputEvent.Released(new(20, 20)));
        stage.Run(1);
        Assert.False(stage.World.Display.KeepsAwake);
    }
}
