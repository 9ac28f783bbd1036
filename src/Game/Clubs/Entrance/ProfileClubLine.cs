using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The line of a profile that names the player's club, and leads there.</summary>
public sealed class ProfileClubLine : Component
{
    private readonly ClubEmblemImage emblem = new();
    private readonly Label clubText = Writing.Line("", Theme.Body);
    private readonly GlazedButton clubButton = new() { Text = LocText.VIEW_CLUB };
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly GameController? game = null;
    private string? clubId;

    public ScreenObject Build(float x, float y) => new("Club")
    {
        Box = (x, y, 520, 34), Components = [this, new RowLayout { Spacing = 10, Alignment = At.Left }],
        Children =
        [
            new ScreenObject("Emblem") { Active = false, Components = [emblem, new LayoutElement { MinWidth = 32, PreferredHeight = 32 }] },
            new ScreenObject("ClubName") { Components = [clubText] },
            new ScreenObject("ViewClub") { Active = false, Components = [clubButton, new LayoutElement { PreferredHeight = 32 }] },
        ],
    };

    /// <param name="club">Null for none.</param>
    /// <param name="canOpen">During a game it can't be opened in any case.</param>
    public void Show(BasicUserClubInfoRep? club, bool canOpen)
    {
        (clubId, clubText.Text) = (club?.Id, club?.ClubName ?? LocText.NOT_IN_CLUB);
        emblem.Set(club?.EmblemData ?? 0);
        emblem.SceneObject.Active = club is not null;
        clubButton.SceneObject.Active = clubId is not null && canOpen && game is null;
    }

    protected override void OnCreated() => clubButton.Clicked += () =>
    {
        dialog.CloseDialog();
        ClubDialog.Open(dialogManager).OpenClubPanel(clubId);
    };
}
