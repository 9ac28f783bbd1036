/*
 * Shows small parts that depend on running services on an online stage and saves pictures of them
 * for the gallery. The tests set flags, tags and targets first, build cells with the helpers at
 * the end, show them and save the result. Hardly anything is asserted on the way: the pictures are
 * for the eye, while Dispose fails a test whose stage has gathered errors. Only the dialog test
 * also waits for an outcome, the end of its dialog.
 */
using Engine;
using Externals;
using Game;
using SkiaSharp;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>Parts that ask the running game for something: whether they may show, or where a flight goes.</summary>
public sealed class ServiceGalleryTests : IDisposable
{
    private readonly OnlineStage stage = new();

    /// <summary>
    /// xUnit calls this after each test. The errors are copied first and checked last, so the stage
    /// is gone before the check can throw.
    /// </summary>
    public void Dispose()
    {
        string[] errors = [.. stage.Errors];
        stage.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>In each cell the boat is allowed, and the lemon isn't.</summary>
    [Fact]
    public void Ways_to_switch_parts_of_a_screen()
    {
        const string flag = "BlitzEventFeature", lowered = "SpinWheelRecentWinnerFeature";
        // Flags and tags are set before the cells are shown, so that the parts meet them from the
        // start. One flag is up and one down, to show both answers.
        stage.Get<FeatureFlagManager>().ForceSetFlagEnabled(flag, true);
        stage.Get<FeatureFlagManager>().ForceSetFlagEnabled(lowered, false);
        var tags = Resources.Load<TagAllowerConfig>(nameof(TagAllowerConfig))!;
        tags.UpdateAllowedTag(TagAllower.Tag.DiceCollectionElement, false);
        // Tells TagAllower that the config has changed under it, so that the tag refused above is
        // taken into account.
        TagAllower.MarkDirtyForConfigReload();
        SceneObject[] woken = [Ware(Things.Boat), Ware(Things.Boat)];
        // Both boats start out hidden, so they are in the picture only if EnableAtStart and
        // ActivateAfterStart have woken them.
        foreach (var sleeper in woken) sleeper.Active = false;
        var (label, button) = (Writing.Line("Pier 1", Theme.Heading, At.Center), new GlazedButton { Text = "Sail" });
        var text = new TextExtension { LookupTag = LookupTag.Tags.Header };
        // These two act on a part they are handed, whereas TextExtension above finds its label by
        // tag. The values are set through them after Show, so the picture has "Pier 2" in place of
        // "Pier 1" and a button that can't be pressed.
        var (standIn, handle) = (new MeshTextExtension { UnderlyingText = label }, new ButtonExtension { Underlying = button });
        var tagged = Line(new Label { Style = Theme.Heading, Alignment = At.Center });
        tagged.AddComponent(new LookupTag { Tag = LookupTag.Tags.Header });
        stage.Show(Cells.Small(
            Pair(new SetActiveForProject { EnableForTheseProjects = ZuvoProjectName.ThisGame }, new SetActiveForProject()),
            Pair(new BehaviourOnPlatform { On = BehaviourOnPlatform.Platform.All }, new BehaviourOnPlatform { On = BehaviourOnPlatform.Platform.IOS }),
            Pair(
                new EnableObjectIfTagAllowed { Tag = TagAllower.Tag.BoardCollectionElement },
                new EnableObjectIfTagAllowed { Tag = TagAllower.Tag.DiceCollectionElement }),
            Pair(
                new UIFeatureFlagObjectActiveness { FeatureFlag = flag },
                new UIFeatureFlagObjectActiveness { FeatureFlag = flag, When = UIFeatureFlagObjectActiveness.Mode.ACTIVE_WHEN_FLAG_DISABLED }),
            Cells.Shown(new EnableAtStart { ObjectToEnable = woken[0] }, [], woken[0]),
            Cells.Shown(new ActivateAfterStart { ObjectsToWake = [woken[1]] }, [], woken[1]),
            Cells.Shown(text, [], tagged), Cells.Shown(standIn, [], Line(label)), Cells.Shown(handle, [], Line(button)),
            Cells.Shown(new UIFeatureFlagSetNonInteractive { FeatureFlag = lowered }, [], Line(new GlazedButton { Text = "Closed" }))));
        (text.Text, standIn.Text, handle.Interactable) = ("Harbour", "Pier 2", false);
        stage.Settle();
        stage.Save("gallery/widgets/switches");
        // The config comes from Resources and not from this stage, so the tag is allowed again for
        // whoever is given the same object next.
        tags.UpdateAllowedTag(TagAllower.Tag.DiceCollectionElement, true);
    }

    /// <summary>They leave when they have nothing more to show; the fountain outside its window rests.</summary>
    [Fact]
    public void Ways_for_particles_to_end()
    {
        var chest = new BasicNoDisplayEarningTarget();
        // The window is 110 wide and reaches 55 to each side, so a fountain at 150 lies wholly
        // outside.
        var (inside, outside) = (Fountain(0), Fountain(150));
        var window = new ScreenObject(nameof(ClipChildrenUIElements))
        {
            Place = (At.Center, 0, 10, 110, 110), Components = [new Well()], Children = [inside, outside],
        };
        // Added after the window is made, because it needs the window's own rectangle to clip by.
        window.AddComponent(new ClipChildrenUIElements { ClipTransform = window.Rect });
        stage.Show(Cells.Small(
            Scattering(new KillWhenDead()), Scattering(new KillWhenParticleCountIsZero()), Scattering(new ParticleSystemAutoDestroy()), window, Cells.Shown(chest, Cells.Drawn(Things.Chest))));
        // The coins are sent to the chest by force, not to the target the manager would choose.
        stage.Get<EarningAnimatorManager>().PlayEarning(stage.Get<EarningKinds>().Coins, 100, new(1200, 620), forceTarget: chest);
        ContactSheet.Save(stage, "gallery/widgets/particle-ends", seconds: 0.2, SKRectI.Create(1280, 180));
    }

    /// <summary>A dialog whose template may look like anything, as long as its parts bear their tags.</summary>
    [Fact]
    public void A_dialog_of_tagged_parts()
    {
        var (dialogs, close) = (stage.Get<DialogManager>(), Line(new GlazedButton { Sign = Signs.Close }));
        // The tag is what ties this button to DialogCloseButton_LookupTag on the panel. Neither
        // names the other.
        close.AddComponent(new LookupTag { Tag = LookupTag.Tags.Close });
        close.Rect.Place(At.TopRight, 20, 20, 56, 56);
        // Left empty on purpose: the text in the picture comes from the translation key, by way of
        // the Header tag.
        var header = Line(Writing.Line("", Theme.Headline, At.Center));
        header.AddComponent(new LookupTag { Tag = LookupTag.Tags.Header });
        header.Rect.Width = 400;
        var panel = new ScreenObject("Tagged")
        {
            Place = (At.Center, 0, 0, 480, 200), Children = [header, close],
            Components =
            [
                new Panel(), new DialogCloseButton_LookupTag(),
                new LocalizedText_LookupTag { LookupTag = LookupTag.Tags.Header, TranslationKey = LocKey.COMING_SOON },
            ],
        };
        // The template hands out the one panel made above, so only one dialog can be built from
        // it.
        var template = new Template<DialogSimple>(() => DialogScreen.Around(new DialogSimple(), panel));
        var dialog = dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(template));
        stage.Settle();
        stage.Save("gallery/widgets/tagged-dialog");
        close.GetComponent<Button>()!.Click();
        // Closing takes time, so the test waits until the dialog is destroyed and doesn't look
        // right after the click.
        stage.RunUntil(() => dialog.IsDestroyed, "the end of the dialog");
    }

