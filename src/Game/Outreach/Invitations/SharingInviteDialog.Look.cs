/*
 * Builds the invitation dialog in code: a picture with a letter and a gift, a title, two
 * alternative descriptions, a quest hint and three share buttons. The pieces that must change
 * later are kept in locals, placed in the tree and then handed to the SharingInviteDialog
 * component, which switches those same objects when it starts.
 */
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.InvitationLinkShareAppTarget;

namespace Game;

public sealed partial class SharingInviteDialog
{
    public static ScreenObject Build()
    {
        var frame = new DialogFadeTo();
        var town = new Harbour { Seen = Harbour.Town, Radius = Theme.PanelRadius };
        var gift = Prop("Gift", Things.Gift, -112, 96);
        GlazedButton
            mail = new() { Sign = Signs.Mail, Text = LocText.INVITE_BY_MAIL },
            share = new() { Sign = Signs.Share, Text = LocText.INVITE_BY_SHARING },
            copy = new() { Sign = Signs.Copy, Text = LocText.INVITE_BY_COPYING, Kind = ButtonKind.Lemon };
        // Both descriptions are built, since the choice falls only in OnStarted, which leaves one
        // of them active.
        var (rewarded, plain) =
            (Notice.Row(Notice.Text(LocText.FRIENDINVITATION_DESC)), Notice.Row(Notice.Text(LocText.FRIEND_INVITE_STEP_1)));
        var fromQuest = new FadeInOut();

        var dialog = DialogScreen.Around(frame, Notice.Panel(
            "InviteFriends", 640,
            Notice.Room(
                "Hero", 236,
                new ScreenObject("Town") { Fill = new(-20, -4, -20, 4), Components = [town] },
                Prop("Letter", Things.Letter, -210, 132),
                gift),
            Notice.Row(Notice.Title(LocText.FRIEND_INVITE_HEADER)),
            rewarded,
            plain,
            ThisComputerNote.Build(),
            new ScreenObject("FromQuest") { Components = [Notice.Text(LocText.INVITE_FRIENDS_QUEST_HINT), new GroupAlpha(), fromQuest] },
            Notice.Buttons(mail, share, copy),
            Notice.Close(frame)));
        // Sharing with ANY is the one way marked for phones: the desktop sharer acts only on EMAIL
        // and CLIPBOARD, so this button would do nothing there.
        foreach (var (button, target) in new[] { (mail, EMAIL), (share, ANY), (copy, CLIPBOARD) })
            button.SceneObject.AddComponent(new ShareInvitationLinkButton { AppTarget = target, IsForPhones = target == ANY });
        dialog.AddComponent(new SharingInviteDialog
        {
            StateWithRewards = rewarded, StateWithoutRewards = plain, Gift = gift, TextFromInviteFriendsQuest = fromQuest,
        });
        return dialog;
    }

    /// <summary>
    /// One size serves for both width and height, so the gift takes 96 by 96 and the letter 132 by
    /// 132.
    /// </summary>
    private static ScreenObject Prop(string name, Thing thing, float x, float size) =>
        new(name) { Place = (At.Bottom, x, -8, size, size), Components = [new ThingGraphic { Thing = thing }] };
}
