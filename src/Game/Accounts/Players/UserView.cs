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
    private UserRep? userRep;

    public PlayerPicture? AvatarImage { get; init; }

    public Label? FlagImage { get; init; }

    public Label? UsernameText { get; init; }

    public Label? CoinsText { get; init; }

    public Label? LevelText { get; init; }

    /// <param name="userRep">Null changes nothing.</param>
    /// <param name="delayAvatarRenderingOneFrame">Lets a list come up before its pictures are loaded.</param>
    /// <param name="ignoreIfWouldChangeToSavePictureUrl">Leaves the picture when its address is the one that is shown.</param>
    public void Set(UserRep? userRep, bool delayAvatarRenderingOneFrame, bool ignoreIfWouldChangeToSavePictureUrl)
    {
        if (userRep is null) return;
        bool isSamePicture = userRep.PictureURL is { } address && this.userRep?.PictureURL == address;
        this.userRep = userRep;
        if (AvatarImage is not null && !(ignoreIfWouldChangeToSavePictureUrl && isSamePicture))
            avatarPictureRendererManager.SetAvatarImage(AvatarImage, userRep, delayOneFrame: delayAvatarRenderingOneFrame);
        FlagImage?.Text = flagLoader.GetFlag(userRep.CountryCode) ?? "";
        UsernameText?.Text = userRep.Name ?? "";
        CoinsText?.Text = GameUtil.FormatChips(userRep.Coins);
        LevelText?.Text = Translator.T(LocKey.LEVEL_LABEL, userRep.Level);
    }
}
