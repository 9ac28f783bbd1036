using Engine;
using Externals;

namespace Game;

/// <summary>Makes the button beside it begin the social login. It is seen only while there is one to begin.</summary>
public sealed class FacebookLoginButton : Component
{
    [Inject] private readonly IFacebookManager facebook = null!;

    public static bool IsOffered(IFacebookManager facebook) =>
        facebook.IsSupported && FirebaseRemote.Bool(FirebaseRemoteKeys.EnableFbElements, true);

    protected override void OnStarted()
    {
        GetComponent<Button>()!.Clicked += TryLoginToFacebook;
        facebook.OnLoginStateChanged += RefreshUI;
        RefreshUI();
    }

    protected override void OnDestroyed() => facebook.OnLoginStateChanged -= RefreshUI;

    private void RefreshUI()
    {
        if (this.Exists()) (GetComponent<Button>()!.Interactable, SceneObject.Active) = (true, IsOffered(facebook) && !facebook.IsLoggedIn);
    }

    private void TryLoginToFacebook()
    {
        GetComponent<Button>()!.Interactable = false;
        facebook.LogIn(onCancelled: RefreshUI);
    }
}
