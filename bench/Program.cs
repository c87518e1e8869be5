/*
 * Finds the benchmarks by reflection, runs the selected ones in order of their names and prints a
 * line for each. The exit code tells scripts whether all stayed within their limits.
 */
using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Brindlefog.Bench;

if (typeof(Features).Assembly.GetCustomAttribute<DebuggableAttribute>() is { IsJITOptimizerDisabled: true })
{
    Console.WriteLine("This is a debug build. Measure the optimised one: dotnet run -c Release --project bench");
    return 1;
}

// Runs all benchmarks, or those whose class name contains one of the arguments. Exits with 1 if a result exceeds its limit.
var all = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => type.IsClass && type.IsAssignableTo(typeof(IBenchmark)))
    .OrderBy(type => type.Name)
    .ToList();
// Case doesn't matter, so "map" selects MapAllocations and MapPicture.
var selected = all
    .Where(type => args.Length == 0 || args.Any(word => type.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
    .ToList();
if (selected.Count == 0)
{
    Console.WriteLine($"No benchmark has \"{string.Join("\" or \"", args)}\" in its name. There are {string.Join(", ", all.Select(type => type.Name))}.");
    return 1;
}

var failures = 0;
foreach (var type in selected)
{
    // Each benchmark needs a constructor without parameters.
    var benchmark = (IBenchmark)Activator.CreateInstance(type)!;
    var result = benchmark.Measure();
    // A result equal to the limit passes, which limits of zero rely on. NaN fails.
    var isWithinLimit = result <= benchmark.Limit;
    failures += isWithinLimit ? 0 : 1;
    // Text is read after Measure, because ScreensOpen puts its findings into it.
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{(isWithinLimit ? "ok    " : "FAILED")} {type.Name}: {benchmark.Text}: {result:G3}, at most {benchmark.Limit:G3}"));
}
return failures == 0 ? 0 : 1;
