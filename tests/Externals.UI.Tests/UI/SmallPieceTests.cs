/*
 * Tests for small independent helpers and widgets: typo scores, time conversion, return from the
 * background, staged sliders, button groups, one-shot animations, floating texts, credits and
 * fetched pictures. Widgets are put on the test screen and driven by simulated frames and clicks,
 * and what they show or report is compared. Where a component gets services from a Container, the
 * bindings come first, then the injection, then Put. Two tests change state shared by the whole
 * process, the time zone and the URL opener, and restore it in a finally block.
 */
using System.Numerics;
using SkiaSharp;

namespace Externals.UI.Tests;

public sealed class SmallPieceTests : WidgetTest
{
    /// <summary>
    /// The score is 1 minus the number of changed letters divided by the longer length. "flaw"
    /// needs 2 changes in 4 letters, giving 0.5. Two swapped letters count as 2 changes, so
    /// "gmial.com" gets 1 - 2 / 9 = 0.778. Upper and lower case are different letters.
    /// </summary>
    [Theory]
    [InlineData("flaw", "lawn", 0.5)]
    [InlineData("gmail.comm", "gmail.com", 0.9)]
    [InlineData("gmial.com", "gmail.com", 0.778)]
    [InlineData("a", "a", 1)]
    [InlineData("A", "a", 0)]
    [InlineData("", "a", 0)]
    public void Words_are_alike_by_the_letters_that_must_change(string typed, string expected, double score) =>
        Assert.Equal(score, TypoScorer.GetStringLevenshteinDistance(typed, expected), 0.001);

    [Fact]
    public void Dates_turn_into_seconds_and_back_also_in_summer()
    {
        string? home = Environment.GetEnvironmentVariable("TZ");
        MoveTo("Europe/Berlin");
        try
        {
            // Parts of a second are cut off, and times before 1970 give negative numbers.
            Assert.Equal(1, TimeUtils.ToUnixTimestamp(DateTime.UnixEpoch.AddSeconds(1.9)));
            Assert.Equal(-1, TimeUtils.ToUnixTimestamp(DateTime.UnixEpoch.AddSeconds(-1)));
            var noon = new DateTime(2026, 7, 1, 10, 0, 0, DateTimeKind.Utc);
            // ToDateTime takes milliseconds, while ToUnixTimestamp returns seconds.
            var local = TimeUtils.ToDateTime((long)(noon - DateTime.UnixEpoch).TotalMilliseconds);
            Assert.Equal(new DateTime(2026, 7, 1, 12, 0, 0), local);
            // This time has no kind and must be read as local. Berlin is two hours ahead of UTC in
            // summer, so 12:00 there is 10:00 UTC.
            Assert.Equal((noon - DateTime.UnixEpoch).TotalSeconds, TimeUtils.ToUnixTimestamp(new DateTime(2026, 7, 1, 12, 0, 0)));
        }
        finally
        {
            MoveTo(home);
        }

        static void MoveTo(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            // The local zone is cached, so a new TZ would have no effect without this. Passing
            // null as the zone removes the variable.
            TimeZoneInfo.ClearCachedData();
        }
    }

    [Fact]
    public void The_program_was_away_only_from_the_third_frame_after_its_return()
    {
        var application = Put(new ZuvoApplication());
        Wait(0.1);
        Assert.False(application.WentBackFromBackground);
        // The second round starts with the flag still true from the first, and so proves that a
        // new pause resets it.
        for (int i = 0; i < 2; i++)
        {
            Screen.Test.World.Pause(true);
            Wait(0.1);
            Screen.Test.World.Pause(false);
            // Two frames after the return the flag must still be false; the third turns it on.
            Screen.Test.Frames(2);
            Assert.False(application.WentBackFromBackground);
            Screen.Test.Frames(1);
            Assert.True(application.WentBackFromBackground);
        }
    }

