using System.Text.RegularExpressions;

namespace Externals.Tests;

public sealed class LogUtilTests : LibraryTest
{
    private const string SocketFile = "/src/Externals/ZuvoSockets/RpcCallManager.cs";

    [Fact]
    public void A_line_names_its_origin_and_holds_its_values()
    {
        LogUtil.Log("{0} of {1}", args: [3, "seven"]);
        LogUtil.LogWarning("braces {0} stay", "Deal", 12, "/src/Game/Dice.cs");
        LogUtil.LogError("{0} and {5} don't fit", "Deal", 13, "Dice.cs", ["x"]);

        Assert.Matches(@"^\[LogUtilTests\.cs - A_line_names_its_origin_and_holds_its_values:\d+\] 3 of seven$", Log.First());
        Assert.Equal(["[Dice.cs - Deal:12] braces {0} stay", "[Dice.cs - Deal:13] {0} and {5} don't fit"], Log.Skip(1));
    }

    [Fact]
    public void Debug_lines_show_only_where_they_are_wanted()
    {
        LogUtil.Log_OnlyDebugBuilds("hidden");
        LogUtil.ForcePrintDebugLogs = true;
        LogUtil.LogWarning_OnlyDebugBuilds("shown");
        LogUtil.ForcePrintDebugLogs = false;
        Assert.EndsWith("shown", Assert.Single(Log));
    }

    [Fact]
    public void An_exception_is_told_with_its_message_even_if_that_has_braces()
    {
        var failure = new InvalidOperationException("bad {json}");
        LogUtil.LogException(failure, "While reading {0}", args: ["a record"]);
        Assert.EndsWith("] While reading a record - EXCEPTION: bad {json}", Log.First());
        Assert.Equal("InvalidOperationException: bad {json}", Log.Last());

        ClearLog();
        LogUtil.LogExceptionAsError(failure, "Expected");
        Assert.EndsWith("] bad {json} -  Expected", Assert.Single(Log));
    }

    [Theory]
    [InlineData("/src/Game/Dice.cs", "x", "287233")]
    [InlineData("/src/Externals/Scheduling/Run.cs", "CALL x", "289933")]
    [InlineData(SocketFile, "ONEWAY x", "A02065")]
    [InlineData("/src/Externals/ZuvoSockets/RpcCallManager.Writes.cs", "CALL x", "A02065")]
    [InlineData(SocketFile, "RESP x", "A03090")]
    [InlineData(SocketFile, "RESP of CALL", "A02065")]
    [InlineData(SocketFile, "x", "289933")]
    [InlineData("/src/Desktop/Program.cs", "x", "000000")]
    public void Debug_builds_colour_the_head_by_origin(string file, string message, string color)
    {
        BuildFlags.IsDebugBuild = true;
        LogUtil.Log(message, "Member", 7, file);
        Assert.Equal($"[<color=#{color}>{Path.GetFileName(file)} - Member</color>:7] {message}", Assert.Single(Log));
    }

    [Fact]
    public void Things_worth_comparing_are_coloured()
    {
        var line = TextColorUtils.ColorLog("id 0f8fad5b-d9cb-469f-a165-70867728950e (12) at https://host.example/a?b=1 {\"a\":{\"b\":3}}");
        Assert.Equal(
            "id <c>0f8f</c>ad5b-d9cb-469f-a165-70867728950e <c>(12)</c> at <c>https://host.example/a?b=1</c> <c>{\"a\":{\"b\":3}}</c>",
            Regex.Replace(line, "<color=#[0-9A-F]{6}>", "<c>").Replace("</color>", "</c>"));
        Assert.Equal(TextColorUtils.ColorLog("77"), TextColorUtils.ColorLog("77"));

        var many = TextColorUtils.ColorLog(string.Join(' ', Enumerable.Range(0, 25)));
        Assert.Equal(21, many.Split("<color").Length - 1);
        Assert.EndsWith("</color> 21 22 23 24", many);
    }

    [Fact(Timeout = 60_000)]
    public async Task An_open_brace_does_not_stop_the_program() =>
        Assert.StartsWith("{", await Task.Run(() => TextColorUtils.ColorLog("{" + new string('a', 5000))));

    [Theory]
    [InlineData(0, "a")]
    [InlineData(51, "Z")]
    [InlineData(52, "ba")]
    [InlineData(2755, "baZ")]
    public void Numbers_turn_into_letters_and_back(int number, string code)
    {
        Assert.Equal(code, TextColorUtils.ReplaceIntToString(number));
        Assert.Equal(number, TextColorUtils.ReplaceStringToInt(code));
        Assert.Throws<ArgumentException>(() => TextColorUtils.ReplaceStringToInt("a1"));
    }
}
