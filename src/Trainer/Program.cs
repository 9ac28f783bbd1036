using System.Diagnostics;
using System.Globalization;
using BackgammonAI;
using Trainer;

// The first argument is the file with what the players know, the others are the caller's.
const int UsualGames = 3_000_000, GamesOfComparison = 20_000;
var file = args[0];
var games = UsualGames;
if (args.Skip(1).FirstOrDefault(argument => argument != "--further") is { } number
    && !(int.TryParse(number, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out games) && games > 0))
{
    Console.Error.WriteLine($"\"{number}\" is no number of games.");
    return 1;
}
var known = Read();

// Where nothing is known, there is nothing to go on from.
var isFurther = args.Contains("--further") && known is not null;
var judge = isFurther ? Judge.Load(known!.Save()) : Judge.Untaught(new Random(1));

// It learns in great steps at first, and in small ones when only the finer points are left.
var (firstRate, lastRate) = isFurther ? (0.004f, 0.0004f) : (0.1f, 0.001f);
var (played, began) = (0, Stopwatch.StartNew());
var threads = Enumerable.Range(1, Environment.ProcessorCount).Select(seed => new Thread(() => Learn(new Random(seed)))).ToList();
threads.ForEach(thread => thread.Start());
threads.ForEach(thread => thread.Join());

if (known is null || Compare() > 0)
{
    // Written aside first, so that a full disk costs nothing that was known.
    File.WriteAllBytes($"{file}.new", judge.Save());
    File.Move($"{file}.new", file, overwrite: true);
    Console.WriteLine($"{file} holds what was learned.");
}
else
{
    Console.WriteLine("What was known before stays.");
}
return 0;

Judge? Read()
{
    try
    {
        return File.Exists(file) ? Judge.Load(File.ReadAllBytes(file)) : null;
    }
    catch (InvalidDataException)
    {
        // The net has changed since.
        return null;
    }
}

void Learn(Random random)
{
    var play = new SelfPlay(judge, random);
    for (int game; (game = Interlocked.Increment(ref played)) <= games;)
    {
        play.PlayGame(firstRate * MathF.Pow(lastRate / firstRate, (float)game / games));
        if (game % Math.Max(games / 100, 1) == 0) Console.WriteLine($"{game:N0} games, {began.Elapsed:h\\:mm\\:ss}");
    }
}

double Compare()
{
    var match = Match.Play(GamesOfComparison, _ => PlayerWith(judge), _ => PlayerWith(known));
    Console.WriteLine($"Against what was known before: {match}");
    return match.Points;
}

static Choice PlayerWith(Judge judge)
{
    var brain = new BackgammonAIWeighing(judge, Skill.Good, new Random(1).Next);
    return (in position, dice) => brain.Choose(position, dice).Result;
}
