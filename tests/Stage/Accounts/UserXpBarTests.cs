using Engine;
using Externals;
using Game;

namespace Tests.Stage;

public sealed class UserXpBarTests
{
    [Fact]
    public void A_paused_bar_keeps_its_values_then_runs_full_and_begins_again()
    {
        using var stage = new OnlineStage();
        var (slider, level, percent, tooltip) = (new ProgressBar(), new Label(), new Label(), new DisplayTooltipUponTouch());
        var bar = new UserXpBar { ExpSlider = slider, LevelText = level, PercentageProgressText = percent };
        var experience = stage.Get<UserExpRepresentation>();
        experience.SetInitialValues(4, 2, 3);
        stage.Show(new ScreenObject { Components = [slider, tooltip, bar] });
        bar.IsPaused = true;
        experience.SetInitialValues(5, 20, 150);
        AssertAfter(0.6, "4", "66%", 2 / 3f);
        Assert.Equal("Level 5\nExperience: 20 of 150", tooltip.Text);

        bar.IsPaused = false;
        AssertAfter(0.56, "4", "100%", 1);
        AssertAfter(0.7, "5", "13%", 20 / 150f);
        // The highest level needs nothing.
        experience.SetInitialValues(5, 0, 0);
        AssertAfter(0.6, "5", "100%", 1);

        void AssertAfter(double seconds, string shownLevel, string shownPercent, float share)
        {
            stage.Run(seconds);
            Assert.Equal((shownLevel, shownPercent), (level.Text, percent.Text));
            Assert.Equal(share, slider.FillAmount, 0.001f);
        }
    }
}
