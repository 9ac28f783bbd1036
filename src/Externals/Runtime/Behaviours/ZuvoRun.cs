using System.Collections;
using System.Runtime.CompilerServices;

namespace Externals;

public static class ZuvoRun
{
    /// <summary>
    /// Runs something that must not break its caller: a failure is reported, then handed to
    /// <paramref name="exceptionThrown"/>.
    /// </summary>
    public static void TryRun(
        string exceptionPrefix,
        Action exec,
        Action<Exception>? exceptionThrown = null,
        [CallerMemberName] string memberName = "",
        [CallerLineNumber] int lineNumber = 0,
        [CallerFilePath] string sourceFilePath = "")
    {
        try
        {
            exec();
        }
        catch (Exception exception)
        {
            CrashReporter.Log("Exception while TryRun - " + exceptionPrefix);
            var named = new ZuvoRunException(exceptionPrefix, exception);
            LogUtil.LogException(named, "Exception occured", memberName, lineNumber, sourceFilePath);
            exceptionThrown?.Invoke(exception);
        }
    }

    /// <summary>The failure of a guarded run, named after it. Stack and data are those of the failure itself.</summary>
    public sealed class ZuvoRunException(string prefix, Exception exception)
        : Exception($"{prefix} - {exception.GetType().Name} - {exception.Message}")
    {
        public override string? StackTrace => exception.StackTrace;

        public override string? Source => exception.Source;

        public override IDictionary Data => exception.Data;
    }
}
