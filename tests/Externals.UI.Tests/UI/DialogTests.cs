/*
 * Checks the life of dialogs under a DialogManager: sliding in and out, closing by tap or key,
 * stacking, keyboard selection, reuse and injection. The constructor builds a screen with one
 * button and a started container, and resolves the manager from it. Most tests call Open, which
 * makes a dialog from Template, hooks its events to the shared news list and starts the fade. They
 * then step time with screen.Wait, send clicks or keys and read the states, so the lengths and
 * order of the waits are part of what is tested.
 */
using System.Numerics;

namespace Externals.UI.Tests;

public sealed class DialogTests : IDisposable
{
    private readonly SceneObject menuButton = TestWidgets.Button("Play", (0, 0, 200, 60));
    private readonly TestScreen screen;
    private readonly Container scene;
    private readonly DialogManager dialogs;
    private readonly List<string> news = [];

    public DialogTests()
    {
        screen = new TestScreen(menuButton);
        var home = screen.Test.Put(new SceneObject("Scene"));
        scene = new Container(home: home);
        // The bindings come before Start and the manager is resolved after it, so the container is
        // complete when the first dialog is asked for.
        scene.Bind<DialogCameraDepthManager>();
        scene.Bind<DialogManagerBridgeProject>();
        ExternalsSceneBinder.Bind(scene);
        scene.Start();
        dialogs = scene.Resolve<DialogManager>();
        screen.Wait(0.1);
    }

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_dialog_slides_in_from_above_and_is_gone_after_it_has_slid_out()
    {
        var dialog = Open("Shop");
        var panel = dialog.MainPanel;
        // Nothing has moved yet. The panel's middle is 936 above its resting place, so its lower
        // edge is at 786, well beyond the top of the screen.
        Assert.Equal(936, panel.AnchoredPosition.Y, 0.01f);
        Assert.Equal((DialogState.FADING_IN, 0), (dialog.CurrentState, dialog.BackgroundGroup!.Alpha));
        // Asking again during the fade runs the new callback at once. It even comes before "fading
        // in", which is reported later, as the list at the end shows.
        dialog.FadeIn(() => news.Add("asked again"));
        Assert.Equal(["asked again"], news);
        screen.Wait(0.1);
        Assert.InRange(panel.AnchoredPosition.Y, 1, 300);
        screen.Wait(0.1);
        Assert.Equal((DialogState.SHOWN, 0, 1), (dialog.CurrentState, panel.AnchoredPosition.Y, dialog.BackgroundGroup.Alpha));

        dialog.FadeOut(() => news.Add("out"));
        // This request is also answered at once, so its entry precedes "fading out". The callback
        // of the first request waits for the end and comes just before "hidden".
        dialog.FadeOut(() => news.Add("asked again"));
        screen.Wait(0.2);
        Assert.False(dialog.Exists());
        Assert.Equal(0, dialogs.CreatedDialogCount);
        Assert.Equal(["asked again", "fading in", "shown", "asked again", "fading out", "out", "hidden"], news);
    }

    [Fact]
    public void Taps_count_once_the_dialog_has_arrived_and_the_back_key_at_any_time()
    {
        var dialog = Open("Shop");
        // The first click hits the close button, the second the ground beside the panel. Neither
        // counts while the dialog is coming in.
        screen.Click(640, 260);
        screen.Click(50, 700);
        Assert.Equal(DialogState.FADING_IN, dialog.CurrentState);
        screen.Wait(0.4);
        screen.Click(640, 260);
        Assert.Equal(DialogState.FADING_OUT, dialog.CurrentState);
        // Escape on a dialog that is already leaving must not raise a second "quit".
        screen.Hit(Key.Escape);
        screen.Wait(0.2);
        Assert.False(dialog.Exists());
        Assert.Single(news, "quit");

        dialog = Open("Rules");
        screen.Wait(0.2);
        screen.Click(50, 700);
        Assert.Equal(DialogState.FADING_OUT, dialog.CurrentState);

        dialog = Open("Friends");
        screen.Wait(0.05);
        screen.Hit(Key.Escape);
        Assert.Equal(DialogState.FADING_OUT, dialog.CurrentState);
        screen.Wait(0.2);
        Assert.False(dialog.Exists());
    }

