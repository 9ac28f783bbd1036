/*
 * Builds the notice for a newly opened mode: a picture before sun and wreath, a title, a text and
 * a button to close it. The words and the picture start without content, which SetDialog supplies
 * afterwards.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ModeUnlockedDialog
{
    public static ScreenObject Build()
    {
        var (picture, title, text) = (new ThingGraphic(), Notice.Title(), Notice.Text());
        var close = new GlazedButton { Text = LocText.CONTINUE_BUTTON, Kind = ButtonKind.Lemon };
        var panel = Notice.Panel(
            "ModeUnlocked",
            Notice.Room(
                "Hero", 224,
                new ScreenObject("Sun") { Place = (At.Center, 0, 0, 200, 200), Components = [new SunGraphic()] },
                new ScreenObject("Wreath") { Place = (At.Center, 0, -4, 184, 184), Components = [new WreathGraphic()] },
                new ScreenObject("Thing") { Place = (At.Center, 0, 2, 108, 108), Components = [picture] }),
            Notice.Row(title),
            Notice.Row(text),
            Notice.Buttons(close));
        // These must be the very parts placed in the panel above: SetDialog writes to them and
        // OnStarted listens to the button.
        panel.AddComponent(new ModeUnlockedDialog { TitleText = title, DescriptionText = text, Picture = picture, CloseButton = close });
        return DialogScreen.Celebrating(new DialogSimple(), panel);
    }
}