    [Theory]
    [InlineData(7, 4, "++++")]
    [InlineData(2, 2, "++--")]
    [InlineData(-2, 0, "----")]
    public void A_stage_shows_how_many_steps_are_done(int asked, int stage, string shown)
    {
        var steps = Enumerable.Range(0, 4).Select(_ => (Done: new SceneObject(), Open: new SceneObject())).ToArray();
        var slider = new IntSlider { SliderStages = [.. steps.Select(step => new IntSlider.SliderStage([step.Done], [step.Open]))] };
        // The stage is held between 0 and the number of steps: 7 becomes 4 and -2 becomes 0. The
        // first Stage steps show their Done object, the others their Open one.
        slider.Stage = asked;
        Assert.Equal(stage, slider.Stage);
        Assert.Equal(shown, string.Concat(steps.Select(step => step.Done.Active ? '+' : '-')));
        Assert.All(steps, step => Assert.NotEqual(step.Done.Active, step.Open.Active));
    }

    [Fact]
    public void Of_a_group_of_buttons_one_is_chosen()
    {
        using var lit = new Picture(SKImage.Create(new SKImageInfo(1, 1)));
        var buttons = Enumerable.Range(0, 3).Select(i => TestWidgets.Button($"{i}", (i * 100, 0, 80, 40))).ToArray();
        // The group marks the chosen button by changing the picture of its Image, so each button
        // needs one.
        foreach (var button in buttons) Put(button).AddComponent(new Image());
        var all = buttons.Select(button => button.GetComponent<Button>()!).ToArray();
        var group = Put(new ButtonGroup { Buttons = all, DefaultActiveButton = all[0], ActiveButtonSprite = lit });
        var chosen = new List<string>();
        group.Selected += button => chosen.Add(button.Name);
        // Joins the names of all lit buttons, so a second lit button would make the text longer
        // and fail the comparison.
        string Lit() => string.Concat(buttons.Where(button => button.GetComponent<Image>()!.Picture == lit).Select(button => button.Name));
        Assert.Equal("0", Lit());
        Screen.Click(240, 20);
        group.SceneObject.Active = false;
        // This point lies on button 1, but the group is inactive, so the click must neither change
        // the choice nor be reported. Reopening must not report the old choice again.
        Screen.Click(140, 20);
        group.SceneObject.Active = true;
        Assert.Equal(("2", "2"), (Lit(), string.Concat(chosen)));
    }

    [Fact]
    public void An_animation_is_played_once_and_reported()
    {
        var thing = new ScreenObject("Chest") { Place = (At.Center, 0, 0, 10, 10) };
        var animator = new Animator
        {
            States =
            [
                new("Closed"),
                new("Open") { Play = line => line.Append(thing.Rect.AnchorTo(new Vector2(0, 100), 0.5f).From(Vector2.Zero)) },
            ],
        };
        var player = new SimpleAnimationController { Animator = animator, TargetAnimationClip = "Open" };
        thing.AddComponent(animator);
        thing.AddComponent(player);
        Put(thing);
        var done = new List<string>();
        // The player keeps the animator off except while it plays.
        Assert.False(animator.Enabled);
        player.PlayAnimation(() => done.Add("dropped"));
        Wait(0.2);
        // Starts over before the first run is finished, and the first callback is never called.
        // After 0.4 more seconds the 0.5 second move is still running, which shows that it began
        // again from the start.
        player.PlayAnimation(() => done.Add("done"));
        Wait(0.4);
        Assert.Empty(done);
        Wait(0.2);
        Assert.Equal((100, false), (thing.Rect.AnchoredPosition.Y, animator.Enabled));
        player.RevertToAnimationStart();
        Assert.Equal(0, thing.Rect.AnchoredPosition.Y);
        player.PlayAnimationInstantly("Open");
        Assert.Equal(100, thing.Rect.AnchoredPosition.Y);
        Wait(0.1);
        // Neither reverting nor jumping to the end calls the callback again.
        Assert.Equal(["done"], done);
    }

