using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Fills whatever a screen shows of a player. Each part may be missing.</summary>
public sealed class UserView : Component
{
    [Inject] private readonly AvatarPictureRenderManager avatarPictureRendererManager = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    [Inject] private readonly DialogManager? dialogManager = null;
    private UserRep? userRep;

    public PlayerPicture? AvatarImage { get; init; }

    public Label? FlagImage { get; init; }

    public Label? UsernameText { get; init; }

    public Label? CoinsText { get; init; }

    public Label? LevelText { get; init; }

    /// <summary>A tap on the face opens the player's profile, unless the face is part of a button that does something else.</summary>
    public bool OpensProfile { get; init; } = true;

    /// <summary>That profile may offer to make him a friend.</summary>
    public bool CanAdd { get; init; }

    /// <summary>And to block him, or report him for whatever he does: where he can write to the player.</summary>
    public bool CanBlock { get; init; }

    /// <param name="userRep">Null changes nothing.</param>
    /// <param name="delayAvatarRenderingOneFrame">Lets a list come up before its pictures are loaded.</param>
    /// <param name="ignoreIfWouldChangeToSavePictureUrl">Leaves the picture when its address is the one that is shown.</param>
    public void Set(UserRep? userRep, bool delayAvatarRenderingOneFrame, bool ignoreIfWouldChangeToSavePictureUrl)
    {
        if (userRep is null) return;
        bool isSamePicture = userRep.PictureURL is { Length: > 0 } address && this.userRep?.PictureURL == address;
        this.userRep = userRep;
        AvatarImage?.GetComponent<SetFrameWhenChangingAvatar>()?.Frame.FrameId = userRep.AvatarFrameId;
        if (AvatarImage is not null && !(ignoreIfWouldChangeToSavePictureUrl && isSamePicture))
            avatarPictureRendererManager.SetAvatarImage(AvatarImage, userRep, delayOneFrame: delayAvatarRenderingOneFrame);
        FlagImage?.Text = flagLoader.GetFlag(userRep.CountryCode) ?? "";
        UsernameText?.Text = userRep.GetLocalizationFixedName();
        CoinsText?.Text = GameUtil.FormatChips(userRep.Coins);
        LevelText?.Text = Translator.T(LocKey.LEVEL_LABEL, userRep.Level);
    }

    /// <summary>For rows that are used again: a picture that is right already stays.</summary>
    public void Show(UserRep? user) => Set(user, delayAvatarRenderingOneFrame: true, ignoreIfWouldChangeToSavePictureUrl: true);

    /// <summary>An empty seat.</summary>
    public void Clear()
    {
        Set(new UserRep(), delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: false);
        AvatarImage?.Portrait = null;
        UsernameText?.Text = "";
        FlagImage?.Text = "";
    }

    protected override void OnStarted()
    {
        if (!OpensProfile || AvatarImage is null || AvatarImage.SceneObject.GetComponentInParent<Button>() is not null) return;
        AvatarImage.SceneObject.AddComponent(new Button { TakesFocus = false }).Clicked += ProfileButtonClick;
    }

    private void ProfileButtonClick()
    {
        if (dialogManager is not null && userRep is { UserId.Length: > 0 })
            PlayerProfileUI.Open(dialogManager).SetUserProfile(userRep, canReport: CanBlock, canAdd: CanAdd, canBlock: CanBlock);
    }
}
