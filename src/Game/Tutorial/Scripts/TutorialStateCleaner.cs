using Engine;
using Externals;

namespace Game;

/// <summary>Takes away what a script that was cut short has left on the screen.</summary>
public sealed class TutorialStateCleaner(
    World world, TutorialState tutorialState, Lazy<HostessUI> hostess, Lazy<TutorialHandController> hand, Lazy<TutorialArrowController> arrow,
    Lazy<TutorialBackgroundAreaFade> areaFade)
{
    public void Clean()
    {
        hostess.Value.Hide();
        hand.Value.Stop();
        arrow.Value.Stop();
        areaFade.Value.Hide();
    }

    /// <summary>Ends whatever tutorial runs, and gives the player pointer and keys back.</summary>
    public void EndTutorial(DialogManager dialogManager)
    {
        tutorialState.ClearTutorialStages();
        Clean();
        world.Input.OnFilterClick = world.Input.OnFilterDrag = null;
        dialogManager.EscCloseDialogs = true;
    }
}

/// <summary>Of the login and the update screen: who is sent back there takes no tutorial along.</summary>
public sealed class ClearTutorialOnInitialize : Component
{
    [Inject] private readonly TutorialState tutorialState = null!;
    [Inject] private readonly TutorialStateCleaner cleaner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnCreated()
    {
        if (tutorialState.HasSteps) cleaner.EndTutorial(dialogManager);
    }
}

/// <summary>
/// Of an online table. A friend's invitation can lead here out of the menu's tour, which would go on over the board while the clock
/// runs. Who hasn't been asked for his picture and name is asked after the game.
/// </summary>
public sealed class TourEndAtTable(
    TutorialState tutorialState, TutorialStateCleaner cleaner, DialogManager dialogManager, FirstTimeUserExperienceStarter starter) : IInitializable
{
    public void Initialize()
    {
        if (!tutorialState.HasSteps) return;
        if (tutorialState.Name == FirstTimeUserExperienceStarter.ProfileTour) starter.AvatarAndNameTutorialScheduled = true;
        cleaner.EndTutorial(dialogManager);
    }
}

/// <summary>While a tour filters the clicks, the back key must not do what they may not: it only opens and closes the quit question.</summary>
public sealed class TutorialBackKeyGuard(World world, KeyInputHandler keyInputHandler, DialogManager dialogManager) : IInitializable, IKeyInputHandler
{
    private const int BackKeyPriority = 1000;

    public void Initialize() => keyInputHandler.AddListener(BackKeyPriority, this);

    public bool KeyDown(Key key) =>
        world.Input.OnFilterClick is not null && world.Find<TutorialGameController>() is null && dialogManager.GetDialog<ConfirmationDialog>() is null;
}