    [Fact]
    public void Short_texts_pop_up_drift_down_and_are_used_again()
    {
        var services = new Container(home: Screen.Root);
        var shower = new BrieflyShownText();
        // Injected by hand before it joins the screen, since showing a text needs its services.
        services.Inject(shower);
        Put(new ScreenObject("Counter") { Box = (100, 100, 50, 50), Components = [shower] });
        shower.ShowScreenPos("+1", new Vector2(400, 300));
        var text = shower.SceneObject.Children.Single();
        var start = text.Rect.ToScreen(Vector2.Zero);
        // The text may appear up to 70 away from the point asked for, so the later drift is
        // measured from where it really started.
        Assert.InRange(Vector2.Distance(start, new Vector2(400, 300)), 0, 70);
        Wait(0.2);
        Assert.Equal(1, text.GetComponent<GroupAlpha>()!.Alpha, 0.01f);
        Wait(0.5);
        // After 0.7 seconds the text is fully faded and 48 lower, which frees it for the next one.
        Assert.Equal((0, start - new Vector2(0, 48)), (text.GetComponent<GroupAlpha>()!.Alpha, text.Rect.ToScreen(Vector2.Zero)));
        shower.ShowWorldPos("+2", Vector3.Zero);
        shower.ShowWorldPos("+3", Vector3.Zero);
        // "+2" takes over the faded text. "+3" needs a second one because the first is in use
        // again, so there are two children and not three.
        Assert.Equal(["+2", "+3"], shower.SceneObject.Children.Select(child => child.GetComponent<Label>()!.Text));
        shower.Destroy();
        Assert.Empty(Screen.Root.GetComponentsInChildren<Label>());
    }

    [Fact]
    public void The_credits_show_the_build_and_open_only_pages_and_mails()
    {
        // Registered before the dialog is put on the screen, because the dialog fills its labels
        // from this resource.
        Resources.Register("build_info", static () => """{ "buildno": "1234", "builddate": "1 May" }""");
        var opened = new List<string>();
        var opener = ZuvoUrlOpener.Opener;
        // Replaces the static opener, so that addresses are collected and nothing is really
        // opened.
        ZuvoUrlOpener.Opener = address => opened.Add(address.AbsoluteUri);
        try
        {
            var credits = Put(new CreditsDialog { TextBuildNo = new Label(), TextBuildDate = new Label(), ZuvoWebsite = "https://example.org/" });
            Wait(0.02);
            Assert.Equal(("1234", "1 May"), (credits.TextBuildNo!.Text, credits.TextBuildDate!.Text));
            credits.UI_ZuvoWebsite();
            // Only the mail address gets through. The file address, the bare path, the other
            // scheme and the empty text are dropped without an exception.
            foreach (string address in new[] { "mailto:a@example.org", "file:///bin/sh", "/bin/sh", "calculator:", "" }) ZuvoUrlOpener.Open(address);
            Assert.Equal(["https://example.org/", "mailto:a@example.org"], opened);
        }
        finally
        {
            ZuvoUrlOpener.Opener = opener;
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(10, false)]
    public void A_fetched_picture_fades_in_unless_it_was_there_at_once(int frames, bool atOnce)
    {
        using var picture = new Picture(SKImage.Create(new SKImageInfo(1, 1)));
        var services = new Container(home: Screen.Root);
        services.BindInstance<IAssetBundleCatalog>(new Catalog(frames, picture));
        var image = new Image();
        var loader = new AssetBundleImage { BoardTextureAsset = new BundleAssetReference("boards/marble") };
        services.Inject(loader);
        Put(loader, image);
        // The extra one and a half frames let the picture arrive and be handled. After a wait of 1
        // frame it is set directly; after 10 the fade is still running and the image does not have
        // it yet.
        Wait((frames + 1.5) / 60);
        Assert.Equal(atOnce, image.Picture == picture);
        Wait(0.3);
        Assert.Same(picture, image.Picture);
        // Whatever child the fade used must be gone or inactive once the picture is in place.
        Assert.DoesNotContain(loader.SceneObject.Children, child => child.Active);
    }

    private sealed class Catalog(int frames, Picture picture) : IAssetBundleCatalog
    {
        public IEnumerator<Wait> LoadAsset(string assetName, Action<object> onAssetLoaded, Action onAssetLoadFailed)
        {
            // Qualified because plain Wait would mean the method that the enclosing test class
            // inherits.
            yield return Engine.Wait.Frames(frames);
            onAssetLoaded(picture);
        }
    }
}
