/*
 * Runs the measurements that the arguments name, or all of them without arguments, and prints a
 * row for each figure. The exit code is 0 if every printed figure met its goal, otherwise 1. A
 * process that was started to measure something in fresh code takes a separate way: it does that
 * one thing and ends.
 */
using Bench;

switch (args)
{
    // Comes before anything is printed, since Publishing.Fastest parses the whole output of such a
    // process as one number.
    case [RegistrationMeasurement.InThisProcess]: return RegistrationMeasurement.MeasureHere();
    case [DialogMeasurement.InThisProcess]: return DialogMeasurement.MeasureHere();
    case [GameEndMeasurement.InThisProcess]: return GameEndMeasurement.MeasureHere();
    case [OpeningMeasurement.InThisProcess]: return OpeningMeasurement.MeasureHere();
    case [MonthMeasurement.InThisProcess, var seed]: return MonthMeasurement.MeasureHere(int.Parse(seed));
    case [WearMeasurement.InThisProcess]: return WearMeasurement.MeasureHere();
    case [TextsMeasurement.InThisProcess]: return TextsMeasurement.MeasureHere();
}

// Each measurement stands in a file of its own; the arguments choose among them by name.
IMeasurement[] measurements =
[
    new StartMeasurement(),
    new MenuMeasurement(),
    new FrameMeasurement(),
    new TableMeasurement(),
    new OpeningMeasurement(),
    new DialogMeasurement(),
    new GameEndMeasurement(),
    new ListMeasurement(),
    new MotionMeasurement(),
    new LibraryMeasurement(),
    new AIMeasurement(),
    new OpponentMeasurement(),
    new CrowdMeasurement(),
    new SiegeMeasurement(),
    new IdleServerMeasurement(),
    new TextsMeasurement(),
    new WireMeasurement(),
    new BoardMeasurement(),
    new RegistrationMeasurement(),
    new WearMeasurement(),
    new MonthMeasurement(),
];

Console.WriteLine($"{"name",-44} | {"figure",-66} | {"goal",-18} | ok");
var allMet = true;
// The order is that of the list, not of the arguments. A name that fits no measurement chooses
// nothing.
foreach (var measurement in measurements.Where(one => args.Length == 0 || args.Contains(one.Name)))
    foreach (var figure in measurement.Measure())
    {
        Console.WriteLine($"{figure.Name,-44} | {figure.Value,-66} | {figure.Goal,-18} | {(figure.IsMet ? "yes" : "NO")}");
        // A missed goal is remembered, but doesn't stop the measurements that follow.
        allMet &= figure.IsMet;
    }
return allMet ? 0 : 1;
