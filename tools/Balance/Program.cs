using Brindlefog.Balance;

switch (args)
{
    case ["fights", .. var rest]:
        return FightAtRandom(rest is [var count] ? int.Parse(count) : 10_000);
    default:
        Console.WriteLine("fights [COUNT]   random fights on all cores, to find what breaks");
        return 1;
}

static int FightAtRandom(int count)
{
    var fights = new RandomFights(Shipped.Configuration.Avatars, withStrangers: true);
    var faults = Enumerable.Range(0, count).AsParallel().Select(fights.Check).OfType<string>().ToList();
    foreach (var fault in faults.Take(20))
        Console.WriteLine(fault);
    Console.WriteLine($"{count} fights, {faults.Count} faults");
    return faults.Count == 0 ? 0 : 1;
}
