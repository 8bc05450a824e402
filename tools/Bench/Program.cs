using Bench;

// Measures the speed and memory of the game, and prints each value beside its limit. Nothing else should run at the same time.
//   bench           all measurements
//   bench Zoo       those with this word in their name
// Each measurement opens its own window. A virtual display must keep running in between (Xvfb -noreset).
var measurements = typeof(Measurement).Assembly.GetTypes()
    .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Measurement)) && (args.Length == 0 || args.Any(type.Name.Contains)))
    .OrderBy(type => type.Name);
var output = Console.Out;
Console.SetOut(Console.Error); // for the game's own messages
var exceededCount = 0;
foreach (var type in measurements)
{
    output.WriteLine(type.Name);
    foreach (var value in ((Measurement)Activator.CreateInstance(type)!).Measure())
    {
        output.WriteLine(value);
        if (!value.IsWithinLimit) exceededCount++;
    }
}
return exceededCount == 0 ? 0 : 1;