    [Fact]
    public void The_back_key_closes_only_the_foremost_dialog_and_only_if_that_one_allows_it()
    {
        var below = Open("Below");
        var above = Open("Above");
        above.AutoEscapeClose = false;
        screen.Wait(0.2);
        // The foremost dialog refuses the key and also shields the one below it, so both stay
        // shown.
        screen.Hit(Key.Escape);
        Assert.Equal(2, dialogs.ShownDialogCount);
        above.AutoEscapeClose = true;
        dialogs.EscCloseDialogs = false;
        screen.Hit(Key.Escape);
        Assert.Equal(2, dialogs.ShownDialogCount);
        dialogs.EscCloseDialogs = true;
        screen.Hit(Key.Escape);
        Assert.Equal((DialogState.FADING_OUT, DialogState.SHOWN), (above.CurrentState, below.CurrentState));
        Assert.False(dialogs.KeyDown(Key.Enter));
    }

    [Fact]
    public void A_later_dialog_lies_above_all_that_are_open()
    {
        var first = Open("1");
        var second = Open("2");
        var third = Open("3");
        screen.Wait(0.2);
        Assert.Equal([21, 22, 23], [Depth(first), Depth(second), Depth(third)]);
        Close(third);
        var fourth = Open("4");
        screen.Wait(0.2);
        Assert.Equal(23, Depth(fourth));
        // This leaves 21 and 23 in use. The fifth dialog gets 24, one above the highest, and does
        // not fill the gap at 22.
        Close(second);
        var fifth = Open("5");
        screen.Wait(0.2);
        Assert.Equal(24, Depth(fifth));

        // The overlay has no dialog camera and uses up no number, so the sixth dialog gets 25,
        // right after 24. The overlay's canvas lies deeper in the order than 25, yet the manager
        // still names the sixth as foremost.
        var overlay = Open("Overlay", root => root.AddComponent(new ForceRenderDialogAsOverlay { SortOrderToSet = 3 }));
        var sixth = Open("6");
        screen.Wait(0.2);
        Assert.Equal(25, Depth(sixth));
        Assert.Null(overlay.DialogCamera);
        var canvas = overlay.GetComponent<ScreenCanvas>()!;
        Assert.True(canvas.Depth > 25 && canvas.Order == 3);
        Assert.Same(sixth, dialogs.ForemostDialog);
    }

    [Fact]
    public void A_dialog_that_is_kept_can_be_shown_again_also_while_it_leaves()
    {
        var dialog = Open("Shop");
        dialog.DestroyUponClose = false;
        screen.Wait(0.2);
        dialog.CloseDialog();
        screen.Wait(0.05);
        // The dialog is called back in the middle of its way out. The long wait would also reveal
        // a late end of the old fade, which would hide it again.
        dialog.FadeIn();
        screen.Wait(0.4);
        Assert.Equal(DialogState.SHOWN, dialog.CurrentState);
        // The point lies over the Play button, but the ground covers that button, so the click
        // closes the dialog.
        screen.Click(100, 30);
        Assert.Equal(DialogState.FADING_OUT, dialog.CurrentState);
        screen.Wait(0.2);
        Assert.Equal((false, 1, 1), (dialog.SceneObject.Active, dialogs.CreatedDialogCount, dialogs.HiddenDialogCount));
        dialog.FadeIn();
        screen.Wait(0.2);
        Assert.Equal((DialogState.SHOWN, 0), (dialog.CurrentState, dialog.MainPanel.AnchoredPosition.Y));
        dialog.EDITOR_PreventDialogClosing = true;
        dialog.CloseDialog();
        Assert.Equal(DialogState.SHOWN, dialog.CurrentState);
    }

    [Fact]
    public void A_dialog_closed_before_it_began_to_come_never_comes()
    {
        var dialog = Open("Shop");
        // No frame has passed since Open, so the panel stays at its starting place until the
        // dialog is gone.
        dialog.CloseDialog();
        screen.Wait(0.1);
        Assert.Equal(936, dialog.MainPanel.AnchoredPosition.Y, 0.01f);
        screen.Wait(0.1);
        Assert.False(dialog.Exists());
    }

