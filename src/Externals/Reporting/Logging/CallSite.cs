using Engine;

namespace Externals;

/// <summary>The place in the code that asked for a piece of work. It is named when the work fails.</summary>
internal readonly record struct CallSite(string MemberName, int LineNumber, string FilePath)
{
    public void ReportException() => EngineLog.Error($"[{MemberName} - {FilePath}] Exception at line {LineNumber}.");
}
