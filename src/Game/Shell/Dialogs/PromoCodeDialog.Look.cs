using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class PromoCodeDialog
{
    private const float Inner = Notice.Width - (2 * Notice.Side);

    public static ScreenObject Build()
    {
        var footer = Notice.Text(LocText.PROMO_CODE_FOOTER);
        var input = new TextBox { Hint = LocText.PROMO_CODE_PLACEHOLDER, CharacterLimit = 64 };
        var claim = new GlazedButton { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };
        var done = new GlazedButton { Text = LocText.DONE_BUTTON, Kind = ButtonKind.Lemon };
        var rewardText = Writing.Line("", Theme.Round(26), At.Center);
        var spinner = new ScreenObject("Spinner") { Active = false, Place = (At.Bottom, 190, 12, 36, 36), Components = [new Spinner()] };
        var asking = new ScreenObject("Asking")
        {
            Fill = new(0),
            Children =
            [
                new ScreenObject("Footer") { Place = (At.Top, 0, 0, Inner, 52), Components = [footer] },
                new ScreenObject("Code") { Place = (At.Top, 0, -60, 400, 56), Components = [input] },
                new ScreenObject("Claim") { Place = (At.Bottom, 0, 0, 300, 60), Components = [claim] },
                spinner,
            ],
        };
        var reward = new ScreenObject("Reward")
        {
            Active = false, Fill = new(0),
            Children =
            [
                Coin(-46, -14, 54), Coin(46, -14, 54), Coin(0, 0, 72),
                new ScreenObject("Amount") { Place = (At.Top, 0, -80, Inner, 44), Components = [rewardText] },
                new ScreenObject("Done") { Place = (At.Bottom, 0, 0, 300, 60), Components = [done] },
            ],
        };
        var dialog = new DialogSimple();
        var panel = Notice.Panel(
            "PromoCode", Notice.Crest(Things.Gift, Theme.Bloom), Notice.Row(Notice.Title(LocText.PROMO_CODE_TITLE)),
            Notice.Room("Content", 200, asking, reward), Notice.Close(dialog));
        panel.AddComponent(new PromoCodeDialog
        {
            Frame = panel.Rect, ClaimContainer = asking.Rect, Footer = footer, CodeInput = input, ClaimButton = claim, LoadingSpinner = spinner,
            RewardContainer = reward.Rect, RewardText = rewardText, DoneButton = done,
        });
        return DialogScreen.Around(dialog, panel);
    }

    private static ScreenObject Coin(float x, float y, float size) =>
        new("Coin") { Place = (At.Top, x, y, size, size), Components = [new ThingGraphic { Thing = Things.Coin }] };
}
