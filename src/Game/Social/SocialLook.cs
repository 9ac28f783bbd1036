/*
 * Supplies the shared building blocks for the screens of friends, private games and gifts. RowUser
 * and HeroUser create a UserView whose picture, flag and name are still loose components; Face,
 * Row and Prompt then give these a place in the scene. Whoever holds the view can fill it later
 * without knowing the layout. Nobody starts switched off and its owner switches it on, while Fade
 * does the switching for groups that come and go gradually.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

/// <summary>What the screens of friends, private games and gifts have in common.</summary>
internal static class SocialLook
{
    /// <summary>
    /// PlayWithFriendUser builds its own row but takes this height too, so a change reaches both
    /// kinds.
    /// </summary>
    public const float RowHeight = 68;

    /// <summary>Where a row's words begin.</summary>
    public const float BesideFace = 66;

    /// <summary>Face, flag and name, for a row.</summary>
    public static UserView RowUser(bool opensProfile = true) => new()
    {
        AvatarImage = new PlayerPicture(), FlagImage = Flag(22), UsernameText = Writing.Line("", Theme.Name), OpensProfile = opensProfile,
    };

    /// <summary>The same for the hero of a dialog.</summary>
    public static UserView HeroUser(float nameSize = 24) => new()
    {
        AvatarImage = new PlayerPicture { Ring = SKColors.White }, FlagImage = Flag(30), OpensProfile = false,
        UsernameText = Writing.Line("", Theme.Round(nameSize), At.Center),
    };

    /// <summary>The portrait, with the flag at its foot.</summary>
    public static ScreenObject Face(UserView user, Vector2 at, float x, float y, float size, params SceneObject[] more) => new("Face")
    {
        Place = (at, x, y, size, size), Components = [user.AvatarImage!],
        Children =
        [
            new ScreenObject("Flag") { Place = (At.BottomLeft, -8, -8, 16 + (size / 4), 16 + (size / 4)), Components = [user.FlagImage!] },
            .. more,
        ],
    };

    /// <summary>Face and name, and buttons of the given widths at the other end.</summary>
    public static ScreenObject Row(
        string name, UserView user, Component[] behaviours, params (string Name, GlazedButton Button, float Width)[] buttons)
    {
        // Each button counts with its width and 10 more: 100 and 44 make 164. The layout needs one
        // gap fewer than that, and the spare 10 falls on the left, beside the name. Without
        // buttons room is 0 and the name runs almost to the end of the row.
        float room = buttons.Sum(static button => button.Width + 10);
        return new ScreenObject(name)
        {
            Components =
            [
                new RowGround { Margins = (BesideFace, 0) }, user, new LayoutElement { PreferredHeight = RowHeight }, new ReadingOrder(),
                .. behaviours,
            ],
            Children =
            [
                Face(user, At.Left, 4, 0, 52),
                new ScreenObject("Name") { Fill = new(BesideFace + 2, 0, room + 8, 0), Components = [user.UsernameText!] },
                new ScreenObject("Buttons")
                {
                    Place = (At.Right, -6, 2, room, 44),
                    Components = [new RowLayout { Spacing = 10, Alignment = At.Right }],
                    Children =
                    [
                        .. buttons.Select(static one => new ScreenObject(one.Name)
                        {
                            Components = [one.Button, new LayoutElement { PreferredWidth = one.Width, PreferredHeight = 44 }],
                        }),
                    ],
                },
            ],
        };
    }

    /// <summary>For a list without rows. It is switched off.</summary>
    public static ScreenObject Nobody(string text, float width) => new("Nobody")
    {
        Active = false, Place = (At.Center, 0, -20, width, 200), Components = [new GroupAlpha { BlocksPointer = false }],
        Children =
        [
            new ScreenObject("Cup") { Place = (At.Top, 0, 0, 96, 96), Components = [new Coffee()] },
            new ScreenObject("Text") { Fill = new(0, 116, 0, 0), Components = [Sentence(text, lines: 3, At.Top)] },
        ],
    };

    /// <summary>
    /// Unlike Nobody it starts switched on. Its group doesn't block the pointer, so what lies
    /// beneath can still be used.
    /// </summary>
    public static ScreenObject Loading() => new("Loading")
    {
        Place = (At.Center, 0, -20, 64, 64), Components = [new GroupAlpha { BlocksPointer = false }, new Spinner()],
    };

    /// <summary>
    /// Text too long for its lines shrinks, but not below SmallestLetters. The alignment is
    /// nullable because a default argument must be a constant, which At.Center is not.
    /// </summary>
    public static Label Sentence(string text = "", int lines = 2, Vector2? alignment = null) => new()
    {
        Text = text, Style = Theme.Plain(18), Alignment = alignment ?? At.Center, MaxLines = lines, BestFit = true,
        SmallestSize = Theme.SmallestLetters,
    };

    /// <summary>A small dialog about one player, whose face looks over its edge.</summary>
    public static ScreenObject Prompt(
        string name, DialogSimple dialog, Component behaviour, UserView user, SKColor tone, params ScreenObject[] rows)
    {
        // The portrait goes to the crest at the panel's edge and not through Face, so the flag
        // needs a place of its own beside the name.
        var who = new ScreenObject("Who")
        {
            Components = [new RowLayout { Spacing = 10, Alignment = At.Center }, new LayoutElement { PreferredHeight = 40 }],
            Children =
            [
                new ScreenObject("Flag") { Components = [user.FlagImage!] }, new ScreenObject("Name") { Components = [user.UsernameText!] },
            ],
        };
        var panel = Notice.Panel(name, [Notice.Crest(user.AvatarImage!, tone), who, .. rows, Notice.Close(dialog)]);
        panel.AddComponent(user);
        panel.AddComponent(behaviour);
        return DialogScreen.Around(dialog, panel);
    }

    /// <summary>Switched on for its way in, and off after its way out.</summary>
    public static void Fade(this GroupAlpha group, bool isShown, float seconds)
    {
        // A fade still running must be stopped first. If a group is shown again halfway through
        // its way out, the old OnComplete would otherwise switch it off afterwards.
        Tweens.Kill(group);
        // Switched on before the fade, or nothing of the way in would be seen. On the way out the
        // object stays active until OnComplete.
        if (isShown) group.SceneObject.Active = true;
        group.FadeTo(isShown ? 1 : 0, seconds).Ease(Ease.OutSine).OnComplete(() => group.SceneObject.Active = isShown);
    }

    /// <summary>
    /// The flag is drawn as text, so its size is a letter size. Face gives it a box of 16 + size /
    /// 4: 29 for a row's face of 52, and 46 for a seat's of 120. It takes no pointer, so a press on
    /// it isn't lost to the face beneath.
    /// </summary>
    public static Label Flag(float size) => new() { Style = Theme.Plain(size), Alignment = At.Center, Wrap = false, TakesPointer = false };
}
