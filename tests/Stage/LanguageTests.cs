/*
 * Starts the whole game, switches it to Arabic and then to Russian, and checks that the texts on
 * show and the reading direction follow without a restart.
 */
using Game;

namespace Tests.Stage;

public sealed class LanguageTests
{
    [Fact]
    public void What_is_shown_follows_a_change_of_language()
    {
        using var stage = new Stage(GameProgram.Start);
        stage.RunUntil(() => stage.See("Coming soon") is not null, "note");
        Assert.False(stage.World.Input.ReadsFromRight);

        Stage.Speak("ar");
        stage.Run(1);
        stage.Save("terrace-arabic");
        // As in the sample, but without the mark above a letter.
        Assert.All(["طاولة الزهر", "قريبا", "خروج"], text => Assert.NotNull(stage.See(text)));
        Assert.True(stage.World.Input.ReadsFromRight);

        Stage.Speak("ru");
        stage.Run(1);
        Assert.All(["Нарды", "Скоро", "Выйти"], text => Assert.NotNull(stage.See(text)));
        Assert.False(stage.World.Input.ReadsFromRight);
        // With the language at rest, a further run must paint nothing; a growing count would mean
        // that something keeps redrawing itself.
        int painted = stage.PaintCount;
        stage.Run(1);
        Assert.Equal(painted, stage.PaintCount);
        Assert.Empty(stage.Errors);
    }
}
