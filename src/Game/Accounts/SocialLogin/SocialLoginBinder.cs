using Engine;
using Externals;

namespace Game;

/// <summary>A desktop has no social login, unless the services of a phone are played.</summary>
public static class SocialLoginBinder
{
    public static void Bind(Container project)
    {
        project.Bind<IAppleLoginManager>().To<AppleLoginManagerDummy>();
        if (!PhoneServices.AreOn)
        {
            project.Bind<IFacebookManager>().To<FacebookManagerDummy>();
            return;
        }
        project.BindInterfacesAndSelf<TestSocialNetwork>();
        project.BindInterfacesAndSelf<FacebookManager>();
        project.Bind<FacebookSelfData>();
        project.BindInterfacesAndSelf<FacebookPictureUpdater>();
        project.BindInterfaces<FacebookAuthentication>();
    }
}
