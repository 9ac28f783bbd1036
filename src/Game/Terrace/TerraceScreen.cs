using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The first thing a player sees: the terrace, with the table set.</summary>
public sealed class TerraceScreen : LanguageFollower
{
    public GlazedButton LeaveButton { get; init; } = null!;

    protected override void OnCreated()
    {
        LeaveButton.Clicked += ApplicationQuit.Quit;
        base.OnCreated();
    }

    protected override void ShowLanguage() => LeaveButton.Text = LocText.LEAVE_BUTTON;
}