    [Fact]
    public void A_failing_listener_leaves_no_dialog_behind()
    {
        var dialog = Open("Shop");
        screen.Wait(0.2);
        // The exception ends up in the log and does not keep the dialog from being destroyed.
        dialog.FadeOut(() => throw new InvalidOperationException("listener"));
        screen.Wait(0.2);
        Assert.False(dialog.Exists());
        Assert.Contains(screen.Test.Log, line => line.Text.Contains("listener"));
    }

    [Fact]
    public void The_keyboard_works_in_the_dialog_and_then_again_where_it_was()
    {
        screen.Hit(Key.Tab);
        Assert.Same(menuButton, screen.Input.Selected);
        var dialog = Open("Shop");
        screen.Wait(0.2);
        // Opening clears the selection, so the next Tab lands inside the dialog. Closing gives it
        // back to the button that had it before.
        Assert.Null(screen.Input.Selected);
        screen.Hit(Key.Tab);
        Assert.True(screen.Input.Selected!.Transform.IsWithin(dialog.Transform));
        Close(dialog);
        Assert.Same(menuButton, screen.Input.Selected);
    }

    [Fact]
    public void Who_listens_hears_when_the_whole_screen_is_covered_and_uncovered()
    {
        dialogs.FullscreenDialogShown += () => news.Add("covered");
        dialogs.FullscreenDialogHiding += () => news.Add("uncovered");
        var first = Open("1", full: true);
        var small = Open("2");
        var second = Open("3", full: true);
        screen.Wait(0.2);
        // Open writes its own news too; dropping it lets the two messages about the screen be
        // compared exactly.
        news.RemoveAll(static item => item is not ("covered" or "uncovered"));
        Assert.Equal(["covered"], news);
        // The third dialog still covers the screen, so closing the first and the small one says
        // nothing.
        Close(first);
        Close(small);
        Assert.DoesNotContain("uncovered", news);
        Close(second);
        Assert.Single(news, "uncovered");
    }

    [Fact]
    public void Parts_of_a_dialog_can_ask_for_their_dialog_and_a_prepared_one_sleeps_until_it_is_shown()
    {
        var part = new Part();
        // A prepared dialog is not counted yet and its parts have nothing injected. Both change
        // with CreateDialogFromPrecreated, which returns the component asked for by type.
        var prepared = dialogs.PreCreateDialog(Template("Shop", root => root.AddComponent(part)));
        screen.Wait(0.1);
        Assert.Equal((0, null), (dialogs.CreatedDialogCount, part.Dialog));
        Assert.Same(part, dialogs.CreateDialogFromPrecreated<Part>(prepared, fadeIn: false));
        screen.Wait(0.1);
        Assert.Same(prepared, part.Dialog);
        Assert.Same(prepared, part.Simple);
        Assert.Equal(DialogState.HIDDEN, prepared.CurrentState);
        Assert.Same(part, dialogs.GetDialog<Part>());
        Assert.Throws<ArgumentException>(() => dialogs.CreateDialog("UI/NoSuchDialog"));
    }

