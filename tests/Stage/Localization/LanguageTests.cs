using Engine;
using Zuvo.Localization;

namespace Tests.Stage;

public sealed class LanguageTests
{
    [Fact]
    public void What_is_shown_follows_a_change_of_language()
    {
        using var stage = new Stage(Start);
        stage.RunUntil(() => stage.See("Coming soon") is not null, "note");
        Assert.False(stage.World.Input.ReadsFromRight);

        Stage.Speak("ar");
        stage.Run(1);
        Assert.All(["طاولة الزهر", "قريبا", "مغادرة"], text => Assert.NotNull(stage.See(text)));
        Assert.True(stage.World.Input.ReadsFromRight);

        Stage.Speak("ru");
        stage.Run(1);
        Assert.All(["Нарды", "Скоро", "Выйти"], text => Assert.NotNull(stage.See(text)));
        Assert.False(stage.World.Input.ReadsFromRight);
        int painted = stage.PaintCount;
        stage.Run(1);
        Assert.Equal(painted, stage.PaintCount);
        Assert.Empty(stage.Errors);
    }

    private static void Start(World world)
    {
        var services = new Container(home: world.Root);
        services.BindInstance(world);
        services.BindInterfacesAndSelf<ReadingDirection>();
        services.Start();
        string[] keys = [LocKey.BACKGAMMON_MIRVENS_HEADER, LocKey.COMING_SOON, LocKey.LEAVE_BUTTON];
        new ScreenObject("Screen")
        {
            Components = [new ScreenCanvas()],
            Children =
            [
                .. keys.Select((key, row) => new ScreenObject(key)
                {
                    Box = (0, 100 * row, 600, 60), Components = [new Label(), new LocalizedText { TranslationKey = key }],
                }),
            ],
        }.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
    }
}
