using Engine;
using Externals;

namespace Game;

public sealed partial class GiftboxOpeningDialog
{
    public static ScreenObject Build()
    {
        var (whole, canvas) = (new GroupAlpha(), new ScreenCanvas());
        var views = GiftboxViews.Build([.. GiftboxList.All.Select(GiftboxBoxView.Build)]);
        var opening = new GiftboxOpeningDialog
        {
            Views = views, Summary = GiftboxRewardSummaryView.Build(views), Prompt = BottomPrompt.Build(), TapArea = BottomPrompt.TapArea(),
        };
        return new ScreenObject(nameof(GiftboxOpeningDialog))
        {
            Components =
            [
                canvas, GiftboxLook.TallStage(canvas), whole,
                new DialogSimpleFade { RootCanvasGroup = whole, AutoEscapeClose = false, FullscreenDialog = true }, opening,
            ],
            Children =
            [
                GiftboxLook.Hall(), views.SceneObject, opening.Summary.SceneObject, opening.Prompt.SceneObject, opening.TapArea.SceneObject,
            ],
        };
    }
}
