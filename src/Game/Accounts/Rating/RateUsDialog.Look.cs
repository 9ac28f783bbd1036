using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class RateUsDialog
{
    private readonly RateUsStar[] stars = [.. Enumerable.Range(0, 5).Select(static index => new RateUsStar(index))];
    private readonly RateUsFace sadFace = new(isHappy: false), happyFace = new(isHappy: true);
    private readonly TutorialHandController hand = new();
    private readonly Label message = Notice.Text(LocText.RATE_US_MESSAGE);

    private readonly GlazedButton
        submitButton = new() { Text = LocText.SUBMIT_BUTTON, Kind = ButtonKind.Lemon },
        notNowButton = new() { Text = LocText.RATE_US_SKIP_BUTTON_TEXT },
        okButton = new() { Text = LocText.RATE_US_LEAVE_RATING_ON_STORE, Kind = ButtonKind.Lemon },
        closeButton = new() { Sign = Signs.Close };

    public static ScreenObject Build()
    {
        var rating = new RateUsDialog();
        var panel = Notice.Panel(
            "RateUs", 640,
            Notice.Crest(Things.Lemon),
            Notice.Row(Notice.Title(LocText.RATE_US_TITLE)),
            Notice.Row(rating.message),
            Notice.Room(
                "Stars", 92, [rating.sadFace.Build(), .. rating.stars.Select(static star => star.Build()), rating.happyFace.Build()]),
            Notice.Buttons(rating.submitButton, rating.notNowButton, rating.okButton),
            Notice.Close(rating.closeButton),
            new ScreenObject("Hand") { Fill = new(0), Components = [new LayoutElement { Ignore = true }, rating.hand] });
        rating.notNowButton.SceneObject.Active = rating.okButton.SceneObject.Active = false;
        panel.AddComponent(rating);
        return DialogScreen.Around(new DialogSimple(), panel);
    }

    private void ShowStorePanel()
    {
        message.Text = LocText.RATE_US_ON_STORE_MESSAGE;
        (submitButton.SceneObject.Active, notNowButton.SceneObject.Active, okButton.SceneObject.Active) = (false, true, true);
        sadFace.Button.Interactable = happyFace.Button.Interactable = false;
        foreach (var star in stars) star.GetComponent<Button>()!.Interactable = false;
    }
}
