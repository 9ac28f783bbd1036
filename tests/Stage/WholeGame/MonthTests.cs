
namespace Tests.Stage;

public sealed class MonthTests(ITestOutputHelper output)
{
    /// <summary>Four short evenings, unless MONTH_SEED asks for a whole month: <c>./bench month</c> plays many.</summary>
    [Fact]
    public void A_newcomer_s_first_month_keeps_the_books_whatever_befalls_him()
    {
        bool isWhole = int.TryParse(Environment.GetEnvironmentVariable("MONTH_SEED"), out int seed);
        using var month = new Month(isWhole ? seed : 1);
        try
        {
            if (isWhole) month.PlayWhole();
            else month.Play(games: 3, longestAbsence: 12);
        }
        finally
        {
            output.WriteLine(string.Join('\n', month.Report()));
        }
    }
}