    private static ScreenObject Ware(Thing thing, float x = 0) => new("Ware") { Place = (At.Center, x, 0, 76, 76), Components = [Cells.Drawn(thing)] };

    private static ScreenObject Line(Component part) => new("Line") { Place = (At.Center, 0, 0, 160, 50), Components = [part] };

    /// <summary>
    /// Puts a part that should let its object show on a boat, and one that should hide it on a
    /// lemon beside it. At 40 to each side of the middle, wares of 76 leave a gap of 4. The cell is
    /// named after the type of the allowing part.
    /// </summary>
    private static ScreenObject Pair(Component allowing, Component forbidding)
    {
        var (boat, lemon) = (Ware(Things.Boat, -40), Ware(Things.Lemon, 40));
        boat.AddComponent(allowing);
        lemon.AddComponent(forbidding);
        return new ScreenObject(allowing.GetType().Name) { Place = (At.Center, 0, 10, 170, 110), Children = [boat, lemon] };
    }

    /// <summary>
    /// Without loops there is a single burst of 16 petals at the start, and the last is gone after
    /// 0.9 seconds at most, which gives the ending parts something to react to. With loops, 30 a
    /// second keep coming and no end is reached.
    /// </summary>
    private static ParticleEmitter Petals(bool loops = false) => new()
    {
        Duration = 0.8f, Loops = loops, Rate = loops ? 30 : 0, Bursts = loops ? [] : [new(0, 16)],
        Lifetime = (0.4f, 0.9f), Speed = (40, 110), Size = (6, 12), Color = Theme.Bloom,
    };

    private static ScreenObject Scattering(Component ending) => Cells.Shown(ending, Petals(), Cells.Drawn(Things.Lemon));

    private static ScreenObject Fountain(float x) => new("Fountain") { Place = (At.Center, x, 0, 20, 20), Components = [Petals(loops: true)] };
}
