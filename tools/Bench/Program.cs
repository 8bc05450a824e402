using Bench;

// Prints what the budgets of the game allow beside what is measured. Take the figures while nothing else runs.
//   bench           everything
//   bench Zoo       what has the word in its name
// Each measurement opens its own window: a virtual display must stay in between (Xvfb -noreset).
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
