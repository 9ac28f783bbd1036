/*
 * Builds the terrace screen: the set table at the right, and title, frieze, note and leave button
 * at the left. Title and note carry translation keys of their own, while the leave button gets its
 * text from TerraceScreen.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public static class TerraceScreenLook
{
    public static SceneObject Build()
    {
        // Made ahead because it is used twice: TerraceScreen listens to its clicks and sets its
        // text, and the "Leave" object shows it. Both must hold the same instance, or the visible
        // button would stay blank and do nothing.
        var leave = new GlazedButton();
        return new ScreenObject("Terrace")
        {
            Components = [new ScreenCanvas(), new PlasterWall(), new TerraceScreen { LeaveButton = leave }],
            Children =
            [
                new ScreenObject("Table") { Place = (At.Right, -32, 0, 828, 618), Components = [new TableGraphic()] },
                new ScreenObject("Title") { Place = (At.Left, 32, 66, 350, 70), Components = [new Label { Style = Theme.Headline, Alignment = At.Center }, new LocalizedText { TranslationKey = LocKey.BACKGAMMON_MIRVENS_HEADER }] },
                new ScreenObject("Frieze") { Place = (At.Left, 82, 20, 250, 14), Components = [new Frieze()] },
                new ScreenObject("Note") { Place = (At.Left, 32, -20, 350, 30), Components = [new Label { Style = Theme.Body, Alignment = At.Center }, new LocalizedText { TranslationKey = LocKey.COMING_SOON }] },
                new ScreenObject("Leave") { Place = (At.Left, 122, -84, 170, 50), Components = [leave] },
            ],
        };
    }
}
