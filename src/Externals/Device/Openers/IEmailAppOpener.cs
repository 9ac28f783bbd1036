namespace Externals;

/// <summary>Opens the program in which the player reads mail.</summary>
public interface IEmailAppOpener
{
    void OpenGmail();

    void OpenDefault();

    /// <summary>Whether there is an application for Gmail. "No" is certain, "yes" may be wrong.</summary>
    bool CanOpenGmail_CanFalsePositive_CantFalseNegative();
}

/// <summary>On a desktop there is no application for Gmail, but mostly a program for all mail.</summary>
public sealed class EmailAppOpener : IEmailAppOpener
{
    public void OpenGmail() => LogUtil.LogWarning("There is no application for Gmail on a desktop.");

    public void OpenDefault() => ZuvoUrlOpener.Open("mailto:");

    public bool CanOpenGmail_CanFalsePositive_CantFalseNegative() => false;
}
