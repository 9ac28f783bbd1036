using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Hands an emblem back to whoever opened it. It names a price, but charges nothing.</summary>
public sealed class EmblemSelectionDialog : Component
{
    public const string Path = "UI/EmblemSelectionDialog";

    private readonly Dictionary<long, Toggle> choices = [];
    private readonly ChargesFee fee = new();
    private readonly GlazedButton confirmButton = new() { Text = LocText.CONFIRM_BUTTON, Kind = ButtonKind.Lemon };
    [Inject] private readonly IDialog dialog = null!;
    private Action<long>? onEmblemSelected;

    public static ScreenObject Build()
    {
        var (picker, group) = (new EmblemSelectionDialog(), new ToggleGroup { AllowsNone = true });
        var price = picker.fee.Build();
        price.Rect.Place(At.Bottom, -230, 38, 120, 40);
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("EmblemSelection")
        {
            Place = (At.Center, 0, 0, 820, 640),
            Components = [new DialogFrame { Title = LocText.SELECT_YOUR_EMBLEM, Thing = ClubEmblemProvider.Default }, picker],
            Children =
            [
                new ScreenObject("Emblems")
                {
                    Fill = new(32, 96, 32, 104),
                    Components = [new GridLayout { Columns = 7, CellSize = new(102), Spacing = new(6), Alignment = At.Center }, group],
                    Children = [.. ClubEmblemProvider.GetAllPossibleImageDatas().Select(emblem => picker.Choice(emblem, group))],
                },
                price,
                new ScreenObject("Confirm") { Place = (At.Bottom, 0, 28, 300, 60), Components = [picker.confirmButton] },
            ],
        });
    }

    public void Set(long costToDisplay, long initialEmblem, Action<long> onSelected)
    {
        (fee.Cost, onEmblemSelected) = ((int)costToDisplay, onSelected);
        choices.GetValueOrDefault(initialEmblem)?.IsOn = true;
    }

    public void Confirm()
    {
        if (choices.FirstOrDefault(static choice => choice.Value.IsOn) is not { Value: not null, Key: var emblem }) return;
        Interlocked.Exchange(ref onEmblemSelected, null)?.Invoke(emblem);
        dialog.CloseDialog();
    }

    protected override void OnCreated() => confirmButton.Clicked += Confirm;

    private ScreenObject Choice(long emblem, ToggleGroup group)
    {
        var picture = new ClubEmblemImage();
        picture.Set(emblem);
        var mark = new ScreenObject("Chosen")
        {
            Active = false, Fill = new(2), Components = [new Panel { Radius = 20, IsHighlighted = true }],
        };
        var choice = choices[emblem] = new Toggle { Group = group, Mark = mark, FocusMark = FocusRing.Around(Theme.WellRadius) };
        choice.ValueChanged += isOn => group.AllowsNone &= !isOn;
        return new ScreenObject($"Emblem{emblem}")
        {
            Components = [choice],
            Children = [mark, new ScreenObject("Picture") { Fill = new(10), Components = [picture] }, choice.FocusMark!],
        };
    }
}
