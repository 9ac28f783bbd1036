using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;
using static Game.InGameNotificationManagerSingleton;

namespace Game;

/// <summary>A club's terms, as they are written when it is founded and when they are changed.</summary>
public sealed partial class ClubForm : Component
{
    [Inject] private readonly ClubInfoRepresentation model = null!;
    [Inject] private readonly ChargesManager chargesManager = null!;
    [Inject] private readonly ChargesOfferShower chargesOffer = null!;
    [Inject] private readonly DialogManager dialogManager = null!;

    public event Action? EmblemChosen;

    /// <summary>In charges. It isn't seen while it is nothing.</summary>
    public int Cost { get => fee.Cost; set => fee.Cost = value; }

    public BasicClubInfo Terms => new()
    {
        ClubName = nameField.Text, Description = descriptionField.Text, EmblemData = emblem.Data, CountryCode = country.Code,
        MinRequiredLevelToJoinOrRequestInv = int.TryParse(levelField.Text, out int level) ? level : 0,
        MemberAquireMethod = (MemberAquireMethod)entryTabs.Value,
    };

    public ClubMemberRank OfficerPowers => ClubRights.OfficerWho(invitesToggle.IsOn, expelsToggle.IsOn);

    public void Show(BasicClubInfo club, ClubMemberRank officerPowers)
    {
        (nameField.Text, descriptionField.Text, carvedName.Text) = (club.ClubName ?? "", club.Description ?? "", club.ClubName ?? "");
        levelField.Text = $"{Math.Max(0, club.MinRequiredLevelToJoinOrRequestInv)}";
        entryTabs.Value =
            (int)(club.MemberAquireMethod == MemberAquireMethod.Join ? MemberAquireMethod.Join : MemberAquireMethod.RequestInvitation);
        invitesToggle.IsOn = officerPowers.IsOfficer() && officerPowers.HandlesRequests();
        expelsToggle.IsOn = officerPowers.IsOfficer() && officerPowers.Expels();
        emblem.Set(club.EmblemData);
        country.Set(club.CountryCode);
    }

    /// <summary>If the player can't pay, he is told and offered charges. Nothing is taken yet.</summary>
    public bool CanPay(InGameNotificationType tone)
    {
        if (chargesManager.TotalCharges >= Cost) return true;
        DisplayNotification(LocText.DICE_GAME_PANEL_NOT_ENOUGH_CHARGES_TEXT, notificationType: tone);
        chargesOffer.Show(nameof(ClubForm));
        return false;
    }

    /// <summary>The wait lasts until <see cref="Accept"/> or <see cref="Refuse"/>; keys can't send the form again meanwhile.</summary>
    public void BeginWait()
    {
        SubmitButton.Interactable = false;
        cover.FadeIn();
    }

    /// <summary>The server has agreed, and only now are the charges spent.</summary>
    public void Accept()
    {
        EndWait();
        chargesManager.ConsumeCharges(Cost);
    }

    public void Refuse(string reason)
    {
        EndWait();
        DisplayNotification(reason);
    }

    public void RefuseUnexpectedly(Enum status)
    {
        LogUtil.LogError($"Got unexpected result - {status}");
        Refuse(LocText.UNKNOWN_ERROR);
    }

    protected override void OnCreated()
    {
        emblemButton.Clicked += ChooseEmblem;
        pennant.Clicked += ChooseEmblem;
    }

    private void ChooseEmblem() => dialogManager.CreateDialog<EmblemSelectionDialog>(EmblemSelectionDialog.Path)!.Set(
        model.SelfClubInfo?.EmblemChangeCostCharges ?? 0, emblem.Data, chosen =>
        {
            emblem.Set(chosen);
            EmblemChosen?.Invoke();
        });

    private void EndWait()
    {
        if (IsDestroyed) return;
        SubmitButton.Interactable = true;
        cover.FadeOut();
    }
}
