/*
 * Checks when widgets make a click sound, by counting the sources that are playing in the world.
 * Sounds need time to fade out, so a test waits 0.3 seconds before it counts anew; without that,
 * earlier clicks are still included.
 */
namespace Externals.UI.Tests;

public sealed class ClickSoundTests : WidgetTest
{
    /// <summary>How many clicks can be heard: each has a pitch, and so a source, of its own.</summary>
    private int Clicks => Screen.Test.World.FindAll<AudioSource>().Count(source => source.IsPlaying);

    [Fact]
    public void Buttons_click_once_however_often_the_sound_was_added()
    {
        var button = Put(new GlazedButton { Text = "Play" });
        // Putting the button on the screen has added the sound already; a second call must not
        // double it.
        button.GetComponent<PlayButtonSoundOnClick>()!.EnsureSoundAdded();
        button.Click();
        Assert.Equal(1, Clicks);
        Wait(0.3);
        Assert.Equal(0, Clicks);
        button.GetComponent<PlayButtonSoundOnClick>()!.Enabled = false;
        button.Click();
        Assert.Equal(0, Clicks);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Styled_buttons_click_if_they_shall(bool playsSound, int clicks)
    {
        var button = Put(new StylizableButton { Look = StylizableButton.Style.Positive, PlaySoundOnClick = playsSound });
        button.SceneObject.GetComponentInChildren<GlazedButton>()!.Click();
        Assert.Equal(clicks, Clicks);
    }

    [Fact]
    public void Switches_click_both_ways_and_choices_only_when_chosen()
    {
        var alone = Put(new Switch());
        alone.Click();
        alone.Click();
        // Both clicks are still sounding, as no time has passed between them.
        Assert.Equal(2, Clicks);
        Wait(0.3);

        var group = Put(new ToggleGroup());
        var (first, second) = (Put(new CheckBox { Group = group, IsOn = true }), Put(new CheckBox { Group = group }));
        second.Click();
        // The group switches the first box off, and that change makes no sound of its own.
        Assert.Equal((false, 1), (first.IsOn, Clicks));
    }

    [Fact]
    public void Some_screens_want_no_clicks()
    {
        // The component works on buttons below it, so the button is put in as a child.
        var screen = Put(new ScreenObject("Quiet") { Components = [new DontAddUISoundsToChildren()] });
        var button = new GlazedButton();
        Put(new ScreenObject("Button") { Components = [button] }, screen.Transform);
        button.Click();
        Assert.Equal(0, Clicks);
    }
}
