using Externals;

namespace Game;

/// <summary>Whether the advert network may start, and the form that the player must see before.</summary>
public interface IZuvoGoogleUMP
{
    void RequestConsentInfoUpdate();

    bool ShouldInitializeAds();

    bool ShouldShowConsentForm();

    void ShowConsentForm(Action onDone);
}

/// <summary>A form that fails never keeps adverts away.</summary>
public sealed class ZuvoGoogleUMPDefault(ConsentPlatform platform) : IZuvoGoogleUMP
{
    private bool shouldInitializeAds, isFormWaiting;

    public void RequestConsentInfoUpdate() =>
        (isFormWaiting, shouldInitializeAds) = (platform.IsConsentRequired, !platform.IsConsentRequired);

    public bool ShouldInitializeAds() => shouldInitializeAds;

    public bool ShouldShowConsentForm() => isFormWaiting;

    public void ShowConsentForm(Action onDone)
    {
        if (!isFormWaiting)
        {
            LogUtil.LogError("_loadedForm was null but ShowConsentForm was called.");
            onDone();
            return;
        }
        isFormWaiting = false;
        try
        {
            platform.ShowForm(Dismissed);
        }
        catch (InvalidOperationException exception)
        {
            LogUtil.LogException(exception, "Exception occured");
            Dismissed();
        }

        void Dismissed()
        {
            shouldInitializeAds = true;
            onDone();
        }
    }
}
