/*
 * Assembles the player's card: the graphics, the components that fill them, and their places
 * within the card. The graphics are made first, because each goes both to a component that writes
 * to it and to the child object that shows it.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class UserInfoUI
{
    public static ScreenObject Build()
    {
        var portrait = new PlayerPicture();
        var level = new LevelSeal();
        var experience = new ProgressBar();
        Label flag = Writing.Line("", Theme.Body, At.Center), name = Writing.Line("", Theme.Name);
        // The view gets the same portrait and flag that are mounted below. A fresh instance in
        // either place would be filled but not seen, or seen but not filled.
        var view = new UserView { AvatarImage = portrait, FlagImage = flag };
        var profile = new Button { FocusMark = FocusRing.Around(Theme.WellRadius) };
        // Kept in a variable because its rectangle is also handed to UserInfoUI as Portrait.
        var face = new ScreenObject("Portrait") { Box = (0, 2, 62, 62), Components = [portrait, new SetFrameWhenChangingAvatar()] };
        // The boxes of the children count from the card, so the tall menu only has to move the
        // card itself.
        return new ScreenObject("PlayerCard")
        {
            Box = (22, 10, 244, 70),
            Components =
            [
                view, new UserInfoUI { UserView = view, UserName = name, Portrait = face.Rect, ProfileButton = profile },
                profile, new PlayButtonSoundOnClick(),
                new TutorialFilterTag { FilterTag = TutorialTags.MAIN_MENU_AVATAR_BUTTON_TAG },
                new UserXpBar { ExpSlider = experience, LevelSeal = level },
            ],
            Children =
            [
                profile.FocusMark, face,
                new ScreenObject("Level") { Box = (38, 32, 38, 38), Components = [level] },
                new ScreenObject("Flag") { Box = (76, 6, 30, 30), Components = [flag] },
                new ScreenObject("Name") { Box = (108, 5, 146, 32), Components = [name] },
                new ScreenObject("Experience") { Box = (80, 42, 158, 13), Components = [experience, new DisplayTooltipUponTouch()] },
            ],
        }.InTallMenu(static (card, _) => card.AnchoredPosition = new(TallMenu.Margin, -6));
    }
}
