using DataMainServer.CollectForRewardsEvent;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Five eggs and a ring. It can be looked at before the hunt begins, and a hand points at the button when it does.</summary>
public sealed class EggCollectionEventDialog() : UniversalEventDialog(EventTheme.Eggs, UniversalEvents.Eggs)
{
    private const float CheckSeconds = 0.5f, NestStep = 112;

    private readonly Label sentence = Notice.Text();
    private readonly TutorialHandClickAnimator pointer = new() { Enabled = false, InitialDelay = 1, Offset = new(0, -16) };
    private IntSlider eggs = null!;

    protected override bool IsShownOutOfSeason => true;

    public static ScreenObject Build()
    {
        var dialog = new EggCollectionEventDialog();
        var found = Array.ConvertAll(EventEmblems.Eggs, static egg => new ScreenObject("Egg")
        {
            Active = false, Fill = new(12, 16, 12, 10), Components = [new ThingGraphic { Thing = egg }],
        });
        var missing = Array.ConvertAll(EventEmblems.Eggs, static egg => new ScreenObject("NoEgg")
        {
            Fill = new(12, 16, 12, 10),
            Components = [EventLook.Outline(egg, Theme.Leaf.Tint(0.55f))],
        });
        dialog.eggs = new IntSlider
        {
            SliderStages = [.. found.Zip(missing, static (egg, gap) => new IntSlider.SliderStage([egg], [gap]))],
        };
        var nests = Notice.Room("Nests", 148).With(
        [
            .. found.Select((egg, index) => new ScreenObject("Nest")
            {
                Place = (At.Left, index * NestStep, 0, 96, 108), Children = [missing[index], egg],
                Components = [new Well { Tone = Theme.Leaf.Tint(0.2f), IsArched = true, Radius = 14 }],
            }),
            dialog.Reward(stage: 0, (At.Right, 0, 0, 120, 132)),
        ]);
        nests.AddComponent(dialog.eggs);
        return dialog.Frame(760, dialog.sentence, nests, facts: [], UniversalEvents.EggMatch);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PlayButton.SceneObject.AddComponent(pointer);
        CheckEvent();
    }

    protected override void Redraw(EventUserState state)
    {
        base.Redraw(state);
        eggs.Stage = state.TotalCollectedItems;
        PointAtPlay();
    }

    private void CheckEvent()
    {
        PlayButton.Interactable = Manager.IsEventActive;
        sentence.Text = Manager.IsEventActive ? LocText.EVENT_EASTEREGG_TOOLTIP
            : Manager.IsEventUpcoming ? LocText.EVENT_EASTEREGG_STARTING
            : LocText.EVENT_ENDED;
        PointAtPlay();
        RunAfter(CheckSeconds, CheckEvent);
    }

    private void PointAtPlay() => pointer.Enabled = Manager.IsEventActive && eggs.Stage < Manager.TotalLimit;
}
