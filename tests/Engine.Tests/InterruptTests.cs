namespace Engine.Tests;

/// <summary>What others have just changed takes no press that was meant for what stood there before; everything else takes each.</summary>
public sealed class InterruptTests : IDisposable
{
    private readonly List<string> pressed = [];
    private readonly TestScreen screen;

    public InterruptTests() => screen = new TestScreen(
        Thing("Ground", (0, 0, 1280, 720)), Thing("Play", (300, 100, 100, 50)),
        new ScreenObject("List") { Box = (100, 100, 100, 200), Children = [Thing("Row", (0, 0, 100, 50))] });

    public void Dispose() => screen.Dispose();

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_part_that_others_have_just_changed_takes_no_press(bool byKeyboard)
    {
        screen.Input.Interrupt(screen.Root.Find("List")!);
        Press();
        screen.Click(350, 125);
        Assert.Equal(["Play"], pressed);
        screen.Wait(0.8);
        Press();
        Assert.Equal(["Play", "Row"], pressed);

        void Press()
        {
            if (!byKeyboard)
            {
                screen.Click(150, 125);
                return;
            }
            screen.Input.Select(screen.Root.Find("List/Row"));
            screen.Hit(Key.Enter);
        }
    }

    [Fact]
    public void What_the_player_has_changed_himself_takes_his_next_press_however_quick_he_is()
    {
        var list = screen.Root.Find("List")!;
        list.Find("Row")!.GetComponent<Button>()!.Clicked += () => list.Active = false;
        screen.Input.Interrupt(list);
        screen.Wait(0.8);
        screen.Click(150, 125);
        screen.Click(150, 125);
        screen.Click(350, 125);
        screen.Click(350, 125);
        Assert.Equal(["Row", "Ground", "Play", "Play"], pressed);
    }

    private ScreenObject Thing(string name, (float, float, float, float) box)
    {
        var button = new Button();
        button.Clicked += () => pressed.Add(name);
        return new ScreenObject(name) { Box = box, Components = [TestScreen.Face(), button] };
    }
}
