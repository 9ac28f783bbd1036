/*
 * Lets the player leave the first game, and gives developers a shortcut past both tutorials. Build
 * creates the object inactive. Show stores what a click should do and makes it visible, and Hide
 * takes both back. The plain button only calls the stored action, while the second one does its
 * own work and needs no Show argument.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The way out of the first game. Developers have a second one, which asks nothing and skips the menu's tour too.</summary>
public sealed class TutorialSkipButton : Component
{
    [Inject] private readonly LocalStatsService localStats = null!;
    [Inject] private readonly TutorialStateCleaner cleaner = null!;
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly SafeMainMenuSceneOpener menuOpener = null!;
    [Inject] private readonly DebugConsoleEnabler console = null!;
    /// <summary>
    /// Set only between Show and Hide; a click that arrives afterwards finds null and does nothing.
    /// </summary>
    private Action? onClick;

    public required GlazedButton SkipButton { get; init; }

    public required Button SkipAllButton { get; init; }

    public static ScreenObject Build()
    {
        GlazedButton skip = new(), skipAll = new() { Text = "Skip all", Kind = ButtonKind.Terracotta };
        return new ScreenObject("TutorialSkipButton")
        {
            Active = false,
            Components = [new ScreenCanvas { Depth = TutorialResources.SkipDepth }, new TutorialSkipButton { SkipButton = skip, SkipAllButton = skipAll }],
            Children = [new ScreenObject("Column") { Components = [GameHudLook.RightColumn()], Children = [Place(skip, -88, tallX: 286), Place(skipAll, -140, tallX: 396)] }],
        };

        // Gives both buttons the same size and filter tag, so they differ only in their offsets: y
        // for the usual layout, tallX for the tall one.
        static ScreenObject Place(GlazedButton button, float y, float tallX) => new("Skip")
        {
            Place = (At.Top, 0, y, 104, 42),
            Components =
            [
                button, new TutorialFilterTag { FilterTag = TutorialTags.SKIP_BUTTON_TAG },
                new TallPlace(At.TopLeft, tallX, -20) { Size = new(104, 52) },
            ],
        };
    }

    /// <summary>
    /// The tuple is assigned from left to right, so action and text are in place before the object
    /// becomes active. The text is read anew at each Show and so fits the language of that moment.
    /// </summary>
    public void Show(Action onClick) => (this.onClick, SkipButton.Text, SceneObject.Active) = (onClick, LocText.TUTORIAL_SKIP_BUTTON, true);

    public void Hide() => (onClick, SceneObject.Active) = (null, false);

    public void OnSkipClick() => onClick?.Invoke();

    /// <summary>
    /// Marks both tutorials as finished first, then ends the running one, and opens the menu last,
    /// so the menu already finds the new stats.
    /// </summary>
    public void OnSkipAllClick()
    {
        localStats.Modify(static stats => stats.TutorialFinished = stats.MenuTutorialFinished = 1);
        cleaner.EndTutorial(dialogManager);
        menuOpener.OpenMainMenuOrAuthSceneIfNotAuthenticated();
    }

    protected override void OnCreated()
    {
        SkipButton.Clicked += OnSkipClick;
        SkipAllButton.Clicked += OnSkipAllClick;
        // Decided once, when the component is created: a console that is initialized later doesn't
        // bring the button up.
        SkipAllButton.SceneObject.Active = BuildFlags.IsDebugBuild || console.DebugConsoleInitialized;
    }
}
