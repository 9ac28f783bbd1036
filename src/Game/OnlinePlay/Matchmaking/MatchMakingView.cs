/*
 * Shows the stages of the search, while the dialog decides when each one comes and calls the
 * matching method. ShowSearch can come again after a found match or a failed start and undoes what
 * the others have shown. The fields shownOpponent and lightningRoutine make sure that a late
 * picture or an earlier glitter doesn't disturb the present stage.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The search as it is seen: the player in one niche, faces rolling through the other, and the sun glinting on the sea.</summary>
public sealed class MatchMakingView : ZuvoBehaviour
{
    private const float FoundScale = 1.14f, FoundSeconds = 0.15f;
    private const float LightningAnimFrameTime = 0.09f, LightningAnimWaitTime = 1.3f, LightningAnimInitialWaitTime = 0.3f;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly AvatarPictureRenderManager avatarPictures = null!;
    private Routine? lightningRoutine;
    private UserRep? shownOpponent;

    public required Side Player { get; init; }

    public required Side Opponent { get; init; }

    public required AvatarStrip Strip { get; init; }

    /// <summary>What happens now.</summary>
    public required Label Footer { get; init; }

    public required Label Title { get; init; }

    public required Label StakeText { get; init; }

    public required IReadOnlyList<Transform> Lightnings { get; init; }

    /// <summary>Takes the place of the way out while the table is being set.</summary>
    public required SceneObject LoadingPanel { get; init; }

    public required SceneObject WayOut { get; init; }

    /// <summary>
    /// Also tells the dialog whether the game has already begun to load when the answer to its
    /// acceptance comes.
    /// </summary>
    public bool IsLoading => LoadingPanel.Active;

    public void ShowStake(long coins) => StakeText.Text = CoinFormats.ComaSeparated(coins);

    public void ShowSearch()
    {
        (shownOpponent, LoadingPanel.Active, WayOut.Active) = (null, false, true);
        (Opponent.User.UsernameText!.Text, Opponent.User.FlagImage!.Text) = ("?", "");
        Opponent.Level.SceneObject.Active = false;
        Strip.Roll();
        ShowEffects(isFound: false);
    }

    public void ShowFound(UserRep opponent, bool dontShowOpponent)
    {
        GameSounds.Named("MatchFound").Play();
        ShowEffects(isFound: true);
        // The title already tells of the match, but name and level stay hidden and the strip rolls
        // on until StopStripAtLatest.
        if (dontShowOpponent) return;
        Show(Opponent, opponent);
        StopStrip(opponent, ignorePictureUrl: false);
    }

    /// <summary>A picture that still hasn't come is waited for no longer.</summary>
    public void StopStripAtLatest(UserRep opponent)
    {
        // Does nothing if the picture came in time and the strip is stopping already.
        if (Strip.IsRolling) StopStrip(opponent, ignorePictureUrl: true);
    }

    public void ShowLoading()
    {
        GameSounds.Named("MatchStart").Play();
        (LoadingPanel.Active, WayOut.Active) = (true, false);
    }

    protected override void OnStarted()
    {
        if (userRepStorage.UserRepData is { } me) Show(Player, me);
        ShowSearch();
    }

    private static void Show(Side side, UserRep user)
    {
        side.User.Set(user, delayAvatarRenderingOneFrame: false, ignoreIfWouldChangeToSavePictureUrl: false);
        (side.Level.Level, side.Level.SceneObject.Active) = (user.Level, true);
    }

    private void StopStrip(UserRep opponent, bool ignorePictureUrl)
    {
        // Has to be set before the call, in case the callback comes at once. If ShowSearch has
        // cleared it meanwhile, the late picture no longer stops the strip of the new search.
        shownOpponent = opponent;
        avatarPictures.SetAvatarImage(Strip.Newcomer, opponent, () =>
        {
            if (shownOpponent == opponent) Strip.StopOnNewcomer();
        }, ignorePictureUrl);
    }

    private void ShowEffects(bool isFound)
    {
        Title.Text = isFound ? LocText.MATCH_MAKING_FOUND_TITLE : LocText.MATCH_MAKING_DIALOG_TITLE;
        Footer.Text = isFound ? LocText.MATCH_MAKING_LOADING : LocText.MATCH_MAKING_DIALOG_FOOTER;
        foreach (var side in (Side[])[Player, Opponent])
        {
            side.Root.ScaleTo(isFound ? FoundScale : 1, FoundSeconds);
            side.FoundEffect.Active = isFound;
        }
        // Two running at once would mix their rhythms.
        lightningRoutine?.Stop();
        lightningRoutine = StartRoutine(Glitter(isContinuous: isFound));
    }

    private IEnumerator<Wait> Glitter(bool isContinuous)
    {
        if (!isContinuous) yield return Wait.Seconds(LightningAnimInitialWaitTime);
        while (true)
        {
            // Range excludes its upper end, as the index below needs, so a burst has one to three
            // flashes per glint on average: with nine glints 9, 18 or 27, the shortest lasting 9 *
            // 0.09 = 0.81 seconds.
            for (int left = Lightnings.Count * SharedRandom.Range(1, 4); left > 0; left--)
            {
                var glint = Lightnings[SharedRandom.Range(0, Lightnings.Count)];
                // A glint that is still swelling or shrinking is left alone; its turn passes with
                // the usual wait.
                if (!Tweens.IsMoving(glint)) Tweens.Sequence().For(glint).Append(glint.ScaleTo(1, 0.15f)).Append(glint.ScaleTo(0, 0.35f));
                yield return Wait.Seconds(LightningAnimFrameTime);
            }
            // Pauses between bursts while searching; once a match is found, they follow each other
            // without a break.
            if (!isContinuous) yield return Wait.Seconds(LightningAnimWaitTime);
        }
    }

    /// <param name="Root">Swells when the two have found each other.</param>
    /// <param name="User">Name and flag.</param>
    /// <param name="Level">Hidden while nobody is known.</param>
    /// <param name="FoundEffect">Plays when it is switched on.</param>
    public sealed record Side(Transform Root, UserView User, LevelSeal Level, SceneObject FoundEffect);
}
