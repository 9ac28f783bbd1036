using DataMainServer.InAppPurchase;
using Engine;
using Externals;

namespace Game;

public enum TestPurchaseChoice { Buy, Cancel, Fail, LeavePending }

/// <summary>The window of the <see cref="TestAppStore"/>. It answers exactly once; however it is closed, that cancels.</summary>
public sealed partial class TestPurchaseDialog : ZuvoBehaviour
{
    public const string Path = "UI/TestPurchaseDialog";

    [Inject] private readonly IDialog dialog = null!;
    private Action<TestPurchaseChoice>? onChosen;

    public required ThingGraphic Picture { get; init; }

    public required Label ProductText { get; init; }

    public required Label PriceText { get; init; }

    public required (Button Button, TestPurchaseChoice Choice)[] Choices { get; init; }

    public required SceneObject StagingChoices { get; init; }

    public void Ask(PurchaseItemInfo product, string price, Action<TestPurchaseChoice> onChosen)
    {
        this.onChosen = onChosen;
        (ProductText.Text, Picture.Thing) = ProductFaces.Of(product);
        PriceText.Text = price;
    }

    protected override void OnCreated()
    {
        StagingChoices.Active = MainServerConnection.TargetServerKind == ServerKind.STAGING;
        dialog.OnFadingOut += () => Answer(TestPurchaseChoice.Cancel);
        foreach (var (button, choice) in Choices)
        {
            button.Clicked += () =>
            {
                Answer(choice);
                dialog.CloseDialog();
            };
        }
    }

    private void Answer(TestPurchaseChoice choice)
    {
        (var tell, onChosen) = (onChosen, null);
        tell?.Invoke(choice);
    }
}
