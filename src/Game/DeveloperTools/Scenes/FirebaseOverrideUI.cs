/*
 * Puts a row for each known remote key on one scrolling screen, with a filter and a button that
 * resets them all. The rows are made together with the component, and Build then places them in
 * the scene. From there each row looks after its own value, while this component only hides, shows
 * or resets them.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Lists all remote values, and lets a developer put his own in their place.</summary>
public sealed class FirebaseOverrideUI : Component
{
    public const string SceneName = "FirebaseOverride";

    /// <summary>
    /// The keys are the constants of two classes, joined and sorted without regard to case. A new
    /// constant in either one gets its row without a change here.
    /// </summary>
    private readonly FirebaseOverrideElement[] allElements =
    [
        .. Constants.Of(typeof(FirebaseRemoteKeys)).Concat(Constants.Of(typeof(FirebaseRemoteKeysExternal)))
            .Order(StringComparer.OrdinalIgnoreCase).Select(static key => new FirebaseOverrideElement(key)),
    ];

    private readonly TextBox filterInput = new() { Hint = "Filter" };
    private readonly GlazedButton resetAllToDefaultButton = new() { Text = "Reset all", Kind = ButtonKind.Terracotta };

    public static IEnumerable<SceneObject> Build()
    {
        var screen = new FirebaseOverrideUI();
        return DeveloperLook.Scene(
            "Remote values", screen,
            new ScreenObject("Filter") { Box = (0, 0, 420, 44), Components = [screen.filterInput] },
            new ScreenObject("ResetAll") { Place = (At.TopRight, -ScrollList.Lane, 0, 180, 44), Components = [screen.resetAllToDefaultButton] },
            new ScreenObject("Values")
            {
                Fill = new(0, 60, 0, 0),
                Components = [new ScrollList { Spacing = 6 }],
                Children = [.. screen.allElements.Select(static element => element.Build())],
            });
    }

    /// <summary>
    /// Goes over all rows and not just the visible ones, so a filter doesn't shield the hidden
    /// values from the reset.
    /// </summary>
    public void ResetAllOverrides() => Array.ForEach(allElements, static element => element.Reset());

    protected override void OnStarted()
    {
        resetAllToDefaultButton.Clicked += ResetAllOverrides;
        // Rows are switched off and not removed, so they keep what was typed in them. Empty text
        // is contained in every name and brings all rows back.
        filterInput.TextChanged += text =>
            Array.ForEach(allElements, element => element.SceneObject.Active = element.Name.Contains(text, StringComparison.OrdinalIgnoreCase));
    }
}
