using DataMainServer.ClubService;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>What a member's rank looks like and allows. Null stands for one who is no longer a member.</summary>
public static class ClubMemberExtensions
{
    public static SKColor GetRelatedColor(this ClubMember? clubMember) => clubMember?.Rank switch
    {
        null => new(0xEC, 0x6C, 0x7E),
        ClubMemberRank.Leader => new(0xBF, 0x78, 0xD9),
        { } rank when rank.IsOfficer() => new(0x58, 0x99, 0xE5),
        _ => new(0xC2, 0xCA, 0xE2),
    };

    /// <summary>Empty for a plain member.</summary>
    public static string GetTranslatedRoleText(this ClubMember? clubMember) => clubMember?.Rank switch
    {
        null => LocText.INACTIVE,
        ClubMemberRank.Leader => LocText.LEADER,
        { } rank when rank.IsOfficer() => LocText.OFFICER,
        _ => "",
    };

    public static string GetTranslatedHtmlColoredRoleText(this ClubMember? clubMember, string prefix = "", string postfix = "") =>
        $"<color=#{(uint)clubMember.GetRelatedColor() & 0xFFFFFF:X6}>{prefix}{clubMember.GetTranslatedRoleText()}{postfix}</color>";

    public static bool CanSendAnnouncements(this ClubMember? clubMember) => clubMember?.Rank.HoldsOffice() == true;

    public static bool CanHandleInvRequest(this ClubMember? clubMember) => clubMember?.Rank.HandlesRequests() == true;

    /// <summary>He has neither come nor been seen for a week.</summary>
    public static bool IsInactive(this ClubMember? clubMember, DateTime now) =>
        clubMember is not null && Math.Max(clubMember.JoinTimeTicks, clubMember.LastOnlineTimeTicks) <= now.AddDays(-7).Ticks;
}
