using DataMainServer.ClubService;
using Engine;

namespace Game;

/// <summary>Fills whatever a screen shows of a club. Each part may be missing.</summary>
public sealed class ClubBasicRepView : Component
{
    [Inject] private readonly FlagLoader flagLoader = null!;

    public Label? NameText { get; init; }

    public ClubEmblemImage? Emblem { get; init; }

    public Label? Flag { get; init; }

    public ClubClashRankView? Rank { get; init; }

    public void Set(BasicClubInfo? club)
    {
        NameText?.Text = club?.ClubName ?? "?";
        Emblem?.Set(club?.EmblemData ?? 0);
        Flag?.Text = flagLoader.GetFlag(club?.CountryCode) ?? "";
        Rank?.Set(club?.ClubClashRank ?? 0);
    }
}
