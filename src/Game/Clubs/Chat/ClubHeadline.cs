/*
 * Keeps the emblem, name, flag and online count of the player's club up to date. It makes the
 * emblem and the flag itself and is given the two other labels; whoever builds it places all four
 * in the tree. Show fills them on enabling and at each change the model reports.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The player's club as the head of its chat and its row show it: emblem, name, and how many of the others are here.</summary>
public sealed class ClubHeadline : Component
{
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;

    public ClubEmblemImage Emblem { get; } = new();

    public Label Flag { get; } = new() { Style = Theme.Plain(20), Alignment = At.Left };

    public required Label NameText { get; init; }

    public required Label OnlineText { get; init; }

    protected override void OnEnabled()
    {
        model.OnBasicInfoChanged += Show;
        model.OnOnlineMembersCountChange += Show;
        Show();
    }

    protected override void OnDisabled()
    {
        model.OnBasicInfoChanged -= Show;
        model.OnOnlineMembersCountChange -= Show;
    }

    private void Show()
    {
        // Without a club the last contents stay as they are.
        if (model.SelfClubInfo?.BasicClubInfo is not { } club) return;
        // The player himself is taken off: 5 online make 4 others, and a count of 0 gives 0
        // instead of -1.
        int others = Math.Max(0, model.OnlineClubMembersNow - 1);
        Emblem.Set(club.EmblemData);
        (NameText.Text, Flag.Text) = (club.ClubName ?? "", flagLoader.GetFlag(club.CountryCode) ?? "");
        OnlineText.Text = Translator.T(LocKey.ONLINE_X, others);
        OnlineText.Style = OnlineText.Style with { Color = others > 0 ? Theme.LeafDeep : Theme.InkSoft };
    }
}