    [Fact]
    public void A_dialog_may_shrink_into_a_button_which_then_jumps()
    {
        var target = new ScreenObject("Coins") { Box = (1000, 100, 100, 50) };
        target.Transform.SetParent(screen.Root.Transform, keepWorldPlace: false);
        var dialog = (DialogFadeTo)Open("Shop", dialog: new DialogFadeTo());
        dialog.SetFadeOutTransform(target.Rect).DestroyUponClose = false;
        screen.Wait(0.2);
        dialog.CloseDialog();
        screen.Wait(0.2);
        Assert.Equal(DialogState.FADING_OUT, dialog.CurrentState);
        screen.Wait(0.25);
        // The target's middle is 100 + 25 = 125 below the top of a screen 720 high. ToScreen
        // counts from the bottom, hence 720 - 125 = 595.
        Assert.Equal(new Vector2(1050, 595), dialog.MainPanel.ToScreen(Vector2.Zero));
        Assert.True(target.Transform.LocalScale.X > 1);
        // With its target switched off, the dialog closes by sliding up to 936 instead. The fade
        // in before that must undo the scale and place left by the shrinking.
        target.Active = false;
        dialog.FadeIn();
        screen.Wait(0.2);
        Assert.Equal((Vector3.One, Vector2.Zero), (dialog.MainPanel.LocalScale, dialog.MainPanel.AnchoredPosition));
        dialog.CloseDialog();
        screen.Wait(0.2);
        Assert.Equal(DialogState.HIDDEN, dialog.CurrentState);
        Assert.Equal(936, dialog.MainPanel.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void A_dialog_may_just_fade_and_turns_round_halfway()
    {
        var group = new GroupAlpha();
        // Dialog and group are made outside the template so that the test can hold them, which
        // makes the template fit for a single use.
        var dialog = new DialogSimpleFade { RootCanvasGroup = group };
        dialogs.CreateDialogFromPrecreated(dialogs.PreCreateDialog(new Template<DialogSimpleFade>(
            () => new ScreenObject("Gift") { Components = [dialog, group, TestScreen.Face()] })));
        Assert.Equal(0, group.Alpha);
        screen.Wait(0.15);
        float halfway = group.Alpha;
        Assert.InRange(halfway, 0.1f, 0.7f);
        dialog.CloseDialog();
        // One frame later the alpha must have gone on from where it was, without a jump to 1 or 0.
        screen.Wait(1 / 60.0);
        Assert.InRange(group.Alpha, 0.01f, halfway);
        screen.Wait(0.3);
        Assert.False(dialog.Exists());
    }

    [Fact]
    public void Services_that_outlive_the_scenes_reach_the_present_manager()
    {
        var bridge = scene.Resolve<DialogManagerBridgeProject>();
        Assert.Same(dialogs, bridge.DialogManager);
        scene.Dispose();
        Assert.Null(bridge.DialogManager);
    }

    /// <summary>
    /// Needs a dialog with a camera; one shown as an overlay has none.
    /// </summary>
    private static float Depth(IDialog dialog) => dialog.DialogCamera!.Depth;

    /// <summary>
    /// Suits dialogs that are destroyed on closing and slide out within 0.2 seconds; a kept one
    /// would fail the check.
    /// </summary>
    private void Close(IDialog dialog)
    {
        dialog.CloseDialog();
        screen.Wait(0.2);
        Assert.False(dialog.Exists());
    }

    /// <summary>
    /// The dialog is created without fading, so that the flag and the listeners are in place before
    /// FadeIn. It is returned before a frame has passed.
    /// </summary>
    private DialogSimple Open(string name, Action<SceneObject>? add = null, bool full = false, DialogSimple? dialog = null)
    {
        var opened = dialogs.CreateDialogSimple(dialogs.PreCreateDialog(Template(name, add, dialog)), fadeIn: false)!;
        opened.FullscreenDialog = full;
        opened.OnFadingIn += () => news.Add("fading in");
        opened.OnFadeInComplete += () => news.Add("shown");
        opened.OnQuit += () => news.Add("quit");
        opened.OnFadingOut += () => news.Add("fading out");
        opened.OnFadeOutComplete += () => news.Add("hidden");
        opened.FadeIn();
        return opened;
    }

    /// <summary>A panel of 400 by 300 in the middle, with a close button at its top, on a dark ground.</summary>
    private static Template<DialogSimple> Template(string name, Action<SceneObject>? add = null, DialogSimple? dialog = null) => new(() =>
    {
        // The captured variable keeps the component, so building the same template twice would
        // give both roots the same dialog.
        dialog ??= new DialogSimple();
        var close = TestWidgets.Button("Close", (150, 50, 100, 40));
        close.AddComponent(new DialogCloseButton());
        var ground = TestWidgets.Button("Ground", default);
        ground.Rect.Stretch();
        ground.GetComponent<Button>()!.Clicked += dialog.UI_ClickOutside;
        dialog.BackgroundGroup = ground.AddComponent(new GroupAlpha());
        var panel = new ScreenObject("Panel")
        {
            Place = (At.Center, 0, 0, 400, 300),
            Components = [TestScreen.Face()],
            Children = [close],
        };
        dialog.MainPanel = panel.Rect;
        // The ground comes first and so lies behind the panel. Extras are added last, when the
        // root already carries the dialog.
        var root = new ScreenObject(name) { Components = [dialog], Children = [ground, panel] };
        add?.Invoke(root);
        return root;
    });

    private sealed class Part : Component
    {
        [Inject] public IDialog? Dialog { get; private set; }

        [Inject] public DialogSimple? Simple { get; private set; }
    }
}
