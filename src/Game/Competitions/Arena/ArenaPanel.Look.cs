using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ArenaPanel
{
    private readonly ArenaStep[] steps = [new(), new(), new()];
    private readonly ArenaCheckboxView[] winMarks =
        [.. Enumerable.Range(0, Stages).Select(static _ => StageMark.Build(new ArenaCheckboxView(), 42))];
    private readonly Price rewardAmount = new() { IsCentred = true }, enterFee = new() { IsCentred = true };
    private readonly Label winCountText = Writing.Line("", Theme.Title, At.Center);
    private readonly GlazedButton enterArenaButton = new() { Text = LocText.ENTER_LABEL, Kind = ButtonKind.Lemon };
    private ScreenObject enterArenaContent = null!, progressContent = null!;

    public GroupAlpha StagesHighlight { get; } = new();

    public GroupAlpha EnterHighlight { get; } = new();

    public static ScreenObject Build()
    {
        var panel = new ArenaPanel { Frame = new() { Title = { Text = LocText.ARENA_TITLE } } };
        var strip = AutoScrollableContent.Build(AutoScrollableContent.Direction.RIGHT_TO_LEFT, spacing: -2, out var feed);
        panel.enterArenaContent = new ScreenObject("EnterArena")
        {
            Fill = new(0),
            Children =
            [
                LadderFrame.Sum(LocText.ENTRY_FEE_LABEL, panel.enterFee, 10),
                new ScreenObject("EnterButton") { Place = (At.Left, 140, 0, 220, 60), Components = [panel.enterArenaButton] },
            ],
        };
        panel.progressContent = new ScreenObject("Progress")
        {
            Fill = new(0),
            Children =
            [
                new ScreenObject("Marks")
                {
                    Place = (At.Left, 40, 0, 170, 48), Components = [new RowLayout { Spacing = 12, Alignment = At.Center }],
                    Children = [.. panel.winMarks.Select(static mark => mark.SceneObject)],
                },
                new ScreenObject("Wins") { Place = (At.Left, 214, 0, 100, 50), Components = [panel.winCountText] },
            ],
        };
        return panel.Frame.Build(
            "ArenaScreen", panel, LadderPlaces.Theatre, new ArenaRecentPlayers { AutoScrollableContent = feed }, strip, LocText.ARENA_TIP,
            scene:
            [
                new ScreenObject("Stages")
                {
                    Place = (At.Bottom, 0, 12, 494, 176),
                    Children = [.. panel.steps.Select(static (step, stage) => step.Build(stage)), LadderFrame.Highlight(panel.StagesHighlight)],
                }.InTallMenu(static (stages, tall) =>
                {
                    if (!tall.IsBroad && !tall.HasLowCards) stages.LocalScale = new(1.3f);
                }),
            ],
            ledge:
            [
                new ScreenObject("Entry")
                {
                    Place = (At.Left, 70, 0, 372, 76), Children = [panel.enterArenaContent, panel.progressContent, LadderFrame.Highlight(panel.EnterHighlight, 2)],
                },
                LadderFrame.Sum(LocText.ARENA_BUTTON_PRIZE_LABEL, panel.rewardAmount, 510),
            ]);
    }
}
