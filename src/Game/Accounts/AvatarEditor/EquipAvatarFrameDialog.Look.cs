using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class EquipAvatarFrameDialog
{
    public static ScreenObject Build()
    {
        var dialog = new DialogSimple();
        var wear = new GlazedButton { Text = LocText.EQUIP, Kind = ButtonKind.Lemon };
        var equip = new EquipAvatarFrameDialog { OldFrame = new(), NewFrame = new(), EquipButton = wear, LoadingSpinner = new() };
        var panel = Notice.Panel(
            "EquipFrame",
            Notice.Room(
                "Title", 52, new ScreenObject("Words") { Fill = new(40, 0), Components = [Notice.Title(LocText.NEW_FRAME_UNLOCKED)] }),
            Notice.Room(
                "Frames", 256,
                Wearing(equip.OldFrame, -164, 100, new Well { Tone = Theme.Well, IsArched = true }),
                new ScreenObject("Arrow") { Place = (At.Center, -46, -30, 36, 36), Components = [new SignGraphic { Sign = Signs.Right }] },
                Wearing(equip.NewFrame, 116, 152, new Niche()),
                new ScreenObject("Loading")
                {
                    Place = (At.TopLeft, 56, -8, 40, 40), Components = [new GroupAlpha(), equip.LoadingSpinner, new Spinner()],
                }).InReadingOrder(),
            Notice.Buttons(wear), Notice.Close(dialog));
        panel.AddComponent(equip);
        return DialogScreen.Around(dialog, panel);
    }

    private static ScreenObject Wearing(AvatarFrameGraphic frame, float x, float size, Graphic ground) => new("Niche")
    {
        Place = (At.Bottom, x, 0, size * 1.6f, size * 1.68f), Components = [ground],
        Children =
        [
            new ScreenObject("Portrait")
            {
                Place = (At.Center, 0, -6, size, size), Components = [new PlayerPicture(), new ShowSelfAvatarImage()],
                Children = [new ScreenObject("Frame") { Fill = new(0), Components = [frame] }],
            },
        ],
    };
}
