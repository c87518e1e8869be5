using Brindlefog.Program;

// BRINDLEFOG_SERVER names the server of somebody else to play on.
await using var host = await GameHost.Open(Environment.GetEnvironmentVariable("BRINDLEFOG_SERVER"));
Console.WriteLine($"Brindlefog plays on {host.Address}");
