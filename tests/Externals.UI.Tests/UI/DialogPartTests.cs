/*
 * Checks how the parts of a dialog appear in turn and how a list of items is spread over pages.
 * The first test steps time with Wait and reads the parts' scales between the steps; the second
 * fills its pages in one call and counts the children. Put, Wait and Screen come from the base
 * class.
 */
using System.Numerics;

namespace Externals.UI.Tests;

public sealed class DialogPartTests : WidgetTest
{
    [Fact]
    public void Parts_pop_in_one_after_the_other_and_shrink_away_together()
    {
        var parts = Enumerable.Range(0, 3).Select(i => Put(new ScreenObject($"Part {i}")).Transform).ToArray();
        var pop = new AudioClip("pop", new float[2400], 1, 48_000);
        var flow = Put(new DialogFlowAnimator { TransformFades = [new(parts[0], 0), new(parts[1], 0.3f), new(parts[2], 0.3f)], SoundFadePop = pop });
        flow.ShowPredefined();
        Assert.All(parts, part => Assert.Equal(Vector3.Zero, part.LocalScale));
        // The first part has had its 0.3 seconds and stands at full size, while the second, whose
        // delay is 0.3, has not begun to grow.
        Wait(0.3);
        Assert.Equal((1f, 0f), (parts[0].LocalScale.X, parts[1].LocalScale.X));
        Wait(0.35);
        Assert.All(parts, part => Assert.Equal(Vector3.One, part.LocalScale));

        flow.HidePredefined();
        Wait(0.1);
        Assert.All(parts, part => Assert.InRange(part.LocalScale.X, 0.01f, 1.2f));
        // An instant hide cuts in on the running one. The wait after it shows that no leftover
        // animation writes to the scales later.
        flow.HidePredefined(instant: true);
        Assert.All(parts, part => Assert.Equal(Vector3.Zero, part.LocalScale));
        Wait(0.3);
        Assert.All(parts, part => Assert.Equal(Vector3.Zero, part.LocalScale));
    }

    [Fact]
    public void Items_fill_as_many_pages_as_they_need()
    {
        var (pages, toggles) = (Put(new ScreenObject("Pages")), Put(new ScreenObject("Toggles")));
        var filler = new DynamicPageFiller
        {
            PagesRoot = pages.Transform, PageTemplate = Named("Page"), PageTogglesRoot = toggles.Transform, PageToggleTemplate = Named("Toggle"),
        };
        new Container(home: Screen.Root).Inject(filler);
        int filled = 0;
        filler.SpawnItems([.. Enumerable.Range(0, 9).Select(_ => new DynamicPageFiller.TemplateWithInitialization(Named("Item"), _ => filled++))]);
        Assert.Equal([4, 4, 1], pages.Children.Select(page => page.Children.Count()));
        Assert.Equal((9, 2), (filled, toggles.Children.Count()));
        Assert.Equal(pages.Children.Last(), filler.ItemsAndPages[^1].Page);

        static Template Named(string name) => new Template<Button>(() => new ScreenObject(name) { Components = [new Button()] });
    }
}
