using System.Diagnostics;
using System.Globalization;
using System.Reflection;
using Brindlefog.Bench;

if (typeof(Features).Assembly.GetCustomAttribute<DebuggableAttribute>() is { IsJITOptimizerDisabled: true })
{
    Console.WriteLine("This is a debug build. Measure the optimised one: dotnet run -c Release --project bench");
    return 1;
}

// Measures every promise, or those whose class name contains an argument. Exits with 1 if one is broken.
var promises = typeof(IBenchmark).Assembly.GetTypes()
    .Where(type => type.IsClass && type.IsAssignableTo(typeof(IBenchmark)))
    .Where(type => args.Length == 0 || args.Any(word => type.Name.Contains(word, StringComparison.OrdinalIgnoreCase)))
    .OrderBy(type => type.Name)
    .ToList();
if (promises.Count == 0)
{
    Console.WriteLine("No benchmark has such a name.");
    return 1;
}

var broken = 0;
foreach (var type in promises)
{
    var benchmark = (IBenchmark)Activator.CreateInstance(type)!;
    var measured = benchmark.Measure();
    var isKept = measured <= benchmark.Limit;
    broken += isKept ? 0 : 1;
    Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
        $"{(isKept ? "kept  " : "BROKEN")} {type.Name}: {benchmark.Text}: {measured:G3}, at most {benchmark.Limit:G3}"));
}
return broken == 0 ? 0 : 1;
