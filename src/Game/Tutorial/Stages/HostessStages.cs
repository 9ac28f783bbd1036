/*
 * Brings the hostess on with her text, with or without a button, and takes her off. Both showing
 * stages leave the work to the next frame. The one with the button waits for its callback to set
 * done, unless waitForClick is false, and clears the callback and the hand in End.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>She comes in the next frame, so that a hiding just before has its moment, and stays.</summary>
public sealed class TutorialStage_ShowHostess(HostessState state, HostessPosition position, string text, Picture? imageSprite = null) : TutorialStage
{
    [Inject] private readonly HostessUI hostess = null!;
    [Inject] private readonly TutorialState tutorialState = null!;

    public override void Begin() => Run.NextFrame(() =>
    {
        // The tour may have ended in the frame between, with her already hidden; without this
        // check she would come back.
        if (tutorialState.HasSteps) hostess.ShowText(position, state, text, imageSprite: imageSprite);
    });
}

/// <summary>With a button, which the hand taps once there was time to read.</summary>
public sealed class TutorialStage_ShowHostessButton(
    HostessState state, HostessPosition position, string text, string buttonText, Picture? imageSprite = null, bool waitForClick = true) : WaitingStage
{
    [Inject] private readonly HostessUI hostess = null!;
    [Inject] private readonly TutorialHandController hand = null!;
    /// <summary>
    /// Kept so that Cancel can stop a showing that is still to come.
    /// </summary>
    private Run? coming;
    private bool done;

    protected override bool IsDone => done || !waitForClick;

    /// <summary>
    /// Up to 40 characters give 2.2 seconds and 129 or more give 5; 84 characters give about 3.6.
    /// </summary>
    private float SecondsToRead => 2.2f + (2.8f * Math.Clamp((text.Length - 40) / 89f, 0, 1));

    public override void Begin() => coming = Run.NextFrame(() =>
    {
        hostess.ShowText(position, state, text, buttonText, imageSprite: imageSprite);
        hostess.OnOkCallback = () =>
        {
            hostess.Hide();
            done = true;
        };
        hand.PlayClick(TutorialPlaces.On(hostess.OkButton, new(0.82f, 0.3f)), SecondsToRead);
    });

    public override void End()
    {
        hostess.OnOkCallback = null;
        hand.Stop();
    }

    public override void Cancel()
    {
        // Comes before the hiding, or a pending showing could bring her back after it.
        coming?.Abort();
        hostess.Hide();
        hand.Stop();
    }
}

public sealed class TutorialStage_HideHostess : TutorialStage
{
    [Inject] private readonly HostessUI hostess = null!;

    public override void Begin() => hostess.Hide();
}
